import { tweens } from '#stage'
import { myScoreUI } from '../ui/LevelUpUI.ts'

const counting = 1500
const fading = 500

/** A counter that runs from a score to the one after the points won. */
export class MyScore extends myScoreUI {
  private readonly digits = [
    ...[this.score7, this.score6, this.score5, this.score4],
    ...[this.score3, this.score2, this.score1],
  ]
  private readonly target: number
  private shown = 0

  constructor(won: number, score: number) {
    super()
    this.target = score + Math.round(won)
    this.scoreAdd.visible = true
    this.value = score
  }

  /** What the digits show; the rest stands beside them. */
  get value(): number {
    return this.shown
  }

  set value(value: number) {
    this.shown = value
    const text = String(Math.floor(value)).padStart(this.digits.length, '0')
    const isLong = text.length > this.digits.length
    this.score.visible = isLong
    this.score.text = isLong ? text : ''
    for (const [i, digit] of this.digits.entries()) {
      digit.visible = !isLong
      digit.text = text[i]
    }
    this.scoreAdd.text = `+${Math.round(this.target - value)}`
  }

  updateScore(): void {
    const { scoreAdd, upImg, target } = this
    const hide = () => {
      scoreAdd.visible = upImg.visible = false
    }
    const fade = () => tweens.to(scoreAdd, { alpha: 0 }, fading, { done: hide })
    tweens.to<MyScore>(this, { value: target }, counting, { done: fade })
  }
}
