import { timers } from '#stage'
import { getLang } from '../../lang.ts'
import { phaseOf } from '../../model/countdowns.ts'
import { freeUntil } from '../../model/freePlaces.ts'
import { timeout } from '../answers/judging.ts'
import type { Exam } from '../Exam.ts'
import { lookOfRound } from '../round/gameTypes.ts'

const period = 100
const titleSize = 38
const gap = 20

/** Shows beside the title how long a question can be read and then answered, and acts when either time is over. */
export class QuestionTimer {
  /** When the countdown began, and the milliseconds to read and then to answer; -1: no limit. */
  countTimer: { since: number; read: number; answer: number } | undefined

  onstartTimer(this: Exam, read: number, answer: number): void {
    // Whatever the service sends: what is no number is no countdown.
    if (!Number(read) || !Number(answer)) return
    this.countTimer = { since: timers.now(), read: Number(read), answer: Number(answer) }
    this.showCountdown('读题时间还剩【-x1-】秒', read)
    this.placeCountdown()
    this.timeNode2.visible = this.mode !== 'preview'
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

  /**
   * Right behind the title. In team rounds a bar stands in the title's place, and the countdown in a line below it; a
   * duel game has a bar for the question, under which there is room.
   */
  placeCountdown(this: Exam): void {
    const { modeNameNode: title, timeNode2: countdown, hearts, teamBar, gameAction } = this
    if (gameAction) {
      const { y, height } = gameAction.qLabelBox
      countdown.set({ centerX: 0, top: y + height + 10 })
      return
    }
    const start = teamBar && hearts ? hearts.x + hearts.displayWidth + gap : title.x
    const top = teamBar ? lookOfRound().clock.top : title.y
    const end = freeUntil(this.taken(title, countdown), { x: start, y: top, height: titleSize }, this.width)
    const labels = teamBar ? [countdown] : [title, countdown]
    for (const label of labels) label.fontSize = titleSize
    const width = labels.reduce((sum, label) => sum + label.width, 0)
    const fontSize = Math.floor(titleSize * Math.min(1, (end - gap - start) / width))
    for (const label of labels) label.fontSize = fontSize
    countdown.left = teamBar ? start : title.x + title.width
    countdown.top = top
  }

  private countDown(this: Exam, { since, read, answer }: NonNullable<QuestionTimer['countTimer']>): void {
    const { view, gameAction } = this
    const presenter = gameAction ?? view
    const toRead = read - (timers.now() - since)
    const toAnswer = answer === -1 ? answer : Math.max(0, answer + Math.min(0, toRead))
    switch (phaseOf(toRead, toAnswer)) {
      case 'reading':
        this.showCountdown('读题时间还剩【-x1-】秒', toRead)
        return
      case 'answering':
        this.hideReadQuestion()
        this.showCountdown('答题时间还剩【-x1-】秒', toAnswer)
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
    const told = getLang(text, { customize: [(Math.ceil(time / period) / 10).toFixed(1)] })
    // Only a title in front of it needs the comma.
    this.timeNode2.text = this.teamBar || this.gameAction ? told : `，${told}`
  }
}
