/** The layouts of this page's screens and of what stands on them. */
export { AppTipUI } from './AppTipUI.ts'
export { LoadingBoxUI } from './LoadingBoxUI.ts'
