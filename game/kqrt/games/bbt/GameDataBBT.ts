/**
 * Holds the parameters of the lollipop game and its table of levels. `presetsOf` reads one
 * difficulty's column out of the text, and `GameDataBBT` keeps the three results beside the
 * parameters of the game being played. The view replaces those at each start and reads them back
 * while it lays out and moves the boxes.
 */
export interface Shuffle {
  /** Columns and rows of boxes. */
  xrepeat: number
  yrepeat: number
  /**
   * How many rounds of swaps follow one another; a line makes at most one swap in each.
   */
  steps: number
  /** Milliseconds that a box takes for 400 units. */
  mills: number
  /** Swaps at once, 1 to 4. */
  lines: number
}

/** Each row is a level from 1 to 24, in three difficulties: columns x rows, steps, mills, lines. */
const presets = `
  4x1, 10, 500, 1 | 4x1, 10, 300, 1 | 4x1, 10, 200, 1
  3x2, 15, 450, 2 | 3x2, 10, 300, 2 | 3x2, 15, 200, 2
  3x3, 15, 450, 3 | 3x3, 15, 250, 3 | 3x3, 20, 190, 3
  4x1, 15, 400, 1 | 5x1, 15, 200, 1 | 5x1, 20, 175, 1
  5x1, 15, 400, 1 | 5x1, 20, 200, 1 | 5x1, 20, 150, 1
  5x1, 20, 350, 1 | 3x2, 20, 300, 1 | 3x2, 15, 200, 1
  3x2, 20, 450, 1 | 3x2, 20, 250, 1 | 3x2, 20, 175, 1
  3x2, 20, 400, 1 | 3x2, 15, 350, 2 | 3x2, 20, 275, 2
  3x2, 20, 380, 1 | 3x3, 15, 300, 2 | 3x3, 20, 250, 2
  3x2, 20, 360, 1 | 3x3, 15, 275, 2 | 3x3, 20, 225, 2
  3x3, 20, 500, 2 | 3x3, 20, 275, 2 | 3x3, 20, 200, 2
  3x3, 20, 450, 2 | 3x3, 20, 250, 2 | 3x3, 20, 175, 2
  3x3, 20, 400, 2 | 4x3, 20, 250, 2 | 4x3, 20, 225, 3
  3x3, 25, 390, 2 | 4x3, 20, 225, 2 | 4x3, 20, 200, 3
  3x3, 25, 380, 2 | 4x3, 25, 250, 3 | 4x3, 30, 200, 3
  3x3, 25, 370, 2 | 4x3, 25, 225, 3 | 4x3, 30, 175, 3
  4x3, 25, 400, 2 | 4x4, 20, 225, 3 | 4x4, 30, 175, 3
  4x3, 25, 380, 2 | 4x4, 20, 200, 3 | 4x4, 30, 150, 3
  4x3, 30, 360, 2 | 4x4, 30, 200, 3 | 4x4, 30, 175, 4
  4x3, 30, 340, 2 | 4x4, 30, 200, 4 | 4x4, 30, 150, 4
  4x4, 40, 350, 3 | 5x4, 40, 200, 4 | 5x4, 40, 175, 4
  4x4, 40, 300, 3 | 5x4, 40, 180, 4 | 5x4, 40, 150, 4
  4x4, 50, 300, 3 | 5x4, 50, 165, 4 | 5x4, 50, 125, 4
  4x4, 50, 250, 3 | 5x4, 50, 150, 4 | 5x4, 50, 100, 4
`

/** By level; the entry 0 is empty. */
function presetsOf(difficulty: number): readonly Partial<Shuffle>[] {
  const levels = presets
    .trim()
    .split('\n')
    .map(row => {
      // `difficulty` must be 1 to 3. For 3, the last row gives "5x4, 50, 100, 4", which splits at
      // "x" and commas into 5, 4, 50, 100 and 4; `Number` ignores the blanks.
      const [xrepeat, yrepeat, steps, mills, lines] = row.split('|')[difficulty - 1].split(/[x,]/).map(Number)
      return { xrepeat, yrepeat, steps, mills, lines }
    })
  // The empty entry lets a level from 1 serve as the index.
  return [{}, ...levels]
}

/** The game of the lollipop in progress. */
export class GameDataBBT {
  static readonly version = '0.01'
  static readonly gameId = '1000002'
  private static instance: GameDataBBT | undefined

  readonly $_configs = { diff1: presetsOf(1), diff2: presetsOf(2), diff3: presetsOf(3) }
  /**
   * The times are stamps from the game's timers, both set when a game begins.
   */
  $_params = { xrepeat: 4, yrepeat: 1, steps: 10, mills: 500, lines: 1, starttime: 0, finishTime: 0 }

  static get inst(): GameDataBBT {
    // Made on first use and then shared, so parameters outlast the view that set them.
    GameDataBBT.instance ??= new GameDataBBT()
    return GameDataBBT.instance
  }
}
