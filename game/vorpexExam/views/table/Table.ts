import { thousandBitSeparator } from '#common/numbers'
import type { KeyboardKey } from '#shared/keypad/keys'
import { plain } from '#shared/keypad/replyText'
import { questionStarted } from '#shared/keypad/secondTap'
import {
  cellKey,
  columnCount,
  fillingOrder,
  indexColumn,
  indexRows,
  type TableAnswer,
  totalsOf,
} from '#shared/tableTotals'
import { cellFontSize } from '#shared/text/measure'
import { TextInput } from '#stage'
import { game } from '../../Game.ts'
import type { ExamHost, ExamQuestion } from '../../model/contract.ts'
import { tableUI } from '../../ui/tableUI.ts'
import { keypadView } from '../frame/keypadView.ts'
import type { VerdictPlaces } from '../frame/questionView.ts'
import { scaleKeyboard } from '../frame/theming.ts'

const cellHeight = 90
const fontSize = 40
const margin = 100
/** Of the keypad's ground, above its reply field. */
const rim = 20

const resting = { skin: 'img/cell_bottom_border.png', bgColor: '', color: '#000000' }
const chosen = { skin: '', bgColor: '#A5887E', color: '#ffffff' }

/**
 * Three sums as the columns of a table; the student fills in all totals, across and down. It goes without
 * `initUIAndLanguage`: like a printed sheet, it has the same look and words on every page.
 */
export class Table extends keypadView(tableUI) {
  /** The cells with numbers by their keys; those to fill end in "_ua". */
  tableCell: Record<string, TextInput> = {}
  /** Those to fill, in their order. */
  userCellAnswer: Record<string, TextInput> = {}
  /** What belongs in them. */
  cellAnswer: Record<string, string> = {}
  tableInfo: { w: number; h: number; rows: number; titleCell: TextInput[] } | undefined
  activeCell: TextInput | undefined
  readonly indexRows = indexRows
  readonly indexColumn = indexColumn

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  override init(): void {
    super.init()
    scaleKeyboard(this)
    this.resultWrongNode.zOrder = 99
    this.keyboardBg.set({ width: this.keyboardNode.width + 100, bgColor: '#FDF8F2' })
    // No key touches the ground's edge.
    this.keyboardNode.draw.rect(0, 180 - rim, this.keyboardNode.width, 900 + rim, '#FDF8F2')
  }

  /** "ok" ends a cell, not the table. */
  override onKeyboardBtnClick(key: KeyboardKey): void {
    if (key !== 'ok') super.onKeyboardBtnClick(key)
    else if (!this.isReplyLocked) {
      game.clickAudioPlay()
      if (/^-?$/.test(this.replyVal)) this.askForAnswer()
      else this.autoSelectNextCell()
    }
  }

  /** Hands in the cells as they stand. */
  override confirm(_value?: string, index?: number): void {
    if (this.isClosed()) return
    const ua = Object.keys(this.cellAnswer).map(key => [key, this.tableCell[`${key}_ua`].text])
    const answer: TableAnswer = { ua: Object.fromEntries(ua), a: this.cellAnswer }
    this.submit(JSON.stringify(answer), index)
  }

  /** What is typed already stays for an empty cell. */
  onFocusCellInput(cell: TextInput): void {
    this.choose(cell)
    if (cell.text) this.writeReply(plain(cell.text))
  }

  autoSelectNextCell(): void {
    const { activeCell: cell, tableInfo } = this
    if (cell && tableInfo) {
      const text = this.keyboardReplyNode.text
      // A number that is far too long is to be seen whole as well.
      const size = cellFontSize(cell, text, tableInfo.titleCell[0].fontSize, tableInfo.w - 16)
      cell.set({ text, fontSize: size })
    }
    this.choose(Object.values(this.userCellAnswer).find(({ text }) => !text))
    this.writeReply('')
    questionStarted()
    if (!this.activeCell) this.confirm()
  }

  protected override present(): void {
    const { questions, current } = this.exam
    const columns = this.getQuesData(questions.slice(current, current + columnCount))
    const rows = Math.max(...columns.map(({ length }) => length))
    // Totals are typed as they are read, whatever the student's input order.
    this.answers('')
    this.choose(undefined)
    if (rows !== this.tableInfo?.rows) this.initTableBox(rows)
    this.setTableData(columns, rows)
    this.autoSelectNextCell()
    this.tableBox.visible = true
  }

  protected override clear(): void {
    this.choose(undefined)
  }

  /** The keypad's ground, on which no clock may stand. */
  protected override get headHeight(): number {
    return rim
  }

  protected override get clockRoom(): number {
    return 0
  }

  protected override verdictPlaces(): VerdictPlaces {
    return { mark: { x: this.middle, y: this.height / 2 }, robot: { x: 280, y: 700 } }
  }

  private choose(cell: TextInput | undefined): void {
    this.activeCell?.set(resting)
    this.activeCell = cell?.set(chosen)
  }

  private getQuesData(questions: readonly ExamQuestion[]): string[][] {
    return questions.map(({ q = '' }) => q.split(','))
  }

  /** The longer of two texts. */
  private formatNum(text: string, widest: string): string {
    return text.length > widest.length ? text : widest
  }

  private initTableBox(rows: number): void {
    const { paddingLeft, tableList } = this
    const area = {
      width: this.width - this.paddingRight - 50 - paddingLeft,
      height: this.height - 2 * margin,
    }
    const w = Math.floor(area.width / (columnCount + 2))
    // The headers are row and column -1.
    const cell = (row: number, column: number, text = '') => {
      const place = { x: w * (column + 1), y: cellHeight * (row + 1), width: w, height: cellHeight }
      return tableList.addChild(
        new TextInput().set({ ...place, ...resting, text, align: 'center', valign: 'middle' }),
      )
    }
    tableList.destroyChildren()
    this.tableCell = {}
    this.userCellAnswer = {}
    const headers = ['序号', ...this.indexRows.slice(0, columnCount), '合计']
    const titleCell = [...headers.map((text, k) => cell(-1, k - 1, text)), cell(rows, -1, '合计')]
    for (let row = 0; row < rows; row++) {
      titleCell.push(cell(row, -1, this.indexColumn[row]))
      for (let column = 0; column < columnCount; column++)
        this.tableCell[cellKey(row, column)] = cell(row, column)
    }
    for (const [row, column] of fillingOrder(rows)) {
      const key = `${cellKey(row, column)}_ua`
      const input = cell(row, column).set({ bold: true })
      this.tableCell[key] = this.userCellAnswer[key] = input.on('click', this, this.onFocusCellInput, [input])
    }
    this.tableInfo = { w, h: cellHeight, rows, titleCell }

    const [width, height] = [w * (columnCount + 2), cellHeight * (rows + 2)]
    const scale = Math.min(1, area.height / height)
    const x = paddingLeft + (width * (1 - scale)) / 2
    this.tableBox.set({ x, y: (this.height - height * scale) / 2, scaleX: scale, scaleY: scale })
    const { draw } = this.tableBorder.set({ width, height })
    draw.clear()
    for (let k = 1; k < columnCount + 2; k++) draw.rect(k * w - 1, 2, 2, height - 4, '#dcc7ad')
  }

  private setTableData(columns: readonly string[][], rows: number): void {
    this.clearTableData()
    for (const [column, items] of columns.entries()) {
      for (const [row, item] of items.entries())
        this.tableCell[cellKey(row, column)].text = thousandBitSeparator(item)
    }
    this.cellAnswer = totalsOf(columns, rows)
    const texts = [...columns.flat().map(thousandBitSeparator), ...Object.values(this.cellAnswer)]
    this.setCellFontSize(texts.reduce((widest, text) => this.formatNum(text, widest), ''))
  }

  private clearTableData(): void {
    for (const cell of Object.values(this.tableCell)) cell.text = ''
  }

  private setCellFontSize(widest: string): void {
    const { w = 0, titleCell = [] } = this.tableInfo ?? {}
    const size = cellFontSize({ font: titleCell[0].font, bold: true }, widest, fontSize, w - 16)
    for (const cell of [...titleCell, ...Object.values(this.tableCell)]) cell.fontSize = size
  }
}
