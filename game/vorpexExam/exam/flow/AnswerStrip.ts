/*
 * Draws the exam's progress as a strip of equal cells and fades it out on request. Each update
 * redraws both layers from the exam's current state: a plain background, then coloured cells and
 * dividing lines over it. The methods run on the exam itself, whose width, replies and position
 * they read.
 */
import { Sprite, timers, tweens } from '#stage'
import { isTeaching } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'
import { cellColors, stripColors } from './stripColors.ts'

const height = 20
const lineColor = '#CCCCCC'

/** A cell for each question, in the colour of its answer. The exam keeps it up to date; no screen has a place for it. */
export class AnswerStrip {
  readonly progressBg = new Sprite()
  readonly progressBar = new Sprite()

  updateProgressBar(this: Exam): void {
    const { width, replies, templateSettings, current, progressBg, progressBar } = this
    const { cells: count = this.questions.length - this.extraQueNum, passed } =
      this.course.strip?.(this) ?? {}
    // In a doubleCal group one more cell counts as behind: at index 4 that makes 5.
    const pair = templateSettings[current]?.group === 'doubleCal' ? 1 : 0
    const behind = isTeaching() ? replies.length : current + pair
    const cell = width / count
    progressBg.draw.clear().rect(0, 0, width, height, stripColors.open)
    progressBar.draw.clear()
    const colors = cellColors(
      count,
      passed ?? behind,
      replies,
      passed !== undefined || templateSettings[0]?.answerMode === 'last',
    )
    for (const [i, color] of colors.entries()) {
      // Open cells need no drawing, as the background already has their colour.
      if (color !== stripColors.open) progressBar.draw.rect(i * cell, 0, cell, height, color)
      const line = i === replies.length - 1 ? 2 : 4
      // Lines end at the cell's right edge: with cells 100 wide, the first usually covers 96 to
      // 100. The last cell has none.
      if (i < count - 1) progressBar.draw.rect((i + 1) * cell - line, 0, line, height, lineColor)
    }
  }

  /** Fades the strip out, and then calls back. */
  hideProgress(this: Exam, duration = 500, done?: (exam: Exam) => void): void {
    const nodes = [this.progressBg, this.progressBar]
    for (const node of nodes) tweens.to(node, { alpha: 0 }, duration)
    timers.once(duration, this, () => {
      for (const node of nodes) node.visible = false
      done?.(this)
    })
  }
}
