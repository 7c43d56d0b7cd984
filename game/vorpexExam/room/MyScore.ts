import { tweens } from '#stage'
import { $_USER } from '../state/round.ts'
import { myScoreUI } from '../ui/LevelUpUI.ts'

const counting = 1500
const fading = 500

/** With its sign; a half rounds up. */
const signed = (change: number): string => `${Math.round(change) >= 0 ? '+' : ''}${Math.round(change)}`

/** A counter that runs from a score to the one after a change. */
export class MyScore extends myScoreUI {
  private readonly digits = [
    ...[this.score7, this.score6, this.score5, this.score4],
    ...[this.score3, this.score2, this.score1],
  ]
  private target = 0
  private shown = 0

  /** Every later change counts from `base` too. */
  constructor(
    change = 0,
    private readonly base = $_USER.score,
  ) {
    super()
    this.showScoreImmediately(change)
  }

  /** What the digits show; the rest stands beside them. */
  get value(): number {
    return this.shown
  }

  set value(value: number) {
    this.shown = value
    this.updateScoreText(Math.floor(value))
    this.scoreAdd.text = signed(this.target - value)
  }

  /** Shows the base score with the change beside it. */
  showScoreImmediately(change: number): void {
    const { scoreAdd, upImg } = this
    const rounded = Math.round(change)
    for (const moving of [this, scoreAdd]) tweens.stopAll(moving)
    this.target = this.base + rounded
    this.value = this.base
    scoreAdd.set({ alpha: 1, visible: rounded !== 0, color: rounded < 0 ? '#ff0000' : '#00ff47' })
    upImg.visible = rounded > 0
  }

  /** The same, and then counts the change in. */
  updateScore(change: number): void {
    this.showScoreImmediately(change)
    tweens.to<MyScore>(this, { value: this.target }, counting, { done: () => this.onAnimationComplete() })
  }

  private updateScoreText(score: number): void {
    const text = String(score).padStart(this.digits.length, '0')
    const isLong = text.length > this.digits.length
    this.score.set({ visible: isLong, text: isLong ? text : '' })
    for (const [i, digit] of this.digits.entries()) digit.set({ visible: !isLong, text: text[i] })
  }

  private onAnimationComplete(): void {
    const { scoreAdd, upImg } = this
    const hide = () => {
      scoreAdd.visible = upImg.visible = false
    }
    tweens.to(scoreAdd, { alpha: 0 }, fading, { done: hide })
  }
}
