/*
 * Lays out a sum as a row of columns, each with an operand above a board for the total so far.
 * `restart` splits the question's answer into totals, sizes the boards by `totalBoards` and builds
 * the columns; a tap on a board then decides whether the button can be used. The boards in
 * `abacuses` and the totals in `answers` share one order, so position k means the same operand in
 * both. The old row is cleared before a new one is built.
 */
import { thousandBitSeparator } from '#common/numbers'
import { columnGap, fullWidth, placeRow } from '#shared/abacus/placing'
import { scrollingRow } from '#shared/abacus/scrollingRow'
import { pool, Sprite, Text } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { formsDrawBeadUI } from '../../ui/beadLayouts.ts'
import { boardView } from './boardView.ts'
import { areTotalsDrawn, totalBoards } from './rules.ts'

/** Clear of the rods, which reach beyond their board. */
const operandLook = { y: -55, fontSize: 140, color: '#000000', align: 'center' } as const

/** A sum as a row of boards; on each the student sets the total so far. */
export class FormsDrawBead extends scrollingRow(boardView(formsDrawBeadUI)) {
  readonly templateId = 'formsDrawBead'
  /** The total after each operand. */
  answers: string[] = []
  protected override readonly isExact = true

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  init(): void {
    this.eventInit()
  }

  /** The row stays until it is answered, whatever time the setting names. */
  override start(setting: ContestTemplateSetting, index?: number): void {
    this.time = setting.time ?? -1
    super.start(setting, index)
  }

  restart(): void {
    const { qa, a } = this.question
    this.clearRow()
    this.answers = a.split(',')
    const boards = totalBoards(
      qa[0],
      qa.map((_, k) => this.answers[k] ?? ''),
    )
    // `width` sums the boards before this one: the first column starts after two gaps, the second
    // after three gaps plus the first board.
    let width = 0
    for (const [k, { rods, decimals }] of boards.entries()) {
      const operand = qa[k]
      const column = this.contentNode.addChild(pool.take('columnNode', () => new Sprite()))
      const board = this.addBoard(column, rods, [(0).toFixed(decimals)]).set({ y: 170 })
      // The first operand and negative ones get no plus: 5, 3 and -2 are shown as 5, +3 and -2.
      const text = (k > 0 && !operand.startsWith('-') ? '+' : '') + thousandBitSeparator(operand)
      column
        .addChild(pool.take('columnTextNode', () => new Text()))
        .set({ ...operandLook, text, width: board.contentWidth })
      column.x = columnGap * (k + 2) + width + board.spaceLeft
      width += fullWidth(board)
    }
    this.putRow(placeRow(width, qa.length, this.width))
  }

  override onAbacusClick(): void {
    // A board without a value counts as 0, which passes only where the total is '0'.
    const values = this.abacuses.map(({ val = 0 }) => val)
    this.btnConfirmNode.disabled = !areTotalsDrawn(values, this.answers)
  }

  override stop(): void {
    super.stop()
    this.clearRow()
  }

  protected override takeTaps(counts: boolean): void {
    this.allowDrawing(counts && !this.isReplyLocked)
  }

  private clearRow(): void {
    this.stopRow()
    // Boards are recycled while their columns still stand; `destroyChildren` then takes the
    // columns.
    this.abacusClear()
    this.contentNode.destroyChildren()
  }
}
