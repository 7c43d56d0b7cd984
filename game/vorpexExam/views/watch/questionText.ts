import { thousandBitSeparator } from '#common/numbers'
import type { ExamQuestion, ViewStartOptions } from '../../model/contract.ts'
import { Util } from '../../Util/Util.ts'

export interface QuestionText {
  /** One line, or a column of numbers one below the other. */
  text: string
  isColumn: boolean
  /** What the first number is raised to, or which root is taken of it. */
  mark?: { kind: 'power' | 'root'; index: string; number: string }
  /** Stands left of the last line. */
  sign?: '×'
}

/** Any number in a text, with commas between its thousands. */
const separated = (text: string): string => text.replace(/\d+(\.\d+)?/g, thousandBitSeparator)

type Options = Pick<ViewStartOptions, 'isHorizontal' | 'expMode' | 'group'>

/** How a sum is written. `qparams` tells whether its answer is rounded. */
export function composeQuestion(
  { t = '', q = '', qa = q.split(','), ext = '' }: ExamQuestion,
  options: Options,
  qparams: Readonly<Record<string, unknown>> = {},
): QuestionText {
  if (!/plus|minus/.test(t)) return product(qa, options, qparams)
  const mark = markOf(t, ext, qa)
  return options.isHorizontal
    ? { text: `${row(qa, mark?.kind === 'power')}=`, isColumn: false, mark }
    : { text: column(qa, q, options.expMode).join('\n'), isColumn: true, mark }
}

function markOf(t: string, ext: string | number, [first]: readonly string[]): QuestionText['mark'] {
  const kind = t.startsWith('pf_') ? 'power' : t.startsWith('kf_') ? 'root' : undefined
  return kind && { kind, index: String(ext), number: separated(first) }
}

/** An exponent gets room behind the first number. */
function row(items: readonly string[], hasExponent: boolean): string {
  const needsPlus = (item: string) => !item.includes('-') || (item.includes('(') && !item.startsWith('-'))
  const [first, ...others] = items
  const rest = others.map(item => (needsPlus(item) ? '+' : '') + separated(item)).join('')
  return separated(first) + (hasExponent ? '  ' : '') + rest
}

/** Aligned at their right ends, the lines stand like steps. */
export function shiftSpace(expMode: string, items: readonly string[]): string[] {
  const steps = (k: number) => (expMode === 'shiftBefore' ? items.length - 1 - k : k)
  return items.map((item, k) => item + '  '.repeat(steps(k)))
}

function column(items: readonly string[], q: string, expMode = ''): string[] {
  if (expMode.includes('shift')) return shiftSpace(expMode, items)
  if (!q.includes('(') || !q.includes(')')) return items.map(separated)
  // Closing brackets stick out, so that the digits stand below each other.
  const isBracketed = (item: string) => item.startsWith('-') && item.includes('(')
  return items.map(item => separated(isBracketed(item) ? item : `${item.replace(/[()]/g, '')} `))
}

function product(
  items: readonly string[],
  { isHorizontal, group }: Options,
  qparams: Readonly<Record<string, unknown>>,
): QuestionText {
  if (!isHorizontal && group === 'verticalMultiply') {
    const lines = items.map(item => separated(item.replace('/', '').replace('*', '')))
    return { text: lines.join('\n'), isColumn: true, sign: '×' }
  }
  const line = items.map(item => separated(item).replace('/', '÷').replace('*', '×')).join('')
  const text = Util.replaceEqualSign(qparams, line)
  return { text: text.includes('≈') ? text : `${text}=`, isColumn: false }
}
