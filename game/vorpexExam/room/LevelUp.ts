import { Label, type Sprite, tweens } from '#stage'
import { game } from '../Game.ts'
import { getLang } from '../lang.ts'
import { $_USER } from '../state/round.ts'
import { pause } from '../Util/pause.ts'
import { LevelUpUI } from '../ui/LevelUpUI.ts'
import { qucikAdapterFontSize } from '../widgets/fitting.ts'
import {
  type BarStep,
  barSteps,
  barWidthMax,
  getBarWidth,
  getCurrentLevel,
  getNextLevel,
} from './levelBar.ts'
import { MyScore } from './MyScore.ts'
import { write } from './slots.ts'

const fading = 500
/** The bar's way to a new title, and its last one. */
const toTitle = 960
const toEnd = 2000

/** Leads a node's field to a value; done when it is there. */
const lead = (node: Sprite, ends: { alpha: number } | { width: number }, duration: number): Promise<void> =>
  new Promise(done => tweens.to<Sprite>(node, ends, duration, { done }))

/** Shows a student the points of the last round and the titles that they earn, and goes by itself. */
export class LevelUp extends LevelUpUI {
  readonly barWidthMax = barWidthMax
  /** What the badge shows the title of; it follows the bar. */
  score: number
  myScore: MyScore | undefined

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
    void this.play()
  }

  getTag(score: number): string {
    return getCurrentLevel(score)?.title ?? ''
  }

  /** Whether a score has a higher title than the badge. */
  checkLevelUp(score: number): boolean {
    return score >= (getNextLevel(this.score)?.score ?? Number.POSITIVE_INFINITY)
  }

  /** A flash over the bar, with a click. */
  showLevelUpEffect(): void {
    const { x, y, height } = this.bar
    const flash = this.barBox.addChild(
      new Label().set({ x, y, width: barWidthMax, height, bgColor: '#ffffff' }),
    )
    void lead(flash, { alpha: 0 }, fading).then(() => flash.destroy())
    game.clickAudioPlay()
  }

  showScoreImmediately(): MyScore {
    this.myScore ??= this.scoreBox.addChild(new MyScore(this.scoreVariation, this.originScore))
    return this.myScore
  }

  private async play(): Promise<void> {
    await lead(this, { alpha: 1 }, fading)
    const myScore = this.showScoreImmediately()
    await pause(this, 500)
    myScore.updateScore(this.scoreVariation)
    const counted = pause(this, 2000).then(() => this.showNextLevelInfo())
    await Promise.all([this.startBarAnimation(), counted])
    await pause(this, 1000)
    await lead(this, { alpha: 0 }, fading)
    this.destroy()
  }

  private async startBarAnimation(): Promise<void> {
    for (const step of barSteps(this.originScore, this.scoreVariation)) {
      this.bar.width = step.from
      await (step.isLevelUp ? this.playLevelUpAnimation() : this.playExperienceAnimation(step))
      this.score = step.score
      this.updateLevelInfo()
      await pause(this, 100)
    }
  }

  private playExperienceAnimation({ to }: BarStep): Promise<void> {
    return lead(this.bar, { width: to }, toEnd)
  }

  private async playLevelUpAnimation(): Promise<void> {
    await lead(this.bar, { width: barWidthMax }, toTitle)
    await pause(this, 200)
    this.bar.width = 0
  }

  private updateLevelInfo(): void {
    const level = getCurrentLevel(this.score)
    this.levelName2.visible = level !== undefined
    if (!level) return
    const title = getLang(level.title)
    this.levelName.set({ text: title, color: level.color })
    write(this.levelName2.set({ bgColor: level.color }), title)
  }

  private showNextLevelInfo(): void {
    const total = this.originScore + this.scoreVariation
    const next = getNextLevel(total)
    const { scoreTips } = this
    if (next) scoreTips.text = getLang('距下一等级还差：【-x1-】分', { customize: [next.score - total] })
    else scoreTips.set({ text: getLang('已达到最高等级！'), color: '#FFD700' })
    void lead(scoreTips, { alpha: 1 }, fading)
  }
}
