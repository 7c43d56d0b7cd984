import { getLang } from '../../lang.ts'
import { $_USER } from '../../state/round.ts'
import { skillUI } from '../../ui/duel/skill.ts'
import { quicklyAdaptfontSize, showParagraph } from '../../widgets/translation.ts'
import { readySkill, type SkillDef } from './counting.ts'
import { SkillItem } from './SkillItem.ts'

/** The skills of the own student's role: it counts the answers, and tells which skill an answer fires. */
export class SkillBox extends skillUI {
  readonly skillItemWidth = 100
  readonly spaceX = 30
  readonly userId: number
  readonly skillItemArr: SkillItem[]

  constructor(
    readonly skillArr: readonly SkillDef[],
    userId?: number,
  ) {
    super()
    this.userId = userId || $_USER.id || 0
    this.skillItemArr = skillArr.map((skill, index) => this.addButton(skill, index))
  }

  /**
   * Counts an answer. Gives the highest skill that was ready before it, or -1; the caller releases that.
   * One that can't fire now stays ready and lets the next lower one go.
   */
  handleAnswer(isRight: boolean, canFire: (index: number) => boolean = () => true): number {
    const pick = isRight ? readySkill(this.skillItemArr, canFire) : -1
    for (const item of this.skillItemArr) item.replyHandel(isRight ? 'T' : 'F')
    return pick
  }

  showSkillInfo(index: number, { name, note }: SkillDef): void {
    this.introTitle.text = `【${getLang(name)}】`
    quicklyAdaptfontSize(this.introTitle, { autoWarp: false })
    showParagraph(this.introBox, note, 25)
    this.skillInfo.x = this.placeOf(index)
    // The first one's would leave the screen if it stood in the middle.
    this.skillPanel.x = index === 0 ? 0 : -115
    this.skillInfo.visible = true
  }

  hideSkillInfo(): void {
    this.skillInfo.visible = false
  }

  private addButton(skill: SkillDef, index: number): SkillItem {
    const item = this.addChild(new SkillItem(skill.type, skill.img, skill.count, Boolean(skill.ex)))
    item.skillIndex = index
    item.userId = this.userId
    item.x = this.placeOf(index)
    item.restoreSkillCD()
    item.on('mousedown', this, () => this.showSkillInfo(index, skill))
    item.on('mouseup', this, this.hideSkillInfo)
    item.on('mouseout', this, this.hideSkillInfo)
    return item
  }

  private placeOf(index: number): number {
    return (this.skillItemWidth + this.spaceX) * index
  }
}
