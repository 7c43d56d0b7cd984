import { questionStarted } from '#shared/keypad/secondTap'
import { timers } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { getLang } from '../../lang.ts'
import type { QuestionView } from '../../model/contract.ts'
import { $_RANK, isTeaching } from '../../state/round.ts'
import { choosePace } from '../../state/speedConfig.ts'
import { Util } from '../../Util/Util.ts'
import type { Exam } from '../Exam.ts'
import { levelNotice } from '../levels/levelRules.ts'
import { kindToAnnounce, nameForBoard } from './noticeKind.ts'
import { startOptions } from './startOptions.ts'
import type { TemplateEntry } from './Templates.ts'

/** How long the exam says that a question can't be shown. */
const unknownPause = 2000

/** Brings a question on screen: the notice, if one is due, and then its view or the panel of a duel game. */
export class Rendering {
  /** When each question was shown. */
  startTimes: number[] = []
  /** Whoever comes back into a round goes on without a notice. */
  skipCountDown = false
  /** Index of the question that is on screen, or on its way there; -1: none. */
  incoming = -1
  /** Number of the last question asked for; what an earlier one still waits for is out of date. */
  private turn = 0

  rendering(this: Exam, from: number, to: number): void {
    this.cancelRendering()
    this.incoming = to
    this.hideMaskTip()
    hide(this.view)
    const { gameAction, turn } = this
    const outgoing = this.findTemplate(this.templateSettings[from]?.group)
    this.template = this.isPlayable(to) ? this.findTemplate(this.templateSettings[to].group) : undefined
    if (gameAction) {
      // A teacher leaves a question without an answer: it would speak on under the next one's notice.
      gameAction.stop?.()
      gameAction.unlockReply()
      gameAction.qLabelBox.visible = gameAction.qAbacusBox.visible = false
    }
    this.checkNotice(outgoing, this.template, from, to)
      .then(() => !this.destroyed && turn === this.turn && this.present(to))
      .catch(Util.catchError)
  }

  /** Whatever was on its way to the screen doesn't get there. */
  cancelRendering(this: Exam): void {
    this.turn++
    this.incoming = -1
    timers.clear(this, this.confirmDone)
    this.onendTimer()
    this.notice.hide()
    // Whoever was asked for an answer can't give it any more.
    if (!this.isOnlooker) void GApi.post('closeAlert', getLang('请输入答案'))
  }

  /** Done when the incoming question may start; never, if its notice is cut short. */
  async checkNotice(
    this: Exam,
    outgoing: TemplateEntry | undefined,
    incoming: TemplateEntry | undefined,
    from: number,
    to: number,
  ): Promise<void> {
    const { gameSettings } = $_RANK
    const [previous, setting] = [this.templateSettings[from], this.templateSettings[to]]
    const kind = incoming && kindToAnnounce(setting, outgoing && previous, gameSettings.mode === 'level')
    if (kind === 'listenBeadToDigit') choosePace(setting.speed)
    if (!kind || this.gameAction?.canStart === false) return
    this.setTeachBusy(true)
    const level = this.getTemplateIndex(to)
    const [isRest, seconds, name] = levelNotice(gameSettings, level)
    // Whoever comes late into a level plays at once, and into the rest before it waits for what is left of it.
    const isAwaited = this.templateBlockNeedStartAfterNotice && (level > 1 || this.skipCountDown)
    const wait = isAwaited ? this.timeToLevel(level) : undefined
    const isSkipped = wait === undefined ? this.skipCountDown : wait <= 0
    await this.notice.show(kind, isSkipped, isRest, seconds, name, wait)
    this.skipCountDown = false
    if (!this.destroyed) this.notice.hide()
  }

  /** Also of one that nobody saw, or that a duel game has shown. */
  noticeFinished(this: Exam): void {
    this.startTime()
    this.initRobot()
    this.speakAfterNotice()
    if (this.mode === 'aitest') this.answerStatusBox.visible = true
    if (this.course.countdown(this)) this.updateTemplateInfo()
    this.restartTimer()
  }

  /** What the board of a duel game announces. */
  getTemplateNameForNotice(this: Exam, index = this.current): string | undefined {
    return nameForBoard(this.templateSettings[index])
  }

  private present(this: Exam, index: number): void {
    this.setTeachBusy(false)
    const { turn } = this
    if (this.templateBlockNeedStartAfterNotice) this.startTemplateBlockTimer()
    // The tablet has slept through the level, and the exam has gone on to another.
    if (turn !== this.turn) return
    this.updateTemplateInfo()
    if (!this.view) {
      this.passOver()
      return
    }
    this.startTime()
    this.speakAfterNotice()
    this.labelTextAction(index)
    const presenter = this.gameAction ?? this.view
    questionStarted()
    // Before the view looks for room.
    this.restartTimer()
    presenter.start?.(startOptions(this.templateSettings[index], isTeaching(), this.labelText))
    this.placeBadge()
    this.btnNextNodeRight.disabled = this.btnNextNodeWrong.disabled = false
    this.startTimes[index] = timers.now()
    if (this.isFollowing) this.accompany(index)
    if (this.isTeacherView) this.lockKeypad()
  }

  /** A question that this page can't show is neither right nor wrong. Teachers go on by themselves. */
  passOver(this: Exam): void {
    const goesOn = !this.isOnlooker && !isTeaching()
    this.noteDone()
    this.showMaskTip('暂不支持这种题目', goesOn ? '下一题马上开始' : '')
    if (goesOn) timers.once(unknownPause, this, this.confirmDone)
  }

  /** Who only looks on sees the keypad, but can't use it. */
  lockKeypad(this: Exam): void {
    const { keyboardNode, keyboardReplyNode } = this.view ?? {}
    for (const node of [keyboardNode, keyboardReplyNode]) if (node) node.mouseEnabled = false
  }
}

function hide(view: QuestionView | undefined): void {
  // A demonstration goes on while the view is still busy with an answer.
  if (isTeaching()) view?.lockReply()
  view?.hide()
  if (isTeaching()) view?.unlockReply()
}
