/** The layouts that the page loads with its exam. */

import { RankPanel1UI } from './RankPanel1UI.ts'

export { alphabetMemoryUI } from './alphabetMemoryUI.ts'
export { BeadDigitConnectUI } from './BeadDigitConnectUI.ts'
export { examUI } from './examUI.ts'
export { FindLollipopUI } from './FindLollipopUI.ts'
export { GameViewUI } from './GameViewUI.ts'
export { Index24UI } from './Index24UI.ts'
export { noticeUI, SyncNoticeUI } from './noticeUI.ts'
export { SudokuMainUI } from './SudokuMainUI.ts'
export * from './smallLayouts.ts'
export * from './viewLayouts.ts'
export { watchPKUI } from './watchPKUI.ts'

/** The synchronised stage adds its own when it is loaded. */
export const component = { RankPanel1UI }
