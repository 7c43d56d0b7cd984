/*
 * Holds the charge of one skill: an answer or a release changes the count, redraws the cover and
 * saves. The buttons of one user share a single stored array, in which each has the slot of its
 * `skillIndex`. The owner has to set `skillIndex` and `userId` before restoring, because without
 * them nothing is read or saved.
 */
import { log } from '#common/log'
import { persistentData } from '#common/storage'
import { skillItemUI } from '../../ui/duel/skill.ts'
import { type Charge, counted, type SkillType, storedCount, withCount } from './counting.ts'

/** One skill's button: covered, with the number of right answers that it still needs, until it is ready. */
export class SkillItem extends skillItemUI implements Charge {
  readonly maxCount: number
  count: number
  skillIndex = -1
  userId = 0

  constructor(
    readonly type: SkillType = 'normal',
    img = '',
    count = 0,
    readonly ex = false,
  ) {
    super()
    this.count = this.maxCount = count
    if (ex) this.bg.skin = 'img/game/common/bg_skill_ex.png'
    if (img) this.skillbg.skin = img
    this.countDown.color = type === 'combo' ? '#ffe000' : '#ffffff'
    this.showCount(count)
  }

  replyHandel(result: 'T' | 'F'): void {
    this.showCount(counted(this, result === 'T'))
    this.saveSkillCD()
  }

  releaseSkill(): void {
    this.showCount(this.maxCount)
    this.saveSkillCD()
  }

  saveSkillCD(): void {
    if (!this.key) return
    // The array is read afresh before each save, so that the slots of the other skills survive.
    const counts = withCount(this.stored('[SkillItem] 读取技能CD失败:'), this.skillIndex, this)
    if (!persistentData.set(this.key, JSON.stringify(counts))) log.warn('[SkillItem] 保存技能CD失败:', counts)
  }

  restoreSkillCD(): void {
    const stored = this.stored('[SkillItem] 恢复技能CD失败:')
    // A stored count that is absent or doesn't fit leaves the present one.
    this.showCount(storedCount(stored, this.skillIndex, this.maxCount) ?? this.count)
  }

  private get key() {
    return this.userId > 0 && this.skillIndex >= 0 ? (`castle_skill_cd_${this.userId}` as const) : undefined
  }

  private stored(warning: string): unknown {
    try {
      // Broken JSON, such as '[0,', ends in the catch and counts as nothing stored.
      return JSON.parse((this.key && persistentData.get(this.key)) || '[]')
    } catch (error) {
      log.warn(warning, error)
      return []
    }
  }

  private showCount(count: number): void {
    this.count = count
    this.maskLabel.visible = count > 0
    this.countDown.text = count > 0 ? String(count) : ''
  }
}
