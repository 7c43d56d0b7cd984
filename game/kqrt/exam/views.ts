import { FindLollipop } from '../games/bbt/FindLollipop.ts'
import { BeadDigitConnect } from '../games/bead/BeadDigitConnect.ts'
import { Game24Point } from '../games/point24/Game24Point.ts'
import { GameSchulte } from '../games/schulte/GameSchulte.ts'
import { SudokuMain } from '../games/sudoku/SudokuMain.ts'
import type { ExamHost, ShownView } from '../model/contract.ts'
import type { LiveTemplateId } from '../model/templates.ts'
import {
  AlphabetMemory,
  BeadToDigit,
  ClearScreen,
  Light,
  Listen,
  Memory,
  ReactionCount,
  Watch,
  WatchBead,
  WatchPK,
} from '../views/index.ts'

/** The view of each template, in the order in which the exam takes them. */
export const viewClasses: Record<LiveTemplateId, new (exam: ExamHost) => ShownView> = {
  sudoku: SudokuMain,
  beadDigitConnect: BeadDigitConnect,
  findLollipop: FindLollipop,
  alphabetMemory: AlphabetMemory,
  '24point': Game24Point,
  gameSchulte: GameSchulte,
  reactionCount: ReactionCount,
  clearScreen: ClearScreen,
  watchPK: WatchPK,
  watch: Watch,
  watchBead: WatchBead,
  listen: Listen,
  light: Light,
  beadToDigit: BeadToDigit,
  memory: Memory,
}
