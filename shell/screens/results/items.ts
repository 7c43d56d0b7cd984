import { thousandBitSeparator } from '#common/numbers'
import { listOf, numberOf, parseJson, recordOf, textOf } from '#common/read'
import { mssw } from '../../core/lib/questions/mssw.ts'
import { cellKey, cellsOf, decimalOf, rowLabels, totalsOf, upTo } from '../../core/lib/questions/table.ts'
import type { QuestionsType } from '../../core/root/resultPanels.ts'

/** One question of a game with its answers: the right one `a`, the student's `u`, and "T" or "F" in `r`. */
export interface ResultItem {
  qa: string[]
  a: string
  u: string
  r: string
  /** The question's type, and its exponent or root index if it names one. */
  t: string
  ext: number
}

/** A text that can't be read holds none. */
export const readItems = (json: string): ResultItem[] =>
  listOf(parseJson(json), ({ q, a, u, r, t, ext }) => ({
    qa: textOf(q).split(','),
    a: textOf(a),
    u: textOf(u),
    r: textOf(r),
    t: textOf(t),
    ext: numberOf(ext),
  }))

export const ofType = <Item extends { r: string }>(items: readonly Item[], type: QuestionsType): Item[] =>
  items.filter(({ r }) => type === 'qcount' || r === (type === 'qright' ? 'T' : 'F'))

export function countItems(items: readonly ResultItem[]) {
  const right = ofType(items, 'qright').length
  const wrong = ofType(items, 'qwrong').length
  return { count: items.length, right, wrong, accuracy: mssw.getRate(right, items.length) }
}

export function rendering(item: string): string {
  const text = item.replace(/^\*/, '×').replace(/^\//, '÷')
  const hasBrackets = text.includes('(') && text.includes(')')
  // The digits after a point stay together.
  return hasBrackets
    ? text.replace(/\d+(\.\d+)?/g, number => thousandBitSeparator(number))
    : thousandBitSeparator(text)
}

export const renderingPlus = (item: string): string => rendering(item).replace(/^[\d(]/, '+$&')

/** A power or a root in TeX notation; nothing for any other question. */
export function texOf(item: string, { t, ext }: Pick<ResultItem, 't' | 'ext'>): string | undefined {
  if (/^(pow[23]$|pf_)/.test(t)) return `{${item}}^{${ext > 0 ? ext : t === 'pow2' ? 2 : 3}}`
  if (!/^(sqrt[23]$|kf_)/.test(t)) return undefined
  const index = ext > 0 ? ext : t === 'sqrt3' && 3
  return `\\sqrt${index ? `[${index}]` : ''}{${item}}`
}

const raised = (digits: string): string => digits.replace(/\d/g, digit => '⁰¹²³⁴⁵⁶⁷⁸⁹'[Number(digit)])

/** What `texOf` gives, as plain text. */
export const plainTex = (tex: string): string =>
  tex
    .replace(/^\{(.*)\}\^\{(\d+)\}$/, (_, base: string, power: string) => base + raised(power))
    .replace(/^\\sqrt(?:\[(\d+)\])?\{(.*)\}$/, (_, index = '', item = '') => `${raised(index)}√${item}`)

/** A cell with `expected` is a sum of the student's; it has no verdict while it is empty. */
export interface GridCell {
  text: string
  expected?: string
  isRight?: boolean
}

export interface Grid {
  r: string
  /** The last one holds the totals, and has no label. */
  rows: { label?: string; cells: GridCell[] }[]
}

const columns = 3

/** Three questions make one thinking table, and the first holds what was typed; an incomplete table is dropped. */
export const gridsOf = (items: readonly ResultItem[]): Grid[] =>
  upTo(Math.floor(items.length / columns)).map(i => gridOf(items.slice(i * columns, (i + 1) * columns)))

function gridOf(group: readonly ResultItem[]): Grid {
  const [{ qa, u, r }] = group
  const matrix = group.map(item => item.qa.slice(0, qa.length))
  const totals = totalsOf(matrix)
  const answer = recordOf(parseJson(u))
  const typed = cellsOf(answer.ua ?? answer)
  const sum = (row: number, column: number): GridCell => {
    const [text, expected] = [typed, totals].map(cells => cells[cellKey(row, column)] ?? '')
    return { text, expected, isRight: text ? (decimalOf(text)?.equals(expected) ?? false) : undefined }
  }
  const rows = upTo(qa.length).map(row => ({
    label: rowLabels[row] ?? String(row + 1),
    cells: [...matrix.map(column => ({ text: column[row] ?? '' })), sum(row, columns)],
  }))
  return { r, rows: [...rows, { cells: upTo(columns + 1).map(column => sum(qa.length, column)) }] }
}
