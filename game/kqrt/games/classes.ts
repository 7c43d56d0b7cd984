/** The games' classes that the page shows by their own names. */
export { FindLollipop } from './bbt/FindLollipop.ts'
export { GameDataBBT } from './bbt/GameDataBBT.ts'
export { BeadDigitConnect } from './bead/BeadDigitConnect.ts'
export { GameDataBead } from './bead/GameDataBead.ts'
export { Game24Point } from './point24/Game24Point.ts'
export { GameDataSudoku } from './sudoku/GameDataSudoku.ts'
export { SudokuMain } from './sudoku/SudokuMain.ts'
