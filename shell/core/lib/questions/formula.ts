/*
 * Builds the list of abacus rules once, as pairs of code and name, and looks codes up in it.
 * `answerFormat` uses that lookup to show a student's choice, and formats the entries as sums when
 * they aren't rules.
 */
import { formatQuesText } from '#common/numbers'
import { parseJson, textOf } from '#common/read'
import { decoded } from '#common/url'

const upToFour = [1, 2, 3, 4]
const upToNine = [1, 2, 3, 4, 5, 6, 7, 8, 9]
const nineToSix = [9, 8, 7, 6]

/**
 * The templates spell out one rule for each number: for 7 the third row gives the code "+7=+10-3"
 * with the name 去3进1.
 */
const formulaList = [
  ...upToFour.map(n => [`+${n}=+5-${5 - n}`, `+${n}下${10 - n}`]),
  ...upToFour.map(n => [`-${n}=-5+${5 - n}`, `-${n}上${10 - n}`]),
  ...upToNine.map(n => [`+${n}=+10-${10 - n}`, `去${10 - n}进1`]),
  ...upToNine.map(n => [`-${n}=-10+${10 - n}`, `退1加${10 - n}`]),
  ...nineToSix.map(n => [`6-9:+${n}`, `上${n}进1`]),
  ...nineToSix.map(n => [`6-9:-${n}`, `退1下${n}`]),
  ['40-50:+10', '40进50(直接进位加)'],
  ['40-50:6-9:+', '40进50(破五进位加)'],
  ['50-40:-10', '50退40(退位直接减)'],
  ['50-40:6-9:-', '50退40(退位满五减)'],
  ['90-100:+10', '90进100(直接进位加)'],
  ['90-100:6-9:+', '90进100(破五进位加)'],
  ['100-90:-10', '100退90(退位直接减)'],
  ['100-90:6-9:-', '100退90(退位满五减)'],
  ['+-:0-4', '0-4下珠'],
  ['+-:1-5', '1-5上下珠'],
  ['+-:6-9', '1-9上下珠混合'],
  ['+', '直加'],
  ['-', '直减'],
].map(([type, name]) => ({ type, name }))

/** The abacus rules by name, and answers as they are shown. */
export const formula = {
  formulaList,

  /** The code may come URI-encoded. */
  getFormulaNameByValue: (code: string): string =>
    formulaList.find(({ type }) => type === decoded(code))?.name ?? '',

  /** A choice of rules is a JSON list of codes, or else of sums. */
  answerFormat(group: string, answer: string): string {
    const chosen = group === 'formulaOpt' && parseJson(answer)
    // An answer from another group, or one that doesn't parse to a list, is shown as it came.
    if (!Array.isArray(chosen)) return answer
    const names = chosen.map(textOf).map(formula.getFormulaNameByValue)
    // The first entry decides for the whole list: ["+","-"] becomes 直加,直减, but if the first has no
    // name, all are formatted as sums.
    return (names[0] ? names : chosen.map(textOf).map(formula.formatQuesText)).join(',')
  },

  formatQuesText,
}
