import { plain } from '#shared/keypad/replyText'
import { type Button, ease, type Point, type Sprite, tweens, type View } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { game } from '../../Game.ts'
import { getLang } from '../../lang.ts'
import type { ExamHost, QuestionView, ViewStartOptions } from '../../model/contract.ts'
import { $_RANK } from '../../state/round.ts'
import { Feedback } from './Feedback.ts'

/** Every view's layout has these. */
interface AnswerNodes {
  readonly btnAgainNode: Button
  readonly resultRightNode: Sprite
  readonly resultWrongNode: Sprite
  readonly nextNode: Sprite
}

type ViewLayout<Nodes> = new () => View & AnswerNodes & Nodes

function frameOn(Layout: ViewLayout<unknown>) {
  abstract class Frame extends Layout implements QuestionView {
    isReplyLocked = false
    canShowAgainTime = 1
    doAgainTime = 0
    canDoAgain = true
    /** "last": the next question follows without a verdict. */
    protected answerMode = 'default'
    /** The answer has to be the same text, not only the same number. */
    protected readonly isExact: boolean = false
    private readonly feedback: Feedback

    constructor(protected readonly exam: ExamHost) {
      super()
      this.feedback = new Feedback(this, exam)
      // Small fingers need more than the drawn button.
      const { width, height } = this.btnAgainNode
      this.btnAgainNode.hitRect = { x: -30, y: -25, width: width + 60, height: height + 50 }
      this.btnAgainNode.on('mousedown', this, this.onBtnAgainClick)
    }

    /** Shows the exam's current question. What the options leave out stays as it was. */
    protected abstract present(options: ViewStartOptions): void
    /** Shows it once more; a reply typed so far stays. */
    protected abstract replay(): void
    /** An answer was given: what still moves or speaks comes to its end. */
    protected abstract endPresentation(): void
    /** Takes the question off the screen, and what was typed. */
    protected abstract clear(): void
    /** The middle of the verdict's mark, and where the robot stands. */
    protected abstract get verdictPlaces(): { mark: Point; robot: Point }

    start(options: ViewStartOptions): void {
      // The panel of a duel game takes the questions.
      if (this.exam.gameAction) return
      this.answerMode = options.answerMode ?? this.answerMode
      this.canShowAgainTime = options.showAgainTime ?? this.canShowAgainTime
      this.zOrder = 0
      this.visible = true
      this.unlockReply()
      this.present(options)
    }

    hide(): void {
      this.zOrder = -1
      this.visible = false
      this.stop()
    }

    stop(): void {
      this.feedback.stop()
      this.clear()
      for (const node of [this.resultRightNode, this.resultWrongNode, this.btnAgainNode, this.nextNode]) {
        node.visible = false
      }
      this.doAgainTime = 0
      this.canDoAgain = true
    }

    lockReply(): void {
      this.isReplyLocked = true
    }

    unlockReply(): void {
      this.isReplyLocked = false
    }

    /** The exam hands over the text of the reply field when the time to answer is over. */
    confirm(value: string): void {
      if (this.exam.isAnswerDisabled) return
      if (value) this.submit(plain(value))
      else GApi.post('alert', getLang('请输入答案'))
    }

    /** An answer was taken. */
    protected answered(): void {
      this.endPresentation()
    }

    /** Has an answer judged, shows what comes of it, and then has the exam go on. */
    protected submit(answer: string): void {
      const { exam } = this
      const reply = exam.confirm(answer, this.isExact)
      if (!reply) return
      this.btnAgainNode.visible = false
      this.answered()
      const isRight = reply.r === 'T'
      const done = () => (isRight || $_RANK.mode !== 'teach' ? exam.confirmDone() : exam.again())
      if (this.answerMode === 'last') {
        this.clear()
        this.nextNode.visible = true
        this.feedback.next(done)
      } else {
        const { mark, robot } = this.verdictPlaces
        const node = isRight ? this.resultRightNode : this.resultWrongNode
        node.set({ ...mark, visible: true, scaleX: 0.6, scaleY: 0.6 })
        tweens.to(node, { scaleX: 1, scaleY: 1 }, 250, { ease: ease.backOut })
        this.feedback.verdict(isRight, robot, done)
      }
    }

    /** The question has been shown in full, and may be looked at again. */
    protected renderingComplete(): void {
      const isAllowed = (!this.isReplyLocked && $_RANK.viewPoint === 'student') || $_RANK.mode === 'teach'
      this.btnAgainNode.visible = isAllowed && this.canDoAgain && this.canShowAgainTime > 0
    }

    private onBtnAgainClick(): void {
      if (this.isReplyLocked) return
      game.clickAudioPlay()
      this.exam.doAgain(this)
      this.btnAgainNode.visible = false
      this.replay()
    }
  }
  return Frame
}

type Frame = InstanceType<ReturnType<typeof frameOn>>

/**
 * What the views of all questions share, on a view's own layout: the lock, the replay, and an answer's way to the
 * exam and back. A view adds how it shows a question and how it is answered; `Reply` and `eventInit` are for keypads.
 */
export function questionView<Nodes>(Layout: ViewLayout<Nodes>): abstract new (exam: ExamHost) => Frame & Nodes
export function questionView(Layout: ViewLayout<unknown>): abstract new (exam: ExamHost) => Frame {
  return frameOn(Layout)
}
