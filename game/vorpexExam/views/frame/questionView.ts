import { log } from '#common/log'
import { type Class, mixin } from '#shared/classes'
import { plain } from '#shared/keypad/replyText'
import { isSecondTap } from '#shared/keypad/secondTap'
import { type Button, ease, type Point, type Rect, type Sprite, stage, tweens, type View } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { Game, game } from '../../Game.ts'
import { getLang } from '../../lang.ts'
import type { ExamHost, ExamQuestion, QuestionView, ViewStartOptions } from '../../model/contract.ts'
import { boxOf, freePlace } from '../../model/freePlaces.ts'
import { $_RANK, choosesSpeed, isLookingOn, isTeaching } from '../../state/round.ts'
import type { SpeedKind } from '../../state/speedConfig.ts'
import { SpeedBox } from '../SpeedBox.ts'
import { Feedback } from './Feedback.ts'

/** So far beside a small button a tap still counts. */
const reach = 30

/** Every view's layout has the marks. */
export interface AnswerNodes {
  readonly resultRightNode: Sprite
  readonly resultWrongNode: Sprite
  readonly btnAgainNode?: Button
  readonly nextNode?: Sprite
}

export type ViewLayout<Nodes> = Class<View & AnswerNodes & Nodes>

/** The middle of the verdict's mark, and where the robot stands. */
export interface VerdictPlaces {
  mark: Point
  robot: Point
}

/** Brings the items of a question one after the other, shown or spoken. */
interface Steps {
  readonly current: number
  renderingAutoNext(): void
  renderNextListener?(): void
}

/**
 * What the views of all questions share, on a view's own layout: the lock, the replay, and an answer's way to the
 * exam and back. A view adds how it shows a question; `keypadView` and `boardView` add how it is answered.
 */
export const questionView = mixin((Layout: ViewLayout<unknown>) => {
  abstract class Frame extends Layout implements QuestionView {
    readonly getLang = getLang
    isReplyLocked = false
    canShowAgainTime = 1
    doAgainTime = 0
    canDoAgain = true
    /** "last": the next question follows without a verdict. */
    answerMode = 'default'
    /** Milliseconds that an item is given; -1: it stays. */
    time = 3000
    timeLimit = 1
    /** There when students choose their speed. */
    speedBox: SpeedBox | undefined
    /** The answer has to be the same text, not only the same number. */
    protected isExact = false
    protected hasReplayClick = true
    protected feedback: Feedback
    protected readonly items: Steps | undefined
    /** Where the button to look again belongs. */
    protected againPlace: Point = { x: 0, y: 0 }

    constructor(readonly exam: ExamHost) {
      super()
      this.width = stage.width
      this.feedback = new Feedback(this, exam)
    }

    /** A view's constructor ends with this, once all its fields are there. */
    init(): void {
      this.eventInit()
    }

    eventInit(): void {
      const again = this.btnAgainNode
      if (again) this.againPlace = { x: again.x, y: again.y }
      // Small fingers need more than the drawn button.
      again?.set({ hitRect: { x: -30, y: -25, width: again.width + 60, height: again.height + 50 } })
      again?.on('mousedown', this, this.onBtnAgainClick)
    }

    /** Shows the exam's current question. What the options leave out stays as it was. */
    protected abstract present(options: ViewStartOptions): void
    /** Takes the question off the screen, and what was answered. */
    protected abstract clear(): void
    /** Shows the question once more; a reply given so far stays. */
    restart(): void {}
    /** An answer was given, or the view stops: what still moves or speaks comes to its end. */
    protected endPresentation(): void {}

    get question(): ExamQuestion {
      return this.exam.questions[this.exam.current]
    }

    /** The item that is shown or spoken; -1 before the first. */
    get current(): number {
      return this.items?.current ?? 0
    }

    /** What the ranking takes up, if there is one. */
    get rankWidth(): number {
      return this.exam.rank?.displayWidth ?? 0
    }

    get paddingLeft(): number {
      return Math.max(50, this.rankWidth)
    }

    start(options: ViewStartOptions, index = this.exam.current): void {
      this.exam.current = index
      // The panel of a duel game takes the questions.
      if (this.exam.gameAction) return
      this.answerMode = options.answerMode ?? this.answerMode
      this.canShowAgainTime = options.showAgainTime ?? this.canShowAgainTime
      this.time = options.time ?? this.time
      this.timeLimit = options.timeLimit ?? this.timeLimit
      this.show()
      // Also for a view that the exam has locked after it stopped.
      this.unlockReply()
      this.present(options)
    }

    show(): void {
      if (!this.exam.gameAction) this.set({ zOrder: 0, visible: true })
    }

    hide(): void {
      this.set({ zOrder: -1, visible: false })
      this.stop()
    }

    stop(): void {
      this.feedback.stop()
      this.endPresentation()
      this.clear()
      for (const node of [this.resultRightNode, this.resultWrongNode, this.btnAgainNode, this.nextNode]) {
        if (node) node.visible = false
      }
      this.doAgainTime = 0
      this.canDoAgain = true
      this.unlockReply()
    }

    override destroy(): void {
      if (!this.destroyed) this.stop()
      super.destroy()
    }

    lockReply(): void {
      this.isReplyLocked = true
    }

    unlockReply(): void {
      this.isReplyLocked = false
    }

    /** The exam hands over the text of the reply field when the time to answer is over. */
    confirm(value = '', index?: number): void {
      if (this.isClosed()) return
      if (value) this.submit(plain(value), index)
      else this.askForAnswer()
    }

    renderingAutoNext(): void {
      this.items?.renderingAutoNext()
    }

    /** The gap before an item is over. */
    renderNextListener(): void {
      this.items?.renderNextListener?.()
    }

    /** The question has been shown in full, and may be looked at again. */
    renderingComplete(): void {
      const isAllowed = (!this.isReplyLocked && $_RANK.viewPoint === 'student') || isTeaching()
      const isLeft = this.exam.canDoAgain && this.canDoAgain && this.canShowAgainTime > 0
      if (!this.btnAgainNode) return
      this.btnAgainNode.visible = isAllowed && isLeft
      this.settle(this.btnAgainNode, this.againPlace)
    }

    /** Puts a node where it belongs, or as near to it as it covers nothing. */
    protected settle(node: Sprite, place: Point): void {
      const taken = [...this.exam.taken(), ...this.ownPlaces(node)]
      node.set(freePlace({ ...boxOf(node), ...place }, taken, this))
    }

    /** What the view itself has in the way of a node. */
    protected ownPlaces(node: Sprite): Rect[] {
      return [this.speedBox, this.btnAgainNode].flatMap(other => {
        if (!other?.visible || other.parent !== this || other === node) return []
        const { x, y, width, height } = boxOf(other)
        // Buttons take taps beside them too.
        return { x: x - reach, y: y - reach, width: width + 2 * reach, height: height + 2 * reach }
      })
    }

    onBtnAgainClick(): void {
      if (this.isReplyLocked) {
        log.debug('锁定回答，禁止重做题')
        return
      }
      this.replay()
    }

    protected replay(): void {
      if (this.hasReplayClick) game.clickAudioPlay()
      this.exam.doAgain(this)
      this.btnAgainNode?.set({ visible: false })
      this.restart()
    }

    /** Whether a tap that answers is to be ignored: the view is locked, or its viewer only looks on. */
    protected refusesTaps(): boolean {
      if (this.isReplyLocked) log.debug('锁定回答，禁止作答')
      return this.isReplyLocked || isLookingOn()
    }

    protected isClosed(): boolean {
      if (this.exam.isAnswerDisabled) log.info('答题时间已结束，禁止答题')
      return this.exam.isAnswerDisabled
    }

    protected askForAnswer(): void {
      if (!isSecondTap()) this.alert('请输入答案')
    }

    protected alert(text: string): void {
      GApi.post('alert', getLang(text))
    }

    /** The tick with which an item appears. */
    protected playSwitch(): void {
      Game.audioResume(() => this.exam.sounds.switchAudio.play())
    }

    /** The upright selector at the right edge. */
    protected initSpeedBox(kind: SpeedKind, onChange?: () => void): void {
      if (!choosesSpeed()) return
      this.speedBox = this.addChild(new SpeedBox(kind, onChange, 'var'))
      // Also above the cover of a question that is loading.
      this.speedBox.set({ right: 28, top: 280, zOrder: 201 })
    }

    protected verdictPlaces(): VerdictPlaces {
      const mark = { x: (this.rankWidth + this.width) / 2, y: this.height / 2 }
      return { mark, robot: { x: Math.max(280, this.paddingLeft), y: 700 } }
    }

    /** An answer was taken. */
    protected answered(): void {
      this.endPresentation()
    }

    /** Has an answer judged, shows what comes of it, and then has the exam go on. */
    protected submit(answer: string, index = this.exam.current): void {
      const { exam } = this
      const reply = exam.confirm(answer, this.isExact, index)
      if (!reply) return
      this.answered()
      const isRight = reply.r === 'T'
      const done = () => this.goOn(isRight)
      if (this.answerMode === 'last') {
        this.showNext()
        this.feedback.next(done)
      } else if (exam.isAnswerDisabled) {
        // It has cost the last life, and the notice of that takes the question's place.
        this.visible = false
        this.feedback.tell(isRight, done)
      } else {
        const { mark, robot } = this.verdictPlaces()
        const node = isRight ? this.resultRightNode : this.resultWrongNode
        node.set({ ...mark, visible: true, scaleX: 0.6, scaleY: 0.6 })
        tweens.to(node, { scaleX: 1, scaleY: 1 }, 250, { ease: ease.backOut })
        this.feedback.verdict(isRight, robot, done)
      }
    }

    /** In place of a verdict. */
    protected showNext(): void {
      if (!this.nextNode) return
      this.endPresentation()
      this.clear()
      this.btnAgainNode?.set({ visible: false })
      this.nextNode.visible = true
    }

    /** A teacher shows a question again until its answer is right. */
    protected goOn(isRight: boolean): void {
      if (isRight || !isTeaching()) this.exam.confirmDone()
      else this.exam.again()
    }
  }
  return Frame
})

export type Frame = InstanceType<ReturnType<typeof questionView>>
