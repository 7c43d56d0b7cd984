/*
 * Lays out and moves the formula of the castle view, working on that view's own nodes. place() has
 * to set the positions before showRow() or showColumn() is called; both of these call hide()
 * first, which stops a strip that still moves and hides both forms. A short formula stands still,
 * and a long one moves by the view's speed each tick until it has passed out of sight, then stops.
 */
import { Sprite, stage, timers } from '#stage'
import type { defendCastleUI } from '../../ui/defendCastleUI.ts'
import { columnFormula, rowFormula } from '../formulas.ts'

interface Castle extends InstanceType<typeof defendCastleUI> {
  readonly speed: number
  readonly safeArea: number
}

/** What is longer doesn't fit, and moves through once. */
const stillCharacters = 27
const stillLines = 14

/** The castle's question: a row above the road, or a column at the left edge. Its timers are the view's. */
export class FormulaStrips {
  /** The rule under the column. */
  readonly qline = new Sprite()

  constructor(private readonly view: Castle) {}

  /** The row gets this part of the stage's width. */
  place(x: number, width: number): void {
    const { qImg, qLabelBox, qLabel, vertical, verLabel, safeArea } = this.view
    const lettering = { fontSize: 75, valign: 'middle', bold: false } as const
    qImg.set({ x, y: 130, width })
    qLabelBox.set({ x, y: qImg.y, width, height: qLabel.height })
    qLabel.set({ ...lettering, x: 0, y: -10, padding: '25,25,25,25', align: 'center' })
    vertical.set({ x: safeArea, y: 0, height: stage.height, zOrder: 10 })
    verLabel.set({ ...lettering, align: 'right', zOrder: 10 })
    this.view.addChild(this.qline).set({ x: 45, zOrder: 11 })
    this.hide()
  }

  hide(): void {
    const { view } = this
    timers.clear(view, this.moveRow)
    timers.clear(view, this.moveColumn)
    for (const node of [view.qImg, view.qLabelBox, view.vertical, view.verLabel, this.qline])
      node.visible = false
  }

  showRow(q: string): void {
    const { qImg, qLabelBox, qLabel } = this.view
    const text = rowFormula(q)
    const isStill = text.length <= stillCharacters
    this.hide()
    qImg.visible = qLabelBox.visible = true
    // A long row starts just outside the right edge of its box, and moveRow() draws it to the
    // left.
    qLabel.set({
      text,
      fontSize: 75,
      width: isStill ? qLabelBox.width : 0,
      x: isStill ? 20 : qLabelBox.width,
    })
    if (!isStill) timers.everyTick(this.view, this.moveRow)
    // A narrow stage would cut off both of its ends.
    else while (qLabel.textWidth > qLabelBox.width - 100 && qLabel.fontSize > 20) qLabel.fontSize--
  }

  showColumn(q: string): void {
    const { vertical, verLabel, safeArea } = this.view
    const lines = columnFormula(q)
    const longest = Math.max(...lines.map(({ length }) => length))
    // Longer lines get smaller letters: 5 characters give size 60 and a width of 195, raised to
    // 200; 10 give 50 and 325.
    const fontSize = 70 - 2 * longest
    const width = Math.max(longest * fontSize * 0.65, 200)
    this.hide()
    verLabel.set({
      text: lines.join('\n'),
      fontSize,
      padding: '30,0,0,0',
      wordWrap: false,
      width,
      x: 20 + safeArea,
    })
    vertical.width = width + 100
    const ends = [safeArea, width + safeArea].map(x => ({ x, y: 0 }))
    this.qline.draw.clear().lines(ends, '#ffffff', 5)
    vertical.visible = verLabel.visible = this.qline.visible = true
    const isStill = lines.length <= stillLines
    // A short column is centred by the height that its new text gives it; a long one starts at the
    // bottom edge and moves up.
    this.putColumn(isStill ? (stage.height - verLabel.height) / 2 : stage.height)
    if (!isStill) timers.everyTick(this.view, this.moveColumn)
  }

  /**
   * Moves the rule along with the column, so that it stays right under the last line.
   */
  private putColumn(y: number): void {
    this.view.verLabel.y = y
    this.qline.y = y + this.view.verLabel.height
  }

  /**
   * An arrow function, because the timer is registered under the view while `this` has to stay the
   * strips; clearing the timer also needs this same stored function.
   */
  private readonly moveRow = (): void => {
    const { qLabel, qLabelBox, speed } = this.view
    qLabel.x -= speed
    if (qLabel.x > -qLabel.width) return
    timers.clear(this.view, this.moveRow)
    qLabel.x = qLabelBox.width
  }

  private readonly moveColumn = (): void => {
    const { verLabel, speed } = this.view
    this.putColumn(verLabel.y - speed)
    if (verLabel.y > -verLabel.height) return
    timers.clear(this.view, this.moveColumn)
    this.putColumn(stage.height)
  }
}
