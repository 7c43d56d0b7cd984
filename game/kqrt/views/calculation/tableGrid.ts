/*
 * Builds the cells of a table and sorts them into titles, operands and cells to fill. `buildGrid`
 * gives positions by row and column, where -1 holds the titles, and creates each cell as a child
 * of `list`. The cells to fill are the same objects in `tableCell` and `userCellAnswer`, so a text
 * set through one is seen through the other.
 */
import { cellKey, columnCount, fillingOrder, indexColumn, indexRows } from '#shared/tableTotals'
import { type Sprite, TextInput } from '#stage'

export const cellFont = 50
const h = 90

export const resting = { skin: 'ui/cell_bottom_border.png', bgColor: '', color: '#4acb0a' }
/**
 * Names the same properties as `resting`, so setting either undoes the other.
 */
export const highlighted = { skin: '', bgColor: '#A5887E', color: '#ffffff' }

export interface TableInfo {
  /** Of a cell. */
  w: number
  h: number
  /** Of operands. */
  rows: number
  titleCell: TextInput[]
}

export type Cells = Record<string, TextInput>

interface Grid {
  tableInfo: TableInfo
  /** All but the titles. */
  tableCell: Cells
  /** Those to fill, in their order. */
  userCellAnswer: Cells
}

/** Fills `list` with the empty cells of a table that is at most `width` wide. */
export function buildGrid(list: Sprite, width: number, rows: number): Grid {
  // With three columns there are five in all: a width of 1003 gives cells of 200.
  const w = Math.floor(width / (columnCount + 2))
  // The titles are row and column -1.
  const cell = (row: number, column: number, text = '') =>
    list.addChild(new TextInput()).set({
      x: w * (column + 1),
      y: h * (row + 1),
      width: w,
      height: h,
      skin: resting.skin,
      text,
      fontSize: cellFont,
      color: '#8a6250',
      mouseEnabled: false,
      align: 'center',
      valign: 'middle',
    })
  const titles = ['序号', ...indexRows.slice(0, columnCount), '合计']
  const titleCell = [...titles.map((text, k) => cell(-1, k - 1, text)), cell(rows, -1, '合计')]
  const operands: Cells = {}
  for (let row = 0; row < rows; row++) {
    titleCell.push(cell(row, -1, indexColumn[row]))
    for (let column = 0; column < columnCount; column++) operands[cellKey(row, column)] = cell(row, column)
  }
  // Insertion order matters: the next cell to fill is the first empty one found in it.
  const userCellAnswer = Object.fromEntries(
    fillingOrder(rows).map(place => [
      cellKey(...place),
      cell(...place).set({ ...resting, bold: true, mouseEnabled: true }),
    ]),
  )
  return {
    tableInfo: { w, h, rows, titleCell },
    tableCell: { ...operands, ...userCellAnswer },
    userCellAnswer,
  }
}
