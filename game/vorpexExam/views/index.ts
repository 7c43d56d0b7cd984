import type { QuestionViewClass } from '../model/contract.ts'
import type { TemplateId } from '../model/kinds.ts'
import { BeadAddDigit } from './beads/BeadAddDigit.ts'
import { BeadToDigit } from './beads/BeadToDigit.ts'
import { DigitChoiceBead } from './beads/DigitChoiceBead.ts'
import { DigitDrawBead } from './beads/DigitDrawBead.ts'
import { FormsDrawBead } from './beads/FormsDrawBead.ts'
import { DoubleCal } from './flash/DoubleCal.ts'
import { Light } from './flash/Light.ts'
import { Memory } from './flash/Memory.ts'
import { FormulaOpt } from './formula/FormulaOpt.ts'
import { Listen, ListenBead, ListenBeadToDigit } from './listen/Listen.ts'
import { ListenDrawBead } from './listen/ListenDrawBead.ts'
import { ListenPluckBead } from './listen/ListenPluckBead.ts'
import { Match } from './Match.ts'
import { Table } from './table/Table.ts'
import { Watch, WatchBead } from './watch/Watch.ts'

/** The view of each kind of question. */
export const questionViews: Readonly<Record<TemplateId, QuestionViewClass>> = {
  listenBeadToDigit: ListenBeadToDigit,
  formulaOpt: FormulaOpt,
  table: Table,
  watch: Watch,
  watchBead: WatchBead,
  listen: Listen,
  listenBead: ListenBead,
  light: Light,
  beadToDigit: BeadToDigit,
  beadAddDigit: BeadAddDigit,
  digitChoiceBead: DigitChoiceBead,
  memory: Memory,
  digitDrawBead: DigitDrawBead,
  listenDrawBead: ListenDrawBead,
  formsDrawBead: FormsDrawBead,
  match: Match,
  doubleCal: DoubleCal,
  listenPluckBead: ListenPluckBead,
  verticalMultiply: Watch,
}
