import { type LevelTime, timetable } from '#common/levels'
import { screenSize } from '#common/wire/questions'
import type { Answer } from '#common/wire/room'
import { timers } from '#stage'
import { getLang } from '../../lang.ts'
import { wsManager } from '../../socket/wsManager.ts'
import { $_RANK } from '../../state/round.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'
import { lookOfRound } from '../round/gameTypes.ts'
import { clockText, hasOwnTimes, levelEnd, levelOf, secondsOfLevel, withLevelIndexes } from './levelRules.ts'

const period = 200

/** Milliseconds since the class has begun. */
const roundTime = (): number => getDateTimeCurrent() - $_RANK.starttime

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
  /** By level, from 0: when in the round the student left it before its time was over. */
  private readonly leftLevels: number[] = []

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

  /** Milliseconds from the start to the end of the class's last level; 0 where no clock tells. */
  getLevelTotalTime(this: Exam): number {
    const last = Math.max(...this.templateSettings.map(levelOf))
    return this.keepsRoundTime() ? (timetable($_RANK.gameSettings)[last - 1]?.end ?? 0) : 0
  }

  /** The level that the round's clock has come to, a rest being part of the one after it; the first where no clock tells. */
  getLevelByClock(): number {
    const times = this.levelTimes()
    const now = roundTime()
    return times.findIndex(({ end }) => now < end) + 1 || times.length + 1
  }

  /** The levels before it are over; the number of all questions when the last one is. */
  firstOpenQuestion(this: Exam): number {
    const level = this.getLevelByClock()
    if (level === 1) return 0
    const index = this.templateSettings.findIndex(setting => levelOf(setting) >= level)
    return index < 0 ? this.questions.length : index
  }

  /** Milliseconds until a level begins; nothing where no clock tells, or the class is still in the level before. */
  timeToLevel(level: number): number | undefined {
    const times = this.levelTimes()
    const [before, own] = [times[level - 2], times[level - 1]]
    const now = roundTime()
    return own && now >= (before?.end ?? 0) ? own.start - now : undefined
  }

  /** Whoever comes back has left early the levels whose last question is answered. */
  recallLevels(this: Exam, answers: readonly Answer[]): void {
    for (const { i, t } of answers) {
      const level = this.getTemplateIndex(i)
      const next = this.getTemplateIndex(i + screenSize(this.templateSettings[i]))
      if (level > 0 && next > level) this.leftLevels[level - 1] = t - $_RANK.starttime
    }
  }

  /** The time of the level before must not run out during the rest, or it would end the new one. */
  enterLevel(this: Exam, previous: number): void {
    this.stopTemplateBlockTimer(this.shouldUseTimeNodeCountdown())
    this.templateBlockNeedStartAfterNotice = true
    // An onlooker passes from student to student, and keeps to the class.
    const isEarly = previous > 0 && timers.now() < this.templateBlockEndTime
    if (isEarly && !this.isOnlooker) this.leftLevels[previous - 1] = roundTime()
  }

  /** The level's whole time, or what the class has left of it. */
  startTemplateBlockTimer(this: Exam): void {
    this.templateBlockNeedStartAfterNotice = false
    const seconds = this.shouldUseTimeNodeCountdown() ? this.getTemplateBlockTimeLimitMin() : 0
    if (seconds <= 0) {
      this.stopTemplateBlockTimer(true)
      return
    }
    const { end = Number.POSITIVE_INFINITY } = this.levelTimes()[this.getTemplateIndex() - 1] ?? {}
    this.templateBlockTimeLimitMin = seconds
    this.templateBlockEndTime = timers.now() + Math.min(1000 * seconds, end - roundTime())
    this.timeNode.visible = !this.templateSettings[0]?.hideTime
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
    this.stopTemplateBlockTimer(true)
    if (this.isAnswerDisabled || !this.nextTemplate()) this.finishLevels()
  }

  stopTemplateBlockTimer(this: Exam, isHidden = false): void {
    timers.clear(this, this.updateTemplateBlockTimer)
    this.templateBlockNeedStartAfterNotice = false
    if (isHidden) this.timeNode.visible = false
  }

  /** Goes to the first question of a later level, of those that the round's clock has left; false when there is none. */
  nextTemplate(this: Exam): boolean {
    const level = Math.max(this.getTemplateIndex() + 1, this.getLevelByClock())
    const index = this.templateSettings.findIndex(
      (setting, i) => i > this.current && levelOf(setting) >= level,
    )
    if (index < 0) return false
    this.go(index)
    // No question came before it to load its speech; the rest does, rather than the level's first seconds.
    this.loadQuestionSpeech(index).catch(() => {})
    return true
  }

  /** The round ends with the class's last level. Whoever is through before it has no final place yet, and waits. */
  private finishLevels(this: Exam): void {
    const wait = this.getLevelTotalTime() - roundTime()
    if (wait > 0) {
      timers.once(wait, this, this.endWithClass)
      if (this.isOnlooker) return
      this.endFlow()
      this.showDone()
      this.isAnswerDisabled = true
    } else this.endWithClass()
  }

  /** Without a line, or where another device has taken over, the places are not known. */
  private endWithClass(this: Exam): void {
    if (wsManager.isLost) this.endCountdown()
    else this.rankEnds()
  }

  /** In a practice, and in a duel game with its own way into the questions, a level's time begins with its first question. */
  private keepsRoundTime(): boolean {
    const { mode, starttime } = $_RANK
    return mode === 'pro' && starttime > 0 && !lookOfRound().isDuel && this.shouldUseTimeNodeCountdown()
  }

  /** When each level begins and ends for this student; none where no clock tells. */
  private levelTimes(): LevelTime[] {
    return this.keepsRoundTime() ? timetable($_RANK.gameSettings, undefined, this.leftLevels) : []
  }
}
