import { fullWidth } from '#shared/abacus/placing'
import { type Sprite, timers } from '#stage'
import { game } from '../../Game.ts'
import { Abacus } from '../../views/abacus/Abacus.ts'
import { recycle, takeAbacus } from '../../views/abacus/pooled.ts'
import { PanelTexts } from './PanelTexts.ts'

/** Left free around the beads, on both sides together. */
const margin = 80

function fitInto(box: Sprite, abacus: Abacus): void {
  const width = fullWidth(abacus)
  const scale = Math.min(1, (box.width - margin) / width, (box.height - margin) / abacus.contentHeight)
  abacus.setScale(scale)
  const x = (box.width - width * scale) / 2 + abacus.spaceLeft
  box.addChild(abacus).set({ x, y: (box.height - abacus.contentHeight) / 2 })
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
    recycle(box.children.filter(node => node instanceof Abacus))
    const abacus = takeAbacus(true)
    abacus.init(this.number, false, this.exam.beadColor)
    fitInto(box, abacus)
    if (this.time > 0) this.nextStep(this.time, () => this.hideBeadToDigit())
  }

  hideBeadToDigit(): void {
    this.qAbacusBox.visible = false
    this.showAgainButtonIfNeeded()
  }

  initDrawBead(): void {
    this.abacusClear()
    const board = takeAbacus(true)
    // The decimals of a number that is only heard would give it away.
    const known = this.group === 'digitDrawBead' ? [this.number] : []
    board.drawingBoard(Math.max(3, this.number.length), known, this.exam.beadColor)
    fitInto(this.abacusBox, board.on('click', this, this.onAbacusClick))
    this.abacuses = [board]
  }

  /** Looks at the board when its beads have taken the tap. */
  onAbacusClick(): void {
    timers.later(this, this.offerCheck)
  }

  private offerCheck(): void {
    this.btnConfirmNode.disabled = !this.abacuses[0]?.val
  }

  onBtnConfirmClick(): void {
    const board = this.abacuses.at(0)
    if (!board || this.refuses('confirm')) return
    game.clickAudioPlay()
    this.confirm(board.drawnAnswer)
  }

  abacusClear(): void {
    for (const board of this.abacuses) board.mouseEnabled = true
    recycle(this.abacuses)
  }

  protected allowDrawing(isAllowed: boolean): void {
    for (const board of this.abacuses) board.isDrawEnabled = isAllowed
  }
}
