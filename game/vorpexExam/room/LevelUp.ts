import { Label, timers, tweens } from '#stage'
import { game } from '../Game.ts'
import { getLang } from '../lang.ts'
import { $_USER } from '../state/round.ts'
import { LevelUpUI } from '../ui/LevelUpUI.ts'
import { qucikAdapterFontSize } from '../widgets/fitting.ts'
import { type BarStep, barStep, barWidthMax, getBarWidth, getCurrentLevel, getNextLevel } from './levelBar.ts'
import { MyScore } from './MyScore.ts'
import { write } from './slots.ts'

/** Milliseconds for which all stands still: before the counting, at a full bar, between two steps, at the end. */
const rest = { first: 500, full: 200, step: 100, last: 1000 }
/** The bar's way to a new title. */
const toTitle = 960

/** Shows a student the points of the last round and the titles that they earn, and goes by itself. */
export class LevelUp extends LevelUpUI {
  readonly barWidthMax = barWidthMax
  /** What the badge shows the title of; it follows the bar. */
  score: number
  myScore: MyScore | undefined

  readonly _fadeInDuration = 500
  readonly _fadeOutDuration = 500
  /** Of the bar's way within a title; the counter is done by then too. */
  readonly _totalAnimationDuration = 2000
  /** Where the bar is and where it goes, once the counter is there. */
  _currentScore = 0
  _targetScore = 0
  /** The bar is on its way. */
  _isAnimating = false
  _myScoreAnimationComplete = false
  _barAnimationComplete = false

  readonly getCurrentLevel = getCurrentLevel
  readonly getNextLevel = getNextLevel
  readonly getBarWidth = getBarWidth
  readonly qucikAdapterFontSize = qucikAdapterFontSize

  constructor(
    readonly scoreVariation = 0,
    readonly originScore = $_USER.score,
  ) {
    super()
    this.set({ left: 0, right: 0, centerY: 0, zOrder: 20, alpha: 0 })
    this.score = originScore
    this.bar.width = getBarWidth(originScore)
    this.updateLevelInfo()
    this.startFadeInAnimation()
  }

  get _remainingScore(): number {
    return this._targetScore - this._currentScore
  }

  get _currentLevel() {
    return getCurrentLevel(this.score)
  }

  get _nextLevel() {
    return getNextLevel(this.score)
  }

  get _allAnimationsComplete(): boolean {
    return this._myScoreAnimationComplete && this._barAnimationComplete
  }

  getTag(score: number): string {
    return getCurrentLevel(score)?.title ?? ''
  }

  /** Whether a score has a higher title than the badge. */
  checkLevelUp(score: number): boolean {
    return score >= (this._nextLevel?.score ?? Number.POSITIVE_INFINITY)
  }

  /** A flash over the bar, with a click. */
  showLevelUpEffect(): void {
    const { x, y, height } = this.bar
    const flash = this.barBox.addChild(
      new Label().set({ x, y, width: barWidthMax, height, bgColor: '#ffffff' }),
    )
    tweens.to(flash, { alpha: 0 }, this._fadeOutDuration, { done: () => flash.destroy() })
    game.clickAudioPlay()
  }

  showScoreImmediately(): void {
    this.myScore ??= this.scoreBox.addChild(new MyScore(this.scoreVariation, this.originScore))
  }

  private startFadeInAnimation(): void {
    tweens.to<LevelUp>(this, { alpha: 1 }, this._fadeInDuration, { done: () => this.startMainAnimation() })
  }

  private startMainAnimation(): void {
    this._currentScore = this.originScore
    this._targetScore = this.originScore + this.scoreVariation
    this.showScoreImmediately()
    timers.once(rest.first, this, this.startAnimations)
  }

  private startAnimations(): void {
    this.startMyScoreAnimation()
    this.startBarAnimation()
  }

  private startMyScoreAnimation(): void {
    this.myScore?.updateScore(this.scoreVariation)
    timers.once(this._totalAnimationDuration, this, () => {
      this._myScoreAnimationComplete = true
      this.showNextLevelInfo()
      this.checkAllAnimationsComplete()
    })
  }

  private startBarAnimation(): void {
    this.startLevelUpCycle()
  }

  /** One step of the bar while points are left; a loss doesn't move it. */
  private startLevelUpCycle(): void {
    this._isAnimating = this._remainingScore > 0
    if (!this._isAnimating) {
      this._barAnimationComplete = true
      this.checkAllAnimationsComplete()
      return
    }
    const step = barStep(this._currentScore, this._targetScore)
    if (step.isLevelUp) this.playLevelUpAnimation(step)
    else this.completeRemainingScore()
  }

  /** No new title lies on the rest of the way. */
  private completeRemainingScore(): void {
    this.playExperienceAnimation(barStep(this._currentScore, this._targetScore))
  }

  private playExperienceAnimation({ from, to, score }: BarStep): void {
    const done = () => this.updateScoreAndContinue(score)
    tweens.to(this.bar.set({ width: from }), { width: to }, this._totalAnimationDuration, { done })
  }

  private playLevelUpAnimation({ from, score }: BarStep): void {
    const done = () => timers.once(rest.full, this, this.resetAndContinueAnimation, [score])
    tweens.to(this.bar.set({ width: from }), { width: barWidthMax }, toTitle, { done })
  }

  private resetAndContinueAnimation(score: number): void {
    this.bar.width = 0
    this.updateScoreAndContinue(score)
  }

  private updateScoreAndContinue(score: number): void {
    this._isAnimating = false
    this.score = this._currentScore = score
    this.updateLevelInfo()
    timers.once(rest.step, this, this.startLevelUpCycle)
  }

  private updateLevelInfo(): void {
    const level = this._currentLevel
    this.levelName2.visible = level !== undefined
    if (!level) return
    const title = getLang(level.title)
    this.levelName.set({ text: title, color: level.color })
    write(this.levelName2.set({ bgColor: level.color }), title)
  }

  private showNextLevelInfo(): void {
    const { scoreTips, _targetScore: total } = this
    const next = getNextLevel(total)
    if (next) scoreTips.text = getLang('距下一等级还差：【-x1-】分', { customize: [next.score - total] })
    else scoreTips.set({ text: getLang('已达到最高等级！'), color: '#FFD700' })
    tweens.to(scoreTips, { alpha: 1 }, this._fadeInDuration)
  }

  private checkAllAnimationsComplete(): void {
    if (this._allAnimationsComplete) timers.once(rest.last, this, this.startFadeOutAnimation)
  }

  private startFadeOutAnimation(): void {
    tweens.to<LevelUp>(this, { alpha: 0 }, this._fadeOutDuration, { done: () => this.destroy() })
  }
}
