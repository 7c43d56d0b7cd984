/** The layouts of the duel games. */
export { UserTargetUI } from './UserTargetUI.ts'
