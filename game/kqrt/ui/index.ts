/** The layouts that the page loads with its exam. */
export { alphabetMemoryUI } from './alphabetMemoryUI.ts'
export { examUI } from './examUI.ts'
export { noticeUI, SyncNoticeUI } from './noticeUI.ts'
export * from './smallLayouts.ts'
