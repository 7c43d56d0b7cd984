import { type Button, type Rect, type Sprite, timers } from '#stage'

interface RowView extends Sprite {
  readonly contentNode: Sprite
  readonly btnLeft: Button
  readonly btnRight: Button
}

/** A release further than this from the press ends a drag, and is no tap. */
const tapReach = 20

/** Moves a row that is wider than its window, by dragging or by two arrows. */
export class RowScroll {
  /** Where the row may stand; 0 wide while it all fits. */
  rect: Rect
  /** Units a frame while an arrow is held. */
  readonly scrollSpeed = 50
  /** An arrow is held. */
  isClick = false
  /** Where the row stood at the last release. */
  moveDis = 0

  constructor(
    private readonly view: RowView,
    /** Whether what follows counts as a tap on the row. */
    private readonly onTap: (counts: boolean) => void,
  ) {
    this.rect = { x: 0, y: view.contentNode.y, width: 0, height: 0 }
    view.on('mousedown', this, this.startDrag).on('mouseup', this, this.mouseOut)
    view.contentNode.on('dragmove', this, this.dragMove)
    view.btnLeft.on('mousedown', this, this.runScroll, [1]).on('mouseout', this, this.stopScroll)
    view.btnRight.on('mousedown', this, this.runScroll, [-1]).on('mouseout', this, this.stopScroll)
  }

  place({ x, lowest }: { x: number; lowest: number }): void {
    const { contentNode, btnLeft, btnRight } = this.view
    this.stop()
    this.moveDis = contentNode.x = x
    this.rect = { ...this.rect, x: lowest, width: x - lowest }
    btnLeft.visible = btnRight.visible = lowest < x
    this.dragMove()
  }

  stop(): void {
    this.stopScroll()
    this.view.contentNode.stopDrag()
  }

  private startDrag(): void {
    if (this.rect.width === 0 || this.isClick) return
    this.moveDis = this.view.contentNode.x
    this.view.contentNode.startDrag(this.rect)
    this.onTap(true)
  }

  /** An arrow rests when the row is at its end. */
  private dragMove(): void {
    const { contentNode, btnLeft, btnRight } = this.view
    btnLeft.disabled = contentNode.x >= this.rect.x + this.rect.width
    btnRight.disabled = contentNode.x <= this.rect.x
    if (btnLeft.disabled || btnRight.disabled) this.stopScroll()
  }

  private mouseOut(): void {
    if (Math.abs(this.view.contentNode.x - this.moveDis) > tapReach) this.onTap(false)
    this.moveDis = this.view.contentNode.x
    this.stop()
  }

  private runScroll(direction: number): void {
    if (this.isClick) return
    this.isClick = true
    timers.everyTick(this, this.step, [direction])
  }

  private step(direction: number): void {
    const { view, rect } = this
    view.contentNode.x = Math.min(
      rect.x + rect.width,
      Math.max(rect.x, view.contentNode.x + direction * this.scrollSpeed),
    )
    this.dragMove()
  }

  private stopScroll(): void {
    this.isClick = false
    timers.clear(this, this.step)
  }
}
