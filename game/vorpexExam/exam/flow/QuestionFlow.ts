import { screenSize } from '#common/wire/questions'
import { timers } from '#stage'
import { $_RANK, isTeaching, StudentRankList } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'
import { canShow, questionBefore, screensOf } from '../questions/progress.ts'
import { isRobot } from '../round/practice.ts'
import { patience } from '../round/Standing.ts'

/** Leads from one question to the next. */
export class QuestionFlow {
  /** Index of the question on screen; -1 before the first. */
  current = -1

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
      if (index >= 0 && isStudent) this.tellDone()
      return false
    }
    this.emptySince = undefined
    const previous = this.current
    this.current = index
    this.stopWaiting()
    // A duel game has noted its first question before it shows it.
    const isFirst = this.startTimes.length === 0
    if (isFirst || this.getTemplateIndex(previous) !== this.getTemplateIndex()) this.enterLevel()
    this.preloadSpeech(index + 1)
    this.updateProgressBar()
    this.updateAnswerStatusBox()
    this.rendering(previous, index)
    // The first title comes with its question.
    if (previous >= 0) this.updateTemplateInfo()
    return true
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

  /** On after an answer. In a practice a level's refill may still bring questions when there is none now. */
  nextOfList(this: Exam): void {
    if ($_RANK.mode === 'pro' && !this.isOnlooker) {
      this.followAnswer()
      return
    }
    if (!this.isAnswerDisabled && this.next()) return
    const isRefilled = !this.isAnswerDisabled && this.isCurrentLevelCountdownActive()
    if (isTeaching()) this.finish()
    else if ($_RANK.mode === 'test' && !isRefilled && !StudentRankList.some(isRobot)) this.rankEnds()
    else if (!this.isAnswerDisabled) timers.once(patience, this, this.autoNext)
  }

  /** Index of the first question of each screen that can be answered. */
  playableScreens(this: Exam): number[] {
    return screensOf(this.templateSettings).filter(index => this.isPlayable(index))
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
    timers.clear(this, this.follow)
    timers.clear(this, this.autoNext)
  }
}
