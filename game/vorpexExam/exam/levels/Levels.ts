import { screenSize } from '#common/wire/questions'
import { timers } from '#stage'
import { getLang } from '../../lang.ts'
import { $_RANK } from '../../state/round.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'
import {
  clockText,
  hasOwnTimes,
  levelAfter,
  levelEnd,
  levelOf,
  secondsOfLevel,
  totalSeconds,
  withLevelIndexes,
} from './levelRules.ts'

const period = 200

/** A round in levels: each may have a time of its own, after which the next one begins. */
export class Levels {
  /** When the level's time is over, and how many seconds it had. */
  templateBlockEndTime = 0
  templateBlockTimeLimitMin = 0
  /** A level has begun whose time starts with its first question. */
  templateBlockNeedStartAfterNotice = false
  /** The last level whose time has run out on this page. */
  private timedOutLevel = 0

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

  /** The question after so many answers. Where levels end by time some stay unanswered, and only the last tells. */
  questionDue(this: Exam, answers: number, lastAnswered?: number): number {
    const counted = this.questionAfter(answers)
    if (!answers || lastAnswered === undefined || !this.shouldUseTimeNodeCountdown()) return counted
    return Math.max(counted, lastAnswered + screenSize(this.templateSettings[lastAnswered]))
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

  getLevelTotalTime(): number {
    const { levelSettings } = $_RANK.gameSettings
    return levelSettings ? totalSeconds(levelSettings) : 0
  }

  /** The level that the round's clock has come to. */
  getLevelByClock(): number {
    const { levelSettings } = $_RANK.gameSettings
    return levelSettings ? levelAfter(levelSettings, (getDateTimeCurrent() - $_RANK.starttime) / 1000) : -1
  }

  /** The levels before it are over for everybody: on this page, and by the round's clock too. */
  firstOpenQuestion(this: Exam): number {
    if (!this.timedOutLevel) return 0
    const level = Math.min(this.timedOutLevel + 1, this.getLevelByClock())
    const index = this.templateSettings.findIndex(setting => levelOf(setting) >= level)
    return Math.max(0, index)
  }

  /** The time of the level before must not run out during the rest, or it would end the new one. */
  enterLevel(this: Exam): void {
    this.stopTemplateBlockTimer(this.shouldUseTimeNodeCountdown())
    this.templateBlockNeedStartAfterNotice = true
  }

  startTemplateBlockTimer(this: Exam): void {
    const seconds = this.shouldUseTimeNodeCountdown() ? this.getTemplateBlockTimeLimitMin() : 0
    if (seconds <= 0) {
      this.stopTemplateBlockTimer(true)
      return
    }
    this.templateBlockTimeLimitMin = seconds
    this.templateBlockEndTime = timers.now() + 1000 * seconds
    this.timeNode.visible = true
    timers.loop(period, this, this.updateTemplateBlockTimer)
    this.updateTemplateBlockTimer()
  }

  updateTemplateBlockTimer(this: Exam): void {
    if (!this.shouldUseTimeNodeCountdown() || this.getTemplateBlockTimeLimitMin() <= 0) {
      this.stopTemplateBlockTimer(true)
      return
    }
    const left = Math.max(0, Math.ceil((this.templateBlockEndTime - timers.now()) / 1000))
    this.timeNode.text = `${getLang('倒计时')}${getLang('：')}${clockText(left)}`
    if (left > 0) return
    this.timedOutLevel = Math.max(this.timedOutLevel, this.getTemplateIndex())
    this.stopTemplateBlockTimer(true)
    if (!this.nextTemplate()) this.rankEnds()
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
    // No question came before it to load its speech; the rest does, rather than the level's first seconds.
    this.loadQuestionSpeech(index).catch(() => {})
    return true
  }
}
