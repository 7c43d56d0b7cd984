import { timers } from '#stage'
import { getLang } from '../../lang.ts'
import { phaseOf } from '../../model/countdowns.ts'
import { timeout } from '../answers/judging.ts'
import type { Exam } from '../Exam.ts'

const period = 100

/** Shows beside the title how long a question can be read and then answered, and acts when either time is over. */
export class QuestionTimer {
  /** Milliseconds left, while the countdown runs. */
  countTimer: { read: number; answer: number } | undefined

  onstartTimer(this: Exam, read: number, answer: number): void {
    // Whatever the service sends: what is no number is no countdown.
    if (!Number(read) || !Number(answer)) return
    this.countTimer = { read: Number(read), answer: Number(answer) }
    this.placeCountdown()
    this.timeNode2.visible = this.mode !== 'preview'
    this.showCountdown('读题时间还剩【-x1-】秒', read)
    timers.loop(period, this, this.countDown, [this.countTimer])
  }

  onendTimer(this: Exam): void {
    timers.clear(this, this.countDown)
    this.countTimer = undefined
    this.timeNode2.visible = false
  }

  /** From the start, if the current question has a countdown. */
  restartTimer(this: Exam): void {
    const times = this.course.countdown(this)
    if (!times) return
    this.onendTimer()
    this.onstartTimer(...times)
  }

  /** Right behind the title; a duel game has none, but a bar for the question, under which there is room. */
  placeCountdown(this: Exam): void {
    const { modeNameNode, timeNode2, gameAction } = this
    if (gameAction) {
      const { y, height } = gameAction.qLabelBox
      timeNode2.set({ centerX: 0, top: y + height + 10 })
      return
    }
    timeNode2.left = modeNameNode.x + modeNameNode.width
    timeNode2.top = modeNameNode.y
  }

  private countDown(this: Exam, left: { read: number; answer: number }): void {
    const { view, gameAction } = this
    const presenter = gameAction ?? view
    switch (phaseOf(left.read, left.answer)) {
      case 'reading':
        this.showCountdown('读题时间还剩【-x1-】秒', left.read)
        left.read -= period
        return
      case 'answering':
        this.hideReadQuestion()
        this.showCountdown('答题时间还剩【-x1-】秒', left.answer)
        left.answer -= period
        return
      case 'read':
        this.onendTimer()
        this.hideReadQuestion()
        presenter?.questionRenderingComplete?.()
        return
      case 'over':
        this.onendTimer()
        if (!this.isOnlooker)
          presenter?.confirm?.((gameAction ? gameAction.replyVal : view?.keyboardReplyNode?.text) || timeout)
    }
  }

  private hideReadQuestion(this: Exam): void {
    const { view, gameAction } = this
    if (gameAction) gameAction.hideQuestion()
    else if (view?.sprite) view.sprite.visible = false
  }

  private showCountdown(this: Exam, text: string, time: number): void {
    const told = getLang(text, { customize: [(time / 1000).toFixed(1)] })
    this.timeNode2.text = this.gameAction ? told : `，${told}`
  }
}
