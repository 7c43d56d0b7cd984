/*
 * Turns a given value into a verdict and carries out what follows from it. The methods with `this:
 * Exam` run on the whole exam, so they reach its questions, hearts, labels and sounds. `confirm`
 * locks the replies before it judges, then keeps the entries, takes a life for a wrong answer and
 * reports last. Once `isAnswerDisabled` is set, it returns before it changes anything.
 */
import { timers } from '#stage'
import type { AnswerEntry, QuestionView, Verdict } from '../../model/contract.ts'
import type { Exam } from '../Exam.ts'
import { judge } from './judging.ts'
import { submitMyAnswer } from './reporting.ts'

/** Takes the answers. */
export class Answering {
  /** The time is over or no life is left. */
  isAnswerDisabled = false
  canDoAgain = true

  /** Judges, keeps and reports an answer; nothing when answers are refused. `forced` stands in for the verdict. */
  confirm(
    this: Exam,
    value: string,
    exact?: boolean,
    index = this.current,
    forced?: Verdict,
  ): AnswerEntry | undefined {
    const { questions, templateSettings, current } = this
    if (this.isAnswerDisabled || !questions[index] || !templateSettings[current]) return undefined
    this.gameAction?.lockReply()
    this.view?.lockReply()

    const { group } = templateSettings[current]
    const now = timers.now()
    // A question without a recorded start counts as started now, which gives 0 and not NaN.
    const time = now - (this.startTimes[index] ?? now)
    const { reply, entries } = judge(group, questions.slice(index), value, time, exact, forced)
    for (const [k, entry] of entries.entries()) this.replyPush({ index: current + k, reply: entry })
    this.noteDone(reply.r)
    if (reply.r === 'F') {
      this.askAgain(current)
      this.hearts?.vBlood(-1)
    }
    this.releaseSpeech()
    this.onendTimer()
    this.course.book(this, reply)
    // Comes after the reply is kept and booked, because the report asks the course whether the
    // exam is over.
    this.submitMyAnswer(reply)
    return reply
  }

  submitMyAnswer(this: Exam, reply: AnswerEntry): void {
    submitMyAnswer(this, reply)
  }

  doAgain(view: QuestionView): void {
    // With a limit of 2 the first call leaves the button usable and the second ends it. A missing
    // limit counts as 0, so the first call ends it.
    view.doAgainTime = (view.doAgainTime ?? 0) + 1
    if (view.doAgainTime >= (view.canShowAgainTime ?? 0)) view.canDoAgain = false
  }

  updateAnswerStatusBox(this: Exam): void {
    // A question without a reply counts for neither label.
    const count = (verdict: Verdict) => String(this.replies.filter(reply => reply?.r === verdict).length)
    this.rightCount.text = count('T')
    this.wrongCount.text = count('F')
  }

  /** No life is left: nothing can be answered any more. */
  handleLifeDepleted(this: Exam): void {
    this.isAnswerDisabled = true
    this.hideKeyboard()
    this.stopAnswerAnimations()
  }

  hideKeyboard(this: Exam): void {
    const { keyboardNode, btnAgainNode, btnConfirmNode } = this.view ?? {}
    for (const node of [keyboardNode, btnAgainNode, btnConfirmNode]) if (node) node.visible = false
  }

  stopAnswerAnimations(this: Exam): void {
    for (const each of [this.rightAudio, this.wrongAudio, this.nextAudio, this.fairyHappy, this.fairySad])
      each.stop()
  }
}
