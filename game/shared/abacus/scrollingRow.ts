import { type Class, mixin } from '#shared/classes'
import { type Button, type Rect, type Sprite, timers } from '#stage'

interface RowView extends Sprite {
  readonly contentNode: Sprite
  readonly btnLeft: Button
  readonly btnRight: Button
}

/** A release further than this from the press ends a drag, and is no tap. */
const tapReach = 20

/** Lets a view move a row that is wider than its window, by dragging or by two arrows. */
export const scrollingRow = mixin((Base: Class<RowView, never[]>) => {
  abstract class ScrollingRow extends Base {
    /** Where the row may stand; 0 wide while it all fits. */
    rect: Rect = { x: 0, y: this.contentNode.y, width: 0, height: 0 }
    /** Units a frame while an arrow is held. */
    readonly scrollSpeed = 50
    /** An arrow is held. */
    isClick = false
    /** Where the row stood at the last release. */
    moveDis = 0

    constructor(...args: never[]) {
      super(...args)
      this.on('mousedown', this, this.startDrag).on('mouseup', this, this.mouseOut)
      this.contentNode.on('dragmove', this, this.dragMove)
      this.btnLeft.on('mousedown', this, this.runScroll, [1]).on('mouseout', this, this.stopScroll)
      this.btnRight.on('mousedown', this, this.runScroll, [-1]).on('mouseout', this, this.stopScroll)
    }

    /** Whether what follows counts as a tap on the row. */
    protected abstract takeTaps(counts: boolean): void

    /** A finger may still be on the row. */
    override destroy(): void {
      this.stopRow()
      super.destroy()
    }

    /** It is the row that follows the finger, not the view. */
    override startDrag(): void {
      if (this.rect.width === 0 || this.isClick) return
      this.moveDis = this.contentNode.x
      this.contentNode.startDrag(this.rect)
      this.takeTaps(true)
    }

    /** An arrow rests when the row is at its end. */
    dragMove(): void {
      const { contentNode, btnLeft, btnRight, rect } = this
      btnLeft.disabled = contentNode.x >= rect.x + rect.width
      btnRight.disabled = contentNode.x <= rect.x
      if (btnLeft.disabled || btnRight.disabled) this.stopScroll()
    }

    mouseOut(): void {
      if (Math.abs(this.contentNode.x - this.moveDis) > tapReach) this.takeTaps(false)
      this.moveDis = this.contentNode.x
      this.stopRow()
    }

    runScroll(direction: number): void {
      if (this.isClick) return
      this.isClick = true
      timers.everyTick(this, this.stepRow, [direction])
    }

    stopScroll(): void {
      this.isClick = false
      timers.clear(this, this.stepRow)
    }

    protected putRow({ x, lowest }: { x: number; lowest: number }): void {
      this.stopRow()
      this.moveDis = this.contentNode.x = x
      this.rect = { ...this.rect, x: lowest, width: x - lowest }
      this.btnLeft.visible = this.btnRight.visible = lowest < x
      this.dragMove()
    }

    protected stopRow(): void {
      this.stopScroll()
      this.contentNode.stopDrag()
    }

    private stepRow(direction: number): void {
      const { contentNode: row, rect } = this
      row.x = Math.min(rect.x + rect.width, Math.max(rect.x, row.x + direction * this.scrollSpeed))
      this.dragMove()
    }
  }
  return ScrollingRow
})
