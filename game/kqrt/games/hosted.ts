/** The games that no contest makes. A host that does finds them on the page, beside the others. */

import { publish } from '../publish.ts'
import { SoundManager } from '../SoundManager.ts'
import { bigStomachKingUI } from '../ui/bigStomachKingUI.ts'
import { defendCastleUI } from '../ui/defendCastleUI.ts'
import { HammerUI, Hitmole4x3UI, HitmoleUI } from '../ui/HitmoleUI.ts'
import { skiUI } from '../ui/skiUI.ts'
import { BigStomachKing } from './bigStomachKing/BigStomachKing.ts'
import { DefendCastle } from './defendCastle/DefendCastle.ts'
import { FindFriend } from './findFriend/FindFriend.ts'
import { Hammer } from './hitmole/Hammer.ts'
import { Hitmole } from './hitmole/Hitmole.ts'
import { Mole } from './hitmole/Mole.ts'
import { Link } from './link/Link.ts'
import { Ski } from './ski/Ski.ts'

/**
 * Only the game views are listed here; their helper classes join them in the call below.
 */
export const hostedGames = { Ski, BigStomachKing, DefendCastle, Hitmole, Link, FindFriend }

/**
 * The layouts are handed over separately, as the second argument of publish().
 */
const layouts = { skiUI, bigStomachKingUI, defendCastleUI, HitmoleUI, Hitmole4x3UI, HammerUI }

// This runs as the module loads, so importing it is enough to publish the classes, and every
// import above is loaded with it.
publish({ ...hostedGames, Mole, Hammer, SoundManager }, layouts)
