import { screenSize } from '#common/wire/questions'
import { timers } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import type { QuestionView } from '../../model/contract.ts'
import { hasReadingTime } from '../../model/countdowns.ts'
import { $_RANK } from '../../state/round.ts'
import { choosePace } from '../../state/speedConfig.ts'
import { Util } from '../../Util/Util.ts'
import { submitMyAnswer } from '../answers/reporting.ts'
import type { Exam } from '../Exam.ts'
import { canShow, questionBefore } from '../questions/progress.ts'
import { checkNotice } from './noticeKind.ts'
import { startOptions } from './startOptions.ts'

/** How long the exam waits before it looks for new questions again. */
const patience = 1000
/** How long it says that a question can't be shown. */
const unknownPause = 2000

/** Who only looks on sees the keypad, but can't use it. */
function lockKeypad({ keyboardNode, keyboardReplyNode }: QuestionView): void {
  if (keyboardNode) keyboardNode.mouseEnabled = false
  if (keyboardReplyNode) keyboardReplyNode.mouseEnabled = false
}

/** Leads from one question to the next. */
export class QuestionFlow {
  /** Number of the last question asked for; what an earlier one still waits for is out of date. */
  private turn = 0

  constructor(private readonly exam: Exam) {}

  /** Shows a question, after a notice if it begins a run of its kind; false when there is no such question. */
  go(index: number): boolean {
    const { exam } = this
    if (!canShow(index, exam.templateSettings)) return false
    const previous = exam.current
    exam.current = index
    timers.clear(exam, this.waitFor)
    exam.timer.stop()
    exam.notice.hide()
    exam.hideMaskTip()
    this.hideView()
    // The first title comes with its question.
    if (previous >= 0) exam.updateTemplateInfo()
    this.rendering(previous, ++this.turn).catch(Util.catchError)
    return true
  }

  next(): boolean {
    return this.go(this.exam.current + this.step)
  }

  prev(): boolean {
    const { current, templateSettings } = this.exam
    return this.go(questionBefore(current, templateSettings))
  }

  /** On after an answer. The room may have no further question yet; a teacher or who practises alone is done then. */
  autoNext(): void {
    const { isAnswerDisabled, roundEnd, current } = this.exam
    const { mode } = $_RANK
    if (mode === 'pro') {
      if (!isAnswerDisabled) this.waitFor(current + this.step, !$_RANK.time)
    } else if (isAnswerDisabled || !this.next()) {
      if (mode === 'test') roundEnd.rankEnds()
      else GApi.post('goFinish')
    }
  }

  /** Shows a question as soon as it is there. In a timed round it is mostly on its way; who waits longer is told so. */
  readonly waitFor = (index: number, isLong: boolean): void => {
    const { exam } = this
    if (exam.isAnswerDisabled || this.go(index)) return
    if (isLong && !exam.isOnlooker) exam.showDone()
    timers.once(patience, exam, this.waitFor, [index, true])
  }

  /** The round is over: no question is left on the screen, nor on its way there. */
  end(): void {
    const { exam } = this
    this.turn++
    timers.clear(exam, this.passOver)
    exam.timer.stop()
    exam.notice.hide()
    exam.view?.lockReply()
    exam.view?.stop?.()
  }

  private get step(): number {
    return screenSize(this.exam.templateSettings[this.exam.current])
  }

  private hideView(): void {
    const { view } = this.exam
    // A demonstration goes on while the view is still busy with an answer.
    if ($_RANK.mode === 'teach') view?.lockReply()
    view?.hide()
    if ($_RANK.mode === 'teach') view?.unlockReply()
  }

  private async rendering(previous: number, turn: number): Promise<void> {
    const { exam } = this
    const { templateSettings, current } = exam
    const setting = templateSettings[current]
    const view = exam.findTemplate(setting.group)
    exam.view = view
    const hasLevels = $_RANK.gameSettings.mode === 'level'
    const kind = view && checkNotice(setting, templateSettings[previous], hasLevels)
    if (kind === 'listenBeadToDigit') choosePace(setting.speed)
    if (kind) await exam.announce(kind)
    if (exam.destroyed || turn !== this.turn) return

    exam.updateTemplateInfo()
    if (!view) {
      exam.showMaskTip('暂不支持这种题目', exam.isTeacherView ? '' : '下一题马上开始')
      if (!exam.isTeacherView) timers.once(unknownPause, exam, this.passOver)
      return
    }
    exam.hud?.startTime()
    view.start(startOptions(setting, $_RANK.mode === 'teach', exam.labelText))
    exam.shownAt = timers.now()
    if (exam.isTeacherView) lockKeypad(view)
    if (hasReadingTime(setting)) exam.timer.start(setting.readTimes ?? 0, setting.writeTimes ?? -1)
  }

  /** The room still hears of a question that this page can't show, so that it knows when the student is done. */
  private readonly passOver = (): void => {
    submitMyAnswer(this.exam, { u: '', r: 'F', m: 0 })
    this.autoNext()
  }
}
