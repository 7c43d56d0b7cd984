import { thousandBitSeparator } from '#common/numbers'
import { columnGap, fullWidth, placeRow } from '#shared/abacus/placing'
import { scrollingRow } from '#shared/abacus/scrollingRow'
import { pool, Sprite, Text } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import { freeTop } from '../../model/freePlaces.ts'
import { $_color } from '../../state/theme.ts'
import { formsDrawBeadUI } from '../../ui/beadViews.ts'
import { boardView } from '../frame/boardView.ts'
import type { VerdictPlaces } from '../frame/questionView.ts'
import { initUIAndLanguage } from '../frame/theming.ts'
import { boardShapes } from './placing.ts'

/** What the boards say, from the left, joined by ",". */
type FormsDrawBeadAnswer = string

/** A sum as a row of boards; on each the student sets the total so far. */
export class FormsDrawBead extends scrollingRow(boardView(formsDrawBeadUI)) {
  /** The total after each item. */
  answers: string[] = []

  constructor(exam: ExamHost) {
    super(exam)
    this.isExact = true
    this.init()
  }

  override init(): void {
    super.init()
    initUIAndLanguage(this)
  }

  /** Its commas part the totals. */
  override confirm(totals = '', index?: number): void {
    if (totals && !this.isClosed()) this.submit(totals, index)
    else super.confirm()
  }

  protected override present(): void {
    const { qa = [], a = '' } = this.question
    const { rankWidth } = this
    this.clear()
    this.answers = a.split(',')
    const shapes = boardShapes(
      qa[0] ?? '',
      qa.map((_, k) => this.answers[k] ?? ''),
    )
    let total = 0
    for (const [k, { rods, decimals }] of shapes.entries()) {
      const column = this.contentNode.addChild(pool.take('columnNode', () => new Sprite()))
      const board = this.addBoard(column, rods, [(0).toFixed(decimals)]).set({ y: 170 })
      const text = (k > 0 && !qa[k].startsWith('-') ? '+' : '') + thousandBitSeparator(qa[k])
      const look = { fontSize: 140, color: $_color.baseLabelColor, align: 'center' } as const
      const item = column.addChild(pool.take('columnTextNode', () => new Text()))
      item.set({ ...look, text, width: board.contentWidth })
      column.x = columnGap * (k + 2) + total + board.spaceLeft
      total += fullWidth(board)
    }
    // The row passes beside the ranking, not under it.
    this.rowWindow.set({ x: rankWidth, width: this.width - rankWidth })
    this.btnLeft.x = rankWidth
    this.contentNode.y = Math.max(180, freeTop(this.exam.taken(), rankWidth, this.width))
    this.putRow(placeRow(total, qa.length, this.rowWindow.width))
  }

  protected override endPresentation(): void {
    this.stopRow()
  }

  protected override clear(): void {
    this.clearBoards()
    for (const column of [...this.contentNode.children]) {
      for (const item of [...column.children]) pool.give('columnTextNode', item.removeSelf())
      pool.give('columnNode', column.removeSelf())
    }
  }

  protected override takeTaps(counts: boolean): void {
    this.allowDrawing(counts && !this.isReplyLocked)
  }

  /** Only a total of 0 may be left empty. */
  protected override isDrawn(): boolean {
    return this.abacuses.every(({ val }, k) => val !== '0' || this.answers[k] === '0')
  }

  protected override drawnAnswer(): FormsDrawBeadAnswer {
    return this.abacuses.map(({ val }) => val).join()
  }

  protected override verdictPlaces(): VerdictPlaces {
    return { ...super.verdictPlaces(), robot: { x: 280, y: 700 } }
  }
}
