/** The layouts of the duel games. */
export { CastleUI } from './duel/CastleUI.ts'
export { GameActionUI } from './duel/GameActionUI.ts'
export { GameKeyBoardRowUI, GameKeyBoardUI } from './duel/keypads.ts'
export { RelayProgressUI, RelayUI } from './duel/RelayUI.ts'
export { skillItemUI, skillUI } from './duel/skill.ts'
export { UserTargetUI } from './UserTargetUI.ts'
