/** The layouts of this page's screens and of what stands on them. */
export { AppTipUI } from './AppTipUI.ts'
export { examUI } from './exam.ts'
export { LoadingBoxUI } from './LoadingBoxUI.ts'
export { MaskTipUI } from './MaskTipUI.ts'
