/** Of the game window's own questions. */
export const QuestionConfig = { totalQuestionNum: 12, optionNum: 4 } as const

/** The `gameType` in which a bar counts the time down. */
export const race = 2

/** What the windows of the honeycomb game share. An order number is a cell's place in the order of taps, from 1. */
export class GameData {
  private static instance: GameData | undefined

  /** Row of `lvlConfig`. */
  gameLevel = 1
  bMaxToMin = true
  /** One less than the block's smallest number. */
  minVal = 1
  /** The block's numbers in the order in which the cells are drawn. */
  numArr: number[] = []
  /** The order number that is to be tapped next. */
  numOrder: number | undefined
  /** The order numbers solved so far. */
  deletedBoxes: number[] = []
  /** A wrong cell stays wrong at least so long; only a longer sanction blocks the others too. */
  readonly falseDelayDefault = 1300
  falseDelay = 1300
  bFalseDelaying = false
  falseDelayFinish = 0
  bFinish = false
  bWin = false
  bCountLife = false
  gameType = 1
  gameRaceTime = 30000
  questionType = 1
  totalQuestionNum: number = QuestionConfig.totalQuestionNum

  static get inst(): GameData {
    GameData.instance ??= new GameData()
    return GameData.instance
  }
}
