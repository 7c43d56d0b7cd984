import { timers } from '#stage'
import { getLang } from '../../lang.ts'
import { $_RANK } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'
import { classEnd, levelByClock, levelTimes, type Situation } from '../round/due.ts'
import { clockText, hasOwnTimes, levelEnd, levelOf, secondsOfLevel, withLevelIndexes } from './levelRules.ts'

const period = 200

/**
 * A round in levels: each may have a time of its own, after which the next one begins. All pages of a class keep to
 * the round's clock, so that whoever comes late, comes back or wakes is where the others are.
 */
export class Levels {
  /** When the level's time is over, and how many seconds it had. */
  templateBlockEndTime = 0
  templateBlockTimeLimitMin = 0
  /** A level has begun whose time starts with its first question. */
  templateBlockNeedStartAfterNotice = false

  /** The level of a question, counted from 1; -1: unknown. */
  getTemplateIndex(this: Exam, index = this.current): number {
    return levelOf(this.templateSettings[index])
  }

  setTemplateIndex(this: Exam): void {
    Object.assign(this.templateSettings, withLevelIndexes(this.templateSettings))
  }

  getLevelEndExclusiveIndex(this: Exam, level: number): number {
    return levelEnd(this.templateSettings, level)
  }

  shouldUseTimeNodeCountdown(): boolean {
    const { mode, levelSettings } = $_RANK.gameSettings
    return mode === 'level' && hasOwnTimes(levelSettings)
  }

  /** The levels' times stand in for the round's clock; a practice whose levels have none keeps it. */
  hasLevelClock(): boolean {
    const { levelSettings } = $_RANK.gameSettings
    const isTimed = levelSettings?.set.some((_, i) => secondsOfLevel(levelSettings, i + 1) > 0) ?? false
    return this.shouldUseTimeNodeCountdown() && (isTimed || $_RANK.mode !== 'test')
  }

  /** Seconds that the current level has. */
  getTemplateBlockTimeLimitMin(this: Exam): number {
    return secondsOfLevel($_RANK.gameSettings.levelSettings, this.getTemplateIndex())
  }

  /** Milliseconds from the start to the end of the class's last level. */
  getLevelTotalTime(this: Exam): number {
    return classEnd(this.situation())
  }

  getLevelByClock(this: Exam): number {
    return levelByClock(this.situation())
  }

  /** Milliseconds until a level begins; nothing where no clock tells, or the class is still in the level before. */
  timeToLevel(this: Exam, level: number): number | undefined {
    const times = this.keepsRoundTime() ? levelTimes(this.situation()) : []
    const [before, own] = [times[level - 2], times[level - 1]]
    const now = this.roundTime()
    return own && now >= (before?.end ?? 0) ? own.start - now : undefined
  }

  /** The time of the level before must not run out during the rest, or it would end the new one. */
  enterLevel(this: Exam): void {
    this.stopTemplateBlockTimer(this.shouldUseTimeNodeCountdown())
    this.templateBlockNeedStartAfterNotice = true
    this.templateBlockEndTime = 0
  }

  startTemplateBlockTimer(this: Exam): void {
    this.templateBlockNeedStartAfterNotice = false
    const seconds = this.shouldUseTimeNodeCountdown() ? this.getTemplateBlockTimeLimitMin() : 0
    if (seconds <= 0) {
      this.stopTemplateBlockTimer(true)
      return
    }
    this.templateBlockTimeLimitMin = seconds
    this.templateBlockEndTime = timers.now() + 1000 * seconds
    this.timeNode.visible = !this.templateSettings[0]?.hideTime
    timers.loop(period, this, this.updateTemplateBlockTimer)
    this.updateTemplateBlockTimer()
  }

  updateTemplateBlockTimer(this: Exam): void {
    if (!this.shouldUseTimeNodeCountdown() || this.getTemplateBlockTimeLimitMin() <= 0) {
      this.stopTemplateBlockTimer(true)
      return
    }
    const now = timers.now()
    if (this.keepsRoundTime()) this.templateBlockEndTime = now + this.classTimeLeft()
    const left = Math.max(0, Math.ceil((this.templateBlockEndTime - now) / 1000))
    this.timeNode.text = `${getLang('倒计时')}${getLang('：')}${clockText(left)}`
    if (left > 0) return
    this.stopTemplateBlockTimer(true)
    // The student whom the teacher taps next may still have time.
    this.templateBlockNeedStartAfterNotice = this.isFollowing
    this.follow()
    // No question came before it to load its speech; the rest does, rather than the level's first seconds.
    this.loadQuestionSpeech(this.current).catch(() => {})
  }

  stopTemplateBlockTimer(this: Exam, isHidden = false): void {
    timers.clear(this, this.updateTemplateBlockTimer)
    this.templateBlockNeedStartAfterNotice = false
    if (isHidden) this.timeNode.visible = false
  }

  /** Goes to the first question of a later level; false when there is none. */
  nextTemplate(this: Exam): boolean {
    const level = this.getTemplateIndex()
    const index = this.templateSettings.findIndex(
      (setting, i) => i > this.current && levelOf(setting) > level,
    )
    if (index < 0) return false
    this.go(index)
    return true
  }

  /** The page's own time for a level, which begins with its first question; nothing where the class's clock tells. */
  ownLevel(this: Exam, now: number): Situation['alone'] {
    if (this.keepsRoundTime()) return undefined
    const { templateBlockEndTime: end } = this
    const left = end ? end - timers.now() : Number.POSITIVE_INFINITY
    return { level: this.getTemplateIndex(), end: now + left }
  }

  /** All pages of a class go by the round's clock; a practice has none, nor has a round whose start nobody has told. */
  private keepsRoundTime(): boolean {
    return $_RANK.mode === 'pro' && $_RANK.starttime > 0
  }

  /** What the class has left of the current level, which takes the student its whole time at most. */
  private classTimeLeft(this: Exam): number {
    const level = this.getTemplateIndex()
    const situation = this.situation()
    // The answer that ends the level early counts once its verdict is told.
    const done = situation.done.filter(({ i }) => this.getTemplateIndex(i) < level)
    const { end = 0 } = levelTimes({ ...situation, done })[level - 1] ?? {}
    return Math.min(1000 * this.templateBlockTimeLimitMin, end - this.roundTime())
  }
}
