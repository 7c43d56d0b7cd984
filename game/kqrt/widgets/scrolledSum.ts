import { log } from '#common/log'
import { type Class, mixin } from '#shared/classes'
import { type Rect, Sprite, Text, tweens } from '#stage'
import type { ContestQuestion, ContestTemplateSetting } from '../model/records.ts'
import {
  breakRow,
  isProduct,
  moveTime,
  productScale,
  type SumArea,
  type SumPace,
  spaced,
  stillScale,
  sumText,
} from '../model/sum.ts'

export interface SumLook {
  color?: string
  lineColor?: string
  /** Under a column that stands still. */
  stillLineColor?: string
  /** A tall column gets more time also where the setting names a speed. */
  slowsColumns?: boolean
}

/** Breaks a spaced row into lines, which stand in the middle of a box that their holder becomes. */
export function standInLines(node: Text, holder: Sprite, { lines, height: viewHeight }: SumArea): void {
  const { x, width: boxWidth, top: y = 120 } = lines
  const box = { x, y, width: boxWidth, height: viewHeight - y - 110 }
  const rows = breakRow(node.text, text => node.set({ text }).textWidth <= box.width)
  node.set({ text: rows.join('\n'), align: 'left', valign: 'middle', width: box.width })
  const { textWidth, textHeight } = node
  const width = Math.max(textWidth, box.width)
  const scale = Math.min(box.width / width, textHeight > box.height ? (box.height - 50) / textHeight : 1)
  node.set({
    x: (box.width - width * scale) / 2,
    y: (box.height - textHeight * scale) / 2,
    scaleX: scale,
    scaleY: scale,
  })
  holder.set(box)
}

/**
 * Lets a view show a question as a column that rises, a row that passes, or either standing still.
 * The view's constructor calls `questionRenderingInit`.
 */
export const scrolledSum = mixin((Base: Class<Sprite & { time?: number }, never[]>, look: SumLook = {}) => {
  const { color = '#FFFFFF', lineColor = color, stillLineColor = lineColor, slowsColumns = false } = look

  abstract class Scrolled extends Base {
    speed: SumPace['speed'] = 0
    override time = 3000
    isHorizontal = false
    /** Holds the text and its line; this is what moves. */
    readonly sprite = new Sprite()
    readonly questionRenderingText = new Text()
    /** The holder as it was before the first sum. */
    boundsInfo: Rect | undefined
    /** Of the sum, unscaled. */
    bounds: Rect = { x: 0, y: 0, width: 0, height: 0 }
    questionRenderingTween: ReturnType<typeof tweens.to> | undefined

    /** In the units of the holder's parent. */
    abstract sumArea(): SumArea
    /** While this is a product, a moving sum is sized as one. */
    abstract sizingQuestion(): ContestQuestion

    questionRenderingInit(text = this.questionRenderingText): void {
      text.set({ font: 'SimHei', fontSize: 100, leading: 20, align: 'right', color })
      this.addChild(this.sprite).addChild(text)
    }

    showSum(question: ContestQuestion, setting: ContestTemplateSetting): void {
      this.clearSum()
      this.time = setting.time ?? this.time
      this.speed = setting.speed
      this.isHorizontal = setting.isHorizontal ?? this.isHorizontal
      const { sprite, questionRenderingText: node } = this
      const { text, isColumn, isExpression } = sumText(question, this.isHorizontal)
      this.boundsInfo ??= { x: sprite.x, y: sprite.y, width: sprite.width, height: sprite.height }
      sprite.set(this.boundsInfo)
      if (isExpression) node.fontSize = 110
      node.set({ x: 0, y: 0, align: 'right', valign: 'top', text })
      this.bounds = { x: 0, y: 0, width: node.textWidth, height: node.textHeight }
      node.width = this.bounds.width
      this.startScroll(isColumn)
    }

    /** A move under way ends at once. */
    clearSum(): void {
      this.questionRenderingTween?.complete()
      this.questionRenderingText.set({ text: '', width: 0, scaleX: 1, scaleY: 1 })
      this.sprite.set({ scaleX: 1, scaleY: 1 }).draw.clear()
    }

    startScroll(drawUnderline = false): void {
      const area = this.sumArea()
      const { width, height } = this.bounds
      const ms = moveTime(this.sumPace(), area, this.bounds, slowsColumns)
      this.questionRenderingTween?.stop()
      if (ms !== -1) this.move(area, ms, drawUnderline)
      else if (this.isHorizontal && width > (area.lines.from ?? area.lines.width)) {
        this.addSpace()
        standInLines(this.questionRenderingText, this.sprite, area)
      } else {
        const scale = stillScale(area, this.bounds)
        this.drawSum(scale, drawUnderline, stillLineColor)
        this.sprite.set({ x: area.still.middle - (width * scale) / 2, y: (area.height - height * scale) / 2 })
      }
    }

    sumPace(): SumPace {
      return this
    }

    addSpace(): void {
      this.questionRenderingText.text = spaced(this.questionRenderingText.text)
    }

    questionRenderingComplete(): void {
      log.debug('[scrolledSum] the move is over')
    }

    private move(area: SumArea, ms: number, drawUnderline: boolean): void {
      const { sprite, isHorizontal } = this
      const { width, height } = this.bounds
      const isSized = isProduct(this.sizingQuestion())
      const scale = isSized ? productScale(area, this.bounds) : 1
      this.drawSum(scale, drawUnderline)
      if (isHorizontal) sprite.set({ x: area.row.x, y: area.row.middle - height / 2 })
      else sprite.set({ x: area.columnMiddle - width / 2, y: area.height })
      if (isSized) sprite.x = (area.width - area.paddingRight - width * scale) / 2
      this.questionRenderingTween = tweens.to(sprite, isHorizontal ? { x: -width } : { y: -height }, ms, {
        done: () => this.questionRenderingComplete(),
      })
    }

    private drawSum(scale: number, drawUnderline: boolean, ink = lineColor): void {
      this.questionRenderingText.set({ scaleX: scale, scaleY: scale })
      const draw = this.sprite.draw.clear()
      const y = this.bounds.height * scale
      const ends = [-100, this.bounds.width * scale + 50].map(x => ({ x, y }))
      if (drawUnderline) draw.lines(ends, ink, 3)
    }
  }
  return Scrolled
})
