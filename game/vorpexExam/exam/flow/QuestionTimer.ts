import { timers } from '#stage'
import { getLang } from '../../lang.ts'
import { phaseOf } from '../../model/countdowns.ts'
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

  /** Right behind the title. */
  placeCountdown(this: Exam): void {
    const { modeNameNode, timeNode2 } = this
    timeNode2.left = modeNameNode.x + modeNameNode.width
    timeNode2.top = modeNameNode.y
  }

  private countDown(this: Exam, left: { read: number; answer: number }): void {
    const { view, gameAction } = this
    switch (phaseOf(left.read, left.answer)) {
      case 'reading':
        this.showCountdown('读题时间还剩【-x1-】秒', left.read)
        left.read -= period
        return
      case 'answering':
        if (view?.sprite) view.sprite.visible = false
        this.showCountdown('答题时间还剩【-x1-】秒', left.answer)
        left.answer -= period
        return
      case 'read':
        this.onendTimer()
        if (view?.sprite && !gameAction) view.sprite.visible = false
        ;(gameAction ?? view)?.questionRenderingComplete?.()
        return
      case 'over':
        this.onendTimer()
        if (!this.isOnlooker) view?.confirm?.(view.keyboardReplyNode?.text || 'timeout')
    }
  }

  private showCountdown(this: Exam, text: string, time: number): void {
    this.timeNode2.text = `，${getLang(text, { customize: [(time / 1000).toFixed(1)] })}`
  }
}
