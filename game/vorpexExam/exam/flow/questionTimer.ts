/*
 * Counts a question's reading time down and then its answering time, and writes what is left
 * beside the title. A start fills both fields and sets a loop going; each tick has phaseOf judge
 * the two fields, shows the one that runs and takes a period off it. When either phase is over,
 * the loop stops and the view is told to go on or to hand in its answer.
 */
import { timers } from '#stage'
import { getLang } from '../../lang.ts'
import { phaseOf } from '../../model/countdowns.ts'
import type { Exam } from '../Exam.ts'

const period = 100

/** Shows beside the title how long a question can be read and then answered, and acts when either time is over. */
export class QuestionTimer {
  private read = 0
  private answer = 0

  constructor(private readonly exam: Exam) {}

  start(read: number, answer: number): void {
    // Whatever the service sends: what is no number is no countdown.
    const times = [Number(read), Number(answer)]
    // Boolean turns away 0 as well as NaN, so one missing time means no countdown for either.
    if (!times.every(Boolean)) return
    ;[this.read, this.answer] = times
    const { modeNameNode, timeNode2, mode } = this.exam
    timeNode2.x = modeNameNode.x + modeNameNode.width
    timeNode2.y = modeNameNode.y
    timeNode2.visible = mode !== 'preview'
    this.show('读题时间还剩【-x1-】秒', read)
    timers.loop(period, this.exam, this.tick)
  }

  stop(): void {
    timers.clear(this.exam, this.tick)
    this.exam.timeNode2.visible = false
  }

  /**
   * An arrow field is one and the same function for loop and clear, and keeps `this` on the timer
   * although the loop runs in the exam's name.
   */
  private readonly tick = (): void => {
    const { view } = this.exam
    switch (phaseOf(this.read, this.answer)) {
      case 'reading':
        this.show('读题时间还剩【-x1-】秒', this.read)
        this.read -= period
        return
      case 'answering':
        if (view?.sprite) view.sprite.visible = false
        this.show('答题时间还剩【-x1-】秒', this.answer)
        this.answer -= period
        return
      case 'read':
        this.stop()
        if (view?.sprite) view.sprite.visible = false
        view?.questionRenderingComplete?.()
        return
      case 'over':
        this.stop()
        if (!this.exam.isOnlooker) view?.confirm?.(view.keyboardReplyNode?.text || 'timeout')
    }
  }

  private show(text: string, time: number): void {
    this.exam.timeNode2.text = `，${getLang(text, { customize: [(time / 1000).toFixed(1)] })}`
  }
}
