import { getLang } from '../../lang.ts'
import type { ExamQuestion } from '../../model/contract.ts'

const decimalNames: Readonly<Record<number, string>> = { [-1]: '全部', 1: '一位', 3: '三位', 4: '四位' }

/** How exact the answer has to be, for multiplications and divisions where it isn't plain. */
export function answerHint({ t = '', a = '' }: ExamQuestion, ansDecimal = 2): string | undefined {
  if (/plus|minus/.test(t)) return undefined
  // Only the first digit of the quotient is asked for.
  if (t === 'divide3') return `(${getLang('估首商')})`
  if (!t.includes('round') && !/^[^.]*\.\d\d/.test(a)) return undefined
  return `(${getLang(['答案保留', decimalNames[ansDecimal] ?? '两位', '小数']).join('')})`
}
