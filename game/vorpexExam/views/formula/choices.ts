import { formatQuesText } from '#common/numbers'
import { parseJson, textOf } from '#common/read'
import { decoded } from '#common/url'
import type { ExamQuestion } from '../../model/contract.ts'
import { getFormulaNameByValue } from './formulaList.ts'

function textsIn(json: string): string[] {
  const list = parseJson(json)
  return Array.isArray(list) ? list.map(textOf) : []
}

/** A question as it is shown: a sum with rules to choose from in the mode "formula", and else the other way round. */
export function getAnswerArr({ q = '', a = '', o = '' }: ExamQuestion, modeType: string) {
  const asksRules = modeType === 'formula'
  const shown = asksRules ? getFormulaNameByValue : formatQuesText
  return {
    question: asksRules ? formatQuesText(q) : getFormulaNameByValue(q),
    options: textsIn(o).map(option => shown(asksRules ? decoded(option) : option)),
    right: textsIn(decoded(a)).map(shown),
  }
}

interface FormulaOptAnswer {
  /** The texts of the chosen options. */
  ua: readonly string[]
  isRight: boolean
}

/** What the exam is told of a choice; it is right when it holds the right options and no other. */
export function choiceAnswer(ua: readonly string[], right: readonly string[]): string {
  const isRight = ua.length === right.length && right.every(text => ua.includes(text))
  return JSON.stringify({ ua, isRight } satisfies FormulaOptAnswer)
}
