import type { TemplateId } from '../model/kinds.ts'
import { questionViews } from './index.ts'

const is = (id: TemplateId) => (view: unknown) => view instanceof questionViews[id]

/** Tell a view's kind. A view counts as its base class too, save that `isListen` is for the plain one only. */
export const typeTests = {
  isListenBeadToDigit: is('listenBeadToDigit'),
  isFormulaOpt: is('formulaOpt'),
  isTable: is('table'),
  isWatch: is('watch'),
  isWatchBead: is('watchBead'),
  isListen: (view: unknown) => view instanceof Object && view.constructor === questionViews.listen,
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
