/** The synchronised stage; the page loads this only for such a contest. */

export { CountDown } from '../components/CountDown.ts'
export { RankItem } from '../components/RankItem.ts'
export { RankPanel } from '../components/RankPanel.ts'
export * as layouts from '../ui/stageLayouts.ts'
export { GetSyncQuestion } from './GetSyncQuestion.ts'
export { KeyboardMind } from './KeyboardMind.ts'
export { SyncExamStage } from './SyncExamStage.ts'
export { SyncNotice } from './SyncNotice.ts'
export { SyncWatch } from './SyncWatch.ts'
export { TestParam } from './TestParam.ts'
