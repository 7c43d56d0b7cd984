/** How long the simulated teacher and classmates take, in milliseconds; tests shorten it. */
export interface Pace {
  /** Until all classmates have come and are ready. */
  gather: number
  /** From everybody being ready to the start. */
  ready: number
  /** From the warning to the close; the pages count these seconds down. */
  warning: number
  /** From a student's return to the waiting room to the next round. */
  pause: number
  /** How long a room stays as it is after everybody has left. */
  absence: number
  /** Between two rankings. */
  ranking: number
  /** From the start, or a new kind of question, to the question itself. */
  notice: number
  /** A classmate's answer takes this long, plus up to as much again, plus up to as much again each time. */
  thinking: number
  /** In the castle game: until all classmates have chosen their roles, and from the last choice to the fight. */
  choosing: number
  chosen: number
  /** In a contest: from the first poll to the first question, a question's window, and the rest between two parts. */
  lead: number
  window: number
  rest: number
}

export const normalPace: Pace = {
  gather: 5000,
  ready: 1000,
  warning: 5000,
  pause: 12_000,
  absence: 30_000,
  ranking: 250,
  notice: 3000,
  thinking: 3000,
  choosing: 15_000,
  chosen: 2000,
  lead: 10_000,
  window: 15_000,
  rest: 10_000,
}
