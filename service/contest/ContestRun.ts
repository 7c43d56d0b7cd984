import type { Clock } from '../clock.ts'
import { type ContestGroup, contestParts, entrants } from '../data/contests.ts'
import { firstSimulated } from '../data/people.ts'
import type { Pace } from '../pace.ts'
import type { Random } from '../random.ts'
import { contestPaper, pointsPerAnswer } from './paper.ts'
import { type AnswerWindow, questionAt, timetable } from './timetable.ts'

export interface ContestWorld {
  clock: Clock
  pace: Pace
  random: Random
}

/** An answer of a page's list: the question's index, the text, and the milliseconds that it took. */
export interface GivenAnswer {
  qindex: number
  u: string
  m: number
}

interface Marked {
  isRight: boolean
  ms: number
}

/** One run of a group through its paper. Nothing ticks: all follows from the time at which it began. */
export class ContestRun {
  readonly paper: ReturnType<typeof contestPaper>
  /** None until it begins. */
  private windows: AnswerWindow[] = []
  /** By user, and then by the question's index. */
  private readonly sheets = new Map(entrants.map(userId => [userId, new Map<number, Marked>()]))
  /** What each rival is going to answer. */
  private readonly rivals: Marked[][]

  constructor(
    readonly group: ContestGroup,
    readonly round: number,
    private readonly world: ContestWorld,
  ) {
    const { pace, random } = world
    this.paper = contestPaper(group, round, pace, random)
    this.rivals = Array.from({ length: group.rivals }, () => {
      const accuracy = 0.6 + 0.4 * random()
      return this.paper.questions.map(() => ({
        isRight: random() < accuracy,
        ms: Math.round(pace.window * (0.3 + 0.6 * random())),
      }))
    })
  }

  get hasBegun(): boolean {
    return this.windows.length > 0
  }

  begin(): void {
    const sizes = contestParts.map(({ qcount }) => qcount)
    if (!this.hasBegun) this.windows = timetable(this.world.clock.now(), sizes, this.world.pace)
  }

  /** Where a run that has begun stands. */
  status(userId = 0) {
    const serverTime = this.world.clock.now()
    const index = questionAt(this.windows, serverTime)
    const { part, start, end } = this.windows[index < 0 ? this.windows.length - 1 : index]
    const hasAnswer = this.sheets.get(userId)?.has(index) ?? false
    return { first: 0, eindex: part, qid: index < 0 ? -1 : index + 1, hasAnswer, serverTime, start, end }
  }

  /** A page sends all its answers each time. A save that the line has held up lacks the latest. */
  save(userId: number, answers: readonly GivenAnswer[]): void {
    const { questions } = this.paper
    const marked = answers
      .filter(({ qindex }) => questions[qindex])
      .map(({ qindex, u, m }): [number, Marked] => [qindex, { isRight: u === questions[qindex].a, ms: m }])
    this.sheets.set(userId, new Map([...(this.sheets.get(userId) ?? []), ...marked]))
  }

  /** Best first; of equals, the faster. */
  ranking() {
    const now = this.world.clock.now()
    const hasCome = ({ ms }: Marked, index: number) => this.hasBegun && this.windows[index].start + ms <= now
    return [
      ...[...this.sheets].map(([userId, sheet]) => standing(userId, [...sheet.values()])),
      ...this.rivals.map((answers, k) => standing(firstSimulated + k, answers.filter(hasCome))),
    ]
      .sort((a, b) => b.score - a.score || a.usetime - b.usetime)
      .map((player, k) => ({ ...player, rank: k + 1 }))
  }
}

function standing(userId: number, answers: readonly Marked[]) {
  const right = answers.filter(({ isRight }) => isRight)
  return {
    userId,
    qright: right.length,
    qwrong: answers.length - right.length,
    score: right.length * pointsPerAnswer,
    usetime: right.reduce((total, { ms }) => total + ms, 0),
  }
}
