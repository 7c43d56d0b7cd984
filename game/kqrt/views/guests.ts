/** The views of questions that no exam makes. A host that does finds them on the page, beside the others. */

import { keyboardUI } from '#shared/keypad/keyboardUI'
import { publish } from '../publish.ts'
import * as beadLayouts from '../ui/beadLayouts.ts'
import * as calculationLayouts from '../ui/calculationLayouts.ts'
import * as competitionLayouts from '../ui/competitionLayouts.ts'
import { BeadAddDigit } from './beads/BeadAddDigit.ts'
import { DigitChoiceBead } from './beads/DigitChoiceBead.ts'
import { DigitDrawBead } from './beads/DigitDrawBead.ts'
import { FormsDrawBead } from './beads/FormsDrawBead.ts'
import { ListenDrawBead } from './beads/ListenDrawBead.ts'
import { ListenPluckBead } from './beads/ListenPluckBead.ts'
import { DoubleCal } from './calculation/DoubleCal.ts'
import { GameTemplate } from './calculation/GameTemplate.ts'
import { Match } from './calculation/Match.ts'
import { Table } from './calculation/Table.ts'
import { PK } from './competition/PK.ts'
import { TeamWatch } from './competition/TeamWatch.ts'
import { WatchPKTemplate } from './competition/WatchPKTemplate.ts'
import { ListenBead } from './dormant/ListenBead.ts'
import { Watch1 } from './dormant/Watch1.ts'

/**
 * The shorthand keys take their names from the imported classes, so renaming a class here also
 * renames the key under which it reaches publish.
 */
export const guestViews = {
  BeadAddDigit,
  DigitChoiceBead,
  DigitDrawBead,
  FormsDrawBead,
  ListenDrawBead,
  ListenPluckBead,
  DoubleCal,
  GameTemplate,
  Match,
  Table,
  PK,
  TeamWatch,
  WatchPKTemplate,
  ListenBead,
  Watch1,
}

/**
 * Spreading the namespace imports gathers their exports into one flat object. If two modules
 * export the same name, the later spread wins, and keyboardUI, written last, would replace an
 * export of that name.
 */
const layouts = { ...beadLayouts, ...calculationLayouts, ...competitionLayouts, keyboardUI }
// Runs while the module is being evaluated, so importing it is enough and no function has to be
// called.
publish(guestViews, layouts)
