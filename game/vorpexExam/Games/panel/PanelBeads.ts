import { pool, type Sprite, timers } from '#stage'
import { game } from '../../Game.ts'
import { Abacus } from '../../views/abacus/Abacus.ts'
import { PanelTexts } from './PanelTexts.ts'

/** Left free around the beads, on both sides together. */
const margin = 80

function fitInto(box: Sprite, abacus: Abacus): void {
  const width = abacus.spaceLeft + abacus.contentWidth + abacus.spaceRight
  const scale = Math.min(1, (box.width - margin) / width, (box.height - margin) / abacus.contentHeight)
  abacus.setScale(scale)
  const x = (box.width - width * scale) / 2 + abacus.spaceLeft
  box.addChild(abacus).set({ visible: true, x, y: (box.height - abacus.contentHeight) / 2 })
}

function giveBack(abacus: Abacus): void {
  abacus.clear()
  pool.give('abacus', abacus.set({ mouseEnabled: true }).offAll().removeSelf())
}

/** The panel with the questions in beads: a picture to read, a board to set. */
export abstract class PanelBeads extends PanelTexts {
  /** The question's board, if it has one. */
  abacuses: Abacus[] = []

  private get number(): string {
    return this.items[0] ?? '0'
  }

  showBeadToDigit(): void {
    const box = this.qAbacusBox.set({ visible: true })
    for (const old of box.children.filter(node => node instanceof Abacus)) giveBack(old)
    const abacus = pool.take('abacus', () => new Abacus())
    abacus.init(this.number, false, this.exam.beadColor)
    fitInto(box, abacus)
    timers.clearAll(this.showing)
    if (this.time > 0) timers.once(this.time, this.showing, () => this.hideBeadToDigit())
  }

  hideBeadToDigit(): void {
    this.qAbacusBox.visible = false
    this.showAgainButtonIfNeeded()
  }

  initDrawBead(): void {
    this.abacusClear()
    const board = pool.take('abacus', () => new Abacus())
    // The decimals of a number that is only heard would give it away.
    const known = this.group === 'digitDrawBead' ? [this.number] : []
    board.drawingBoard(Math.max(3, this.number.length), known, this.exam.beadColor)
    fitInto(this.abacusBox, board.on('click', this, this.onAbacusClick))
    this.abacuses = [board]
  }

  onAbacusClick(): void {
    this.btnConfirmNode.disabled = !this.abacuses[0]?.val
  }

  onBtnConfirmClick(): void {
    const board = this.abacuses.at(0)
    if (!board || this.refuses('confirm')) return
    game.clickAudioPlay()
    this.confirm(String(board.val))
  }

  abacusClear(): void {
    for (const board of this.abacuses.splice(0)) giveBack(board)
  }

  protected allowDrawing(isAllowed: boolean): void {
    for (const board of this.abacuses) board.isDrawEnabled = isAllowed
  }
}
