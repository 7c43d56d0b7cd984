import { GameActionUI } from '../ui/duel/GameActionUI.ts'
import { GameKeyBoardRowUI, GameKeyBoardUI } from '../ui/duel/keypads.ts'

/** What every duel game brings to the page. */
export { GameAction } from './GameAction.ts'

export const layouts = { GameActionUI, GameKeyBoardUI, GameKeyBoardRowUI }
