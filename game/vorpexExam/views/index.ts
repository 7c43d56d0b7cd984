import type { QuestionViewClass, TemplateId } from '../model/contract.ts'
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

const is = (id: TemplateId) => (view: unknown) => view instanceof questionViews[id]

/** Tell a view's kind. A view counts as its base class too, save that `isListen` is for the plain one only. */
export const typeTests = {
  isListenBeadToDigit: is('listenBeadToDigit'),
  isFormulaOpt: is('formulaOpt'),
  isTable: is('table'),
  isWatch: is('watch'),
  isWatchBead: is('watchBead'),
  isListen: (view: unknown) => view instanceof Listen && view.constructor === Listen,
  isListenBead: is('listenBead'),
  isLight: is('light'),
  isBeadToDigit: is('beadToDigit'),
  isBeadAddDigit: is('beadAddDigit'),
  isDigitChoiceBead: is('digitChoiceBead'),
  isMemory: is('memory'),
  isDigitDrawBead: is('digitDrawBead'),
  isListenDrawBead: is('listenDrawBead'),
  isFormsDrawBead: is('formsDrawBead'),
  isMatch: is('match'),
  isDoubleCal: is('doubleCal'),
  isListenPluckBead: is('listenPluckBead'),
  isChapterSetTemplateMatch: (setting?: { group: string }) => setting?.group === 'match',
}
