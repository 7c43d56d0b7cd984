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
  _scoreChange = 0
  _currentDisplayScore = 0

  /** Every later change counts from `_score` too. */
  constructor(
    change = 0,
    readonly _score = $_USER.score,
  ) {
    super()
    this.showScoreImmediately(change)
  }

  get _targetScore(): number {
    return this._score + this._scoreChange
  }

  /** What the digits show; the rest stands beside them. */
  get value(): number {
    return this._currentDisplayScore
  }

  set value(value: number) {
    this._currentDisplayScore = value
    this.updateScoreText(Math.floor(value))
    this.scoreAdd.text = signed(this._targetScore - value)
  }

  /** Shows the base score with the change beside it. */
  showScoreImmediately(change: number): void {
    this.clearPreviousAnimation()
    this._scoreChange = Math.round(change)
    this.initDisplay()
  }

  /** The same, and then counts the change in. */
  updateScore(change: number): void {
    this.showScoreImmediately(change)
    this.startAnimation()
  }

  private clearPreviousAnimation(): void {
    for (const moving of [this, this.scoreAdd]) tweens.stopAll(moving)
    this.scoreAdd.alpha = 1
  }

  private initDisplay(): void {
    const change = this._scoreChange
    this.value = this._score
    this.scoreAdd.set({ visible: change !== 0, color: change < 0 ? '#ff0000' : '#00ff47' })
    this.upImg.visible = change > 0
  }

  private startAnimation(): void {
    tweens.to<MyScore>(this, { value: this._targetScore }, counting, {
      done: () => this.onAnimationComplete(),
    })
  }

  private padZero(score: number): string {
    return String(score).padStart(this.digits.length, '0')
  }

  private updateScoreText(score: number): void {
    const text = this.padZero(score)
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
