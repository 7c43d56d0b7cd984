import { getLevelColor, getLevelName, titleProgress } from '#common/titles'
import { tweens } from '#stage'
import { getLang } from '../lang.ts'
import { pause } from '../Util/pause.ts'
import { LevelUpUI } from '../ui/LevelUpUI.ts'
import { barSteps } from './levelBar.ts'
import { MyScore } from './MyScore.ts'
import { write } from './slots.ts'

const fading = 500
/** The bar's way to a new title, and its last one. */
const toTitle = 960
const toEnd = 2000

/** Shows a student the points of the last round and the titles that they earn, and goes by itself. */
export class LevelUp extends LevelUpUI {
  constructor(
    private readonly scoreVariation: number,
    private readonly originScore: number,
  ) {
    super()
    this.set({ left: 0, right: 0, centerY: 0, zOrder: 20, alpha: 0 })
    this.bar.width = barSteps(originScore, scoreVariation)[0].from
    this.updateLevelInfo(originScore)
    void this.play()
  }

  private async play(): Promise<void> {
    await this.fade(this, 1)
    const myScore = this.scoreBox.addChild(new MyScore(this.scoreVariation, this.originScore))
    await pause(this, 500)
    myScore.updateScore()
    const counted = pause(this, 2000).then(() => this.showNextLevelInfo())
    await Promise.all([this.startBarAnimation(), counted])
    await pause(this, 1000)
    await this.fade(this, 0)
    this.destroy()
  }

  private async startBarAnimation(): Promise<void> {
    for (const { from, to, score, isLevelUp } of barSteps(this.originScore, this.scoreVariation)) {
      this.bar.width = from
      const duration = isLevelUp ? toTitle : toEnd
      await new Promise<void>(done => tweens.to(this.bar, { width: to }, duration, { done }))
      if (isLevelUp) {
        await pause(this, 200)
        this.bar.width = 0
      }
      this.updateLevelInfo(score)
      await pause(this, 100)
    }
  }

  private updateLevelInfo(score: number): void {
    this.levelName2.bgColor = getLevelColor(score)
    write(this.levelName2, getLang(getLevelName(score)))
  }

  private showNextLevelInfo(): void {
    const { remainingScore } = titleProgress(this.originScore + this.scoreVariation)
    const { scoreTips } = this
    if (remainingScore === 0) scoreTips.color = '#FFD700'
    scoreTips.text = remainingScore
      ? getLang('距下一等级还差：【-x1-】分', { customize: [remainingScore] })
      : getLang('已达到最高等级！')
    void this.fade(scoreTips, 1)
  }

  private fade(node: { alpha: number }, alpha: number): Promise<void> {
    return new Promise(done => tweens.to(node, { alpha }, fading, { done }))
  }
}
