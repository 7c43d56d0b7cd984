/** A tile: its place in the shuffled order, from 1, and its number. */
export class PointData {
  constructor(
    readonly index: number,
    readonly num: number,
  ) {}
}

/** The block of 24 points in progress. */
export class GameData24 {
  private static instance: GameData24 | undefined

  allBoxes: PointData[] = []
  /** The indexes of the tiles that are gone, in that order. */
  deletedBoxes: number[] = []
  /** A wrong pair blocks taps at least so long, if at all. */
  readonly falseDelayDefault = 800
  falseDelay = 0
  bFalseDelaying = false
  falseDelayFinish = 0

  static get inst(): GameData24 {
    GameData24.instance ??= new GameData24()
    return GameData24.instance
  }

  addDeleteBox(index: number): void {
    if (!this.isBoxDeleted(index)) this.deletedBoxes.push(index)
  }

  isBoxDeleted(index: number): boolean {
    return this.deletedBoxes.includes(index)
  }
}
