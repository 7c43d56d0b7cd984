/*
 * Shows several questions as the columns of one table and takes a total for each cell to fill.
 * `restart` builds the grid if needed, reads the stored entries, fills the cells and chooses the
 * first empty one; `confirm` records the chosen cell and moves on, until no cell is empty and the
 * button for `next` appears. `handIn` then marks each cell and locks the table. One set of keys
 * ties `userCellAnswer`, `cellAnswer`, `resultList` and the names of the cells to fill together.
 */
import * as v from 'valibot'
import { log } from '#common/log'
import { thousandBitSeparator } from '#common/numbers'
import { fields, text } from '#common/wire/lenient'
import { plain } from '#shared/keypad/replyText'
import { questionStarted } from '#shared/keypad/secondTap'
import { cellKey, columnCount, indexColumn, indexRows, totalsOf } from '#shared/tableTotals'
import { cellFontSize } from '#shared/text/measure'
import { stage, type TextInput } from '#stage'
import { effects } from '#stage/sound'
import type { ExamHost, TableResults } from '../../model/contract.ts'
import { ResumeStore } from '../../state/ResumeStore.ts'
import { tableUI } from '../../ui/calculationLayouts.ts'
import { answerView } from '../frame/answerView.ts'
import { promptAnswer, typed } from '../frame/keypad.ts'
import { buildGrid, type Cells, cellFont, highlighted, resting, type TableInfo } from './tableGrid.ts'

const storedEntries = v.record(v.string(), fields({ ua: text }))

/** Three sums as the columns of a table; the student fills in all totals, down and across. */
export class Table extends answerView(tableUI) {
  readonly templateId = 'table'
  readonly indexRows = indexRows
  readonly indexColumn = indexColumn
  tableInfo: TableInfo | undefined
  tableCell: Cells = {}
  userCellAnswer: Cells = {}
  /** What belongs in the cells to fill, and what the student has entered; both by their keys. */
  cellAnswer: Record<string, string> = {}
  resultList: TableResults = {}
  /** The entries that a reload has left. */
  tableDataCache: TableResults = {}
  activeCell: TextInput | undefined
  protected override readonly countsTime = false
  /**
   * `exam` is already set here, because field initializers run after `super` has returned.
   */
  private readonly store = new ResumeStore(this.exam.isPractice)

  constructor(exam: ExamHost) {
    super(exam)
    // Locked until `restart` has filled the table.
    this.isLock = true
    this.init()
  }

  init(): void {
    this.exam.scaleKeyboard(this)
    const scale = Math.min(1, stage.width / stage.designWidth)
    const button = this.nextTable.set({ scaleX: scale, scaleY: scale }).on('click', this, this.next)
    button.x = (stage.width - this.paddingRight - button.displayWidth) / 2
    this.eventInit()
  }

  /** The table is open from its start until it is handed in, whatever the exam says. */
  override lockReply(): void {}
  override unlockReply(): void {}

  override show(): void {
    super.show()
    this.tableBox.visible = true
  }

  override stop(): void {
    super.stop()
    effects.stopAll()
  }

  restart(): void {
    const { questions, current } = this.exam
    const columns = questions.slice(current, current + columnCount).map(({ q }) => q.split(','))
    const rows = Math.max(...columns.map(({ length }) => length))
    // With no cell chosen, `autoSelectNextCell` below writes no leftover keypad text into the
    // table.
    this.select(undefined)
    // A grid with the same number of rows is used again, with its cells and handlers.
    if (rows !== this.tableInfo?.rows) this.initTableBox(rows)
    this.tableDataCache = this.readCache()
    // A deep copy, so that editing an entry leaves the stored ones in `tableDataCache` as they
    // were read.
    this.resultList = structuredClone(this.tableDataCache)
    this.fill(columns, rows)
    this.autoSelectNextCell()
    this.isLock = false
  }

  autoSelectNextCell(): void {
    // The typed text is copied before the choice moves and the keypad is emptied; otherwise it
    // would be lost or land in the next cell.
    if (this.activeCell) this.activeCell.text = this.keyboardReplyNode.text
    this.select(Object.values(this.userCellAnswer).find(cell => !cell.text))
    this.write('')
    questionStarted()
    this.nextTable.visible = !this.activeCell
  }

  /** What is typed already stays for an empty cell. */
  onFocusCellInput(cell: TextInput): void {
    this.select(cell)
    if (cell.text) this.write(plain(cell.text))
  }

  /** The keys that take back act on the chosen cell too. */
  override onKeyboardBtnClick(key: string): void {
    const { activeCell: cell } = this
    if (cell && !this.isLock && (key === 'clear' || key === 'del')) {
      const entry = this.resultList[cell.name]
      cell.text = thousandBitSeparator(typed(plain(cell.text), key))
      // An entry emptied here no longer counts as filled, so `next` asks for it again.
      if (entry?.ua) entry.ua = plain(cell.text)
    }
    super.onKeyboardBtnClick(key)
  }

  /** Ends a cell, not the table. */
  override confirm(): void {
    if (!this.replyVal) promptAnswer()
    else if (!this.activeCell) promptAnswer('请先点击你要填写的位置')
    else {
      this.resultList[this.activeCell.name] = { ua: this.replyVal }
      this.store.keep('tableCacheExam', this.resultList)
      // Tells which table the entries belong to; `readCache` drops them when the number differs.
      this.store.keep('tableCacheCurrent', this.exam.current)
      this.autoSelectNextCell()
    }
  }

  next(): void {
    if (this.isLock) log.debug('[Table next] 操作已锁定')
    else if (Object.keys(this.userCellAnswer).every(key => this.resultList[key]?.ua)) this.handIn()
    else promptAnswer('请把表格填写完整')
  }

  /** A table that was never begun is not booked. */
  lastOver(): void {
    if (!this.isLock && Object.keys(this.resultList).length > 0) this.handIn('over')
  }

  private handIn(over?: 'over'): void {
    for (const key of Object.keys(this.userCellAnswer)) {
      // A cell without an entry gets an empty one, so the results name every cell to fill.
      const ua = this.resultList[key]?.ua ?? ''
      this.resultList[key] = { ua, r: plain(ua) === plain(this.cellAnswer[key]) ? 'T' : 'F' }
    }
    this.select(undefined)
    // From here another tap on the button is only logged, and `lastOver` does nothing.
    this.isLock = true
    this.exam.confirmToTable(this.resultList, over)
  }

  private select(cell: TextInput | undefined): void {
    // The old cell is reset first: with the order turned round, choosing the same cell again would
    // leave it looking unchosen.
    this.activeCell?.set(resting)
    this.activeCell = cell?.set(highlighted)
  }

  private readCache(): TableResults {
    const { store } = this
    const isThisTable = store.text('tableCacheCurrent') === String(this.exam.current)
    const entries = isThisTable ? store.read('tableCacheExam', storedEntries) : undefined
    if (!entries) store.remove('tableCacheExam', 'tableCacheCurrent')
    return entries ?? {}
  }

  private initTableBox(rows: number): void {
    const { tableBox: box, tableList: list, keyboardNode } = this
    const narrow = Math.min(1, stage.width / stage.designWidth)
    const room = { width: this.width - keyboardNode.width - 102, height: this.height - 200 }
    list.destroyChildren()
    // The box is drawn at `narrow` at most, so the grid is built wider by the same factor: 800 of
    // room at 0.8 gives 1000.
    const grid = buildGrid(list, room.width / narrow, rows)
    this.tableInfo = grid.tableInfo
    this.tableCell = grid.tableCell
    this.userCellAnswer = grid.userCellAnswer
    for (const [name, cell] of Object.entries(grid.userCellAnswer))
      cell.set({ name }).on('click', this, this.onFocusCellInput, [cell])

    // Two more columns and rows than the operands need, for the titles and the totals.
    const [width, height] = [grid.tableInfo.w * (columnCount + 2), grid.tableInfo.h * (rows + 2)]
    const fits = height * narrow < room.height
    // At a `narrow` of 1, a table 900 high with 720 of room is drawn at 0.8.
    const scale = fits ? narrow : room.height / height
    box.set({ x: 50, y: 100, scaleX: scale, scaleY: scale })
    list.set(fits ? { x: 0, y: (room.height / scale - height) / 2 } : { x: box.x * scale, y: 0 })
    this.tableBorder.set({ x: list.x, y: list.y, width: width - 3, height })
  }

  private fill(columns: readonly string[][], rows: number): void {
    const cells = Object.values(this.tableCell)
    // Clears what an earlier table left where a column is now shorter.
    for (const cell of cells) cell.text = ''
    for (const [column, operands] of columns.entries()) {
      for (const [row, operand] of operands.entries())
        this.tableCell[cellKey(row, column)].text = thousandBitSeparator(operand)
    }
    this.cellAnswer = totalsOf(columns, rows)
    const { w = 0, titleCell = [] } = this.tableInfo ?? {}
    // The expected totals are measured too, so the common font size allows for a right entry from
    // the start.
    const texts = [...cells.map(cell => cell.text), ...Object.values(this.cellAnswer)]
    const longest = texts.reduce((found, each) => (each.length > found.length ? each : found))
    const fontSize = cellFontSize({ font: cells[0].font, bold: true }, longest, cellFont, w)
    for (const cell of [...titleCell, ...cells]) cell.fontSize = fontSize
    for (const [key, cell] of Object.entries(this.userCellAnswer))
      cell.text = thousandBitSeparator(this.tableDataCache[key]?.ua ?? '')
  }
}
