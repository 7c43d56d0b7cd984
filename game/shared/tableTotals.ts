import { thousandBitSeparator } from '#common/numbers'
import { exactSum } from './exactSum.ts'

/** What the exam is told, as JSON text: what each cell holds and what it should hold. */
export interface TableAnswer {
  ua: Record<string, string>
  a: Record<string, string>
}

/** Each question is a column. */
export const columnCount = 3

/** What heads the columns, and the rows. */
export const indexRows = [...'一二三四五六']
export const indexColumn = [...'①②③④⑤⑥⑦⑧⑨⑩⑪⑫⑬⑭⑮⑯⑰⑱⑲⑳']

export const cellKey = (row: number, column: number): string => `n${row}${column}`

/** The cells that the student fills, in their order: below the columns, beside the rows, and the corner. */
export const fillingOrder = (rows: number): [row: number, column: number][] => [
  ...Array.from({ length: columnCount }, (_, column): [number, number] => [rows, column]),
  ...Array.from({ length: rows + 1 }, (_, row): [number, number] => [row, columnCount]),
]

/** What belongs in each of them, by its key. A column may be shorter than the others. */
export function totalsOf(columns: readonly (readonly string[])[], rows: number): Record<string, string> {
  const below = (column: number) => [cellKey(rows, column), columns[column] ?? []] as const
  const [first, ...beside] = Array.from({ length: rows }, (_, row) => {
    return [cellKey(row, columnCount), columns.map(items => items[row] ?? '')] as const
  })
  const corner = [cellKey(rows, columnCount), columns.flat()] as const
  // The order in which the answer lists them.
  const sums = [below(0), below(1), first, below(2), ...beside, corner]
  return Object.fromEntries(sums.map(([key, items]) => [key, thousandBitSeparator(exactSum(items))]))
}
