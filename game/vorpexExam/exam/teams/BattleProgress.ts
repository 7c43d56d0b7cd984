import { ease, Sprite, stage, timers, tweens } from '#stage'
import { getLang } from '../../lang.ts'
import { $_RANK, $_USER } from '../../state/round.ts'
import { groupColorOf, groupNameOf } from '../../state/teams.ts'
import { $_color } from '../../state/theme.ts'
import { battleProgressUI } from '../../ui/teamBars.ts'
import { glow, streamLight } from './lightStream.ts'

const glowDelay = 200
const lightTime = 600
/** From the middle of the swords to the end of a total of five digits beside them. */
const reach = 130

/** The bar of two teams: its split moves with their points. The own team stands on the right. */
export class BattleProgress extends battleProgressUI {
  readonly colorReverse = $_USER.group === 1
  readonly _lightEffect = this.addChild(new Sprite().set({ visible: false }))
  private isAnimating = false

  constructor() {
    super()
    const { width } = stage
    this.width = this.group2.width = width
    this.group1.width = this.battleBox.x = width / 2
    this.showOwnTeam()
    if (this.colorReverse) {
      this.group1.bgColor = groupColorOf(2)
      this.group2.bgColor = groupColorOf(1)
      this.battleImg.scaleX = -1
    }
    this.setScore(0, 0)
  }

  /** Moves the split to team 1's share of the bar. */
  setRadio(share: number, time = 500): void {
    this.stopMove()
    const x = this.width * Math.max(0, Math.min(1, this.colorReverse ? 1 - share : share))
    const done = () => {
      this.isAnimating = false
    }
    this.isAnimating = true
    tweens.to(this.group1, { width: x }, time, { ease: ease.cubicOut })
    // However large the lead, both totals stay in sight.
    const middle = Math.max(reach, Math.min(this.width - reach, x))
    tweens.to(this.battleBox, { x: middle }, time, { ease: ease.cubicOut, done })
  }

  setScore(first: number, second: number): void {
    this.scoreLabel1.text = String(this.colorReverse ? second : first)
    this.scoreLabel2.text = String(this.colorReverse ? first : second)
  }

  /** From a point in the bar's own units to the swords. */
  createLightStream(x: number, y: number): void {
    const { battleBox, battleImg, _lightEffect } = this
    this.clearLight()
    _lightEffect.visible = true
    streamLight(_lightEffect, { x, y }, { x: battleBox.x, y: battleBox.y })
    timers.once(glowDelay, this, () => glow(battleBox, { x: battleImg.x, y: battleImg.y }))
    timers.once(lightTime, this, this.clearLight)
  }

  createLightFromKeyboard(x: number, y: number): void {
    this.createLightStream(x, y)
  }

  testLightStream(): void {
    this.createLightStream(100, this.height / 2)
  }

  stopAllAnimations(): void {
    this.stopMove()
    this.clearLight()
  }

  getAnimationState(): { isAnimating: boolean; isLightAnimating: boolean } {
    return { isAnimating: this.isAnimating, isLightAnimating: this._lightEffect.visible }
  }

  /** The bar is whole when it is built, has one height and lists nobody. */
  init(): void {}
  setHeight(): void {}
  reDrawList(): void {}

  private showOwnTeam(): void {
    const { tips, groupName } = this
    const { group } = $_USER
    tips.visible = Boolean(group) && $_RANK.viewPoint !== 'teacher'
    if (!tips.visible) return
    // The swords may come to stand behind it.
    const outline = { stroke: 4, strokeColor: $_color.bgColor }
    tips.set({ ...outline, text: getLang(tips.text), color: $_color.baseLabelColor })
    const name = $_USER.groupName || groupNameOf(group, getLang)
    groupName.set({ ...outline, text: name, color: groupColorOf(group) })
    groupName.x = Math.max(groupName.x, tips.textWidth)
    tips.width = groupName.x + groupName.textWidth
  }

  private stopMove(): void {
    tweens.stopAll(this.group1)
    tweens.stopAll(this.battleBox)
    this.isAnimating = false
  }

  private clearLight(): void {
    this._lightEffect.visible = false
    this._lightEffect.destroyChildren()
  }
}
