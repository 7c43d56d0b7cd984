import { screenSize } from '#common/wire/questions'
import { timers } from '#stage'
import { $_RANK, isTeaching, StudentRankList } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'
import { canShow, questionBefore, screensOf } from '../questions/progress.ts'
import { isRobot } from '../round/practice.ts'

/** How long the exam waits before it looks for new questions again. */
const patience = 1000
/** So long without a question a student who is early is told to wait. */
const emptyPatience = 2000

/** Leads from one question to the next. */
export class QuestionFlow {
  /** Index of the question on screen; -1 before the first. */
  current = -1
  /** Since when there has been no question for the student. */
  private emptySince: number | undefined

  /** Shows a question, after a notice if it begins a run of its kind; false when it can't be shown now. */
  go(this: Exam, index: number): boolean | undefined {
    if (this.gameAction?.canStart === false) {
      // The board asks again when its game begins.
      this.current = index
      return undefined
    }
    if (this.isPkEnded || this.isAnswerDisabled || this.isHeldInLevel(index)) return false
    if (!canShow(index, this.templateSettings)) {
      const isStudent = $_RANK.viewPoint === 'student' && !this.isOnlooker && !isTeaching()
      if (index >= 0 && isStudent) this.tellDone(index)
      return false
    }
    this.emptySince = undefined
    const previous = this.current
    this.current = index
    this.stopWaiting()
    // A duel game has noted its first question before it shows it.
    const isFirst = this.startTimes.length === 0
    const level = this.getTemplateIndex(previous)
    if (isFirst || level !== this.getTemplateIndex()) this.enterLevel(level)
    this.preloadSpeech(index + 1)
    this.updateProgressBar()
    this.updateAnswerStatusBox()
    this.rendering(previous, index)
    // The first title comes with its question.
    if (previous >= 0) this.updateTemplateInfo()
    return true
  }

  /** While a round has time left, its room may send more questions any moment. */
  private tellDone(this: Exam, index: number): void {
    this.emptySince ??= timers.now()
    const isOpen = $_RANK.time > 0 && (index === 0 || timers.now() - this.emptySince < emptyPatience)
    if (!isOpen) this.showDone()
  }

  next(this: Exam): boolean | undefined {
    this.triggerSupplementQuestionsForCurrentLevel()
    return this.go(this.current + screenSize(this.templateSettings[this.current]))
  }

  prev(this: Exam): boolean | undefined {
    return this.go(questionBefore(this.current, this.templateSettings))
  }

  again(this: Exam): boolean | undefined {
    return this.go(this.current)
  }

  confirmDone(this: Exam): void {
    this.course.confirmDone(this)
  }

  autoNext(this: Exam): void {
    this.course.autoNext(this)
  }

  /** On after an answer. The room, or a level's refill, may still bring questions when there is none now. */
  nextOfList(this: Exam): void {
    if (!this.isAnswerDisabled && this.next()) return
    const isRefilled = !this.isAnswerDisabled && this.isCurrentLevelCountdownActive()
    if (isTeaching()) this.finish()
    else if ($_RANK.mode === 'test' && !isRefilled && !StudentRankList.some(isRobot)) this.rankEnds()
    else if (!this.isAnswerDisabled) timers.once(patience, this, this.autoNext)
  }

  /** Shows a question as soon as it is there. */
  waitFor(this: Exam, index: number): void {
    if (!this.isAnswerDisabled && this.go(index) === false) timers.once(patience, this, this.waitFor, [index])
  }

  /** Index of the first question of each screen that can be answered. */
  playableScreens(this: Exam): number[] {
    return screensOf(this.templateSettings).filter(index => this.isPlayable(index))
  }

  /** Index of the question that is due after so many answers; those that can't be shown got none. */
  questionAfter(this: Exam, answers: number): number {
    if (answers <= 0) return 0
    const last = this.playableScreens()[answers - 1]
    return last === undefined ? this.questions.length : last + screenSize(this.templateSettings[last])
  }

  hasMoreToAnswer(this: Exam): boolean {
    return this.playableScreens().some(index => index > this.current)
  }

  /** No question is left on the screen, nor on its way there. */
  endFlow(this: Exam): void {
    this.stopWaiting()
    this.cancelRendering()
    this.cancelReplay()
    this.stopTemplateBlockTimer()
    for (const presenter of [this.view, this.gameAction]) {
      presenter?.stop?.()
      presenter?.lockReply()
    }
  }

  private stopWaiting(this: Exam): void {
    timers.clear(this, this.waitFor)
    timers.clear(this, this.autoNext)
  }
}
