/*
 * Replays an answer by typing it key by key into the reply field or by drawing beads on an abacus,
 * then hands control back through `done`. Every wait goes through `replayAfter`, which keeps a
 * single pending step; each step schedules its successor when it fires. The flag `isReplaying`
 * tells whether a step is waiting. Cancelling drops that step, and with it the `done` it would
 * have led to.
 */
import { log } from '#common/log'
import { thousandBitSeparator } from '#common/numbers'
import type { BeadFrame } from '#shared/abacus/BeadFrame'
import { linesOf } from '#shared/abacus/rods'
import { type TextInput, timers } from '#stage'
import { Game } from '../../Game.ts'
import type { ExamHost } from '../../model/contract.ts'
import { kindOf } from '../../model/kinds.ts'
import { method } from '../../Util/method.ts'
import type { Templates } from '../flow/Templates.ts'
import type { Duel } from '../round/Duel.ts'
import type { Services } from '../Services.ts'

type Whole = Replays &
  Pick<ExamHost, 'templateSettings' | 'current'> &
  Pick<Services, 'quicklyAdaptfontSize' | 'rightAudio' | 'wrongAudio'> &
  Pick<Templates, 'view'> &
  Pick<Duel, 'gameAction'> & { readonly destroyed: boolean }
type Done = () => void
type Board = Pick<BeadFrame, 'findBeadsByColumn'> & { val?: string }

/**
 * Time between two typed characters: "123" shows "1" at once, "12" after 200, "123" after 400, and
 * its result after 600.
 */
const keyTime = 200
/** How long an answer stays when it is whole. */
const resultTime = 1000

/** Plays a student's answer on the teacher's screen. One replay runs at a time: a new one takes its place. */
export class Replays {
  /**
   * Up while a step waits; lowered when it fires or is cancelled.
   */
  isReplaying = false

  /**
   * A question of an unknown kind counts as not drawn.
   */
  isDrawnQuestion(this: Whole): boolean {
    const means = kindOf(this.templateSettings[this.current]?.group)?.question.answered
    return means === 'board' || means === 'abacus'
  }

  /** Types the answer into the reply field. */
  showAnswerAnimation(this: Whole, answer: string, done?: Done, isRight?: boolean): void {
    const field = this.replayField()
    if (!field) {
      // Without a field there is nothing to show, but `done` still goes through the timer, so it
      // also displaces a step left from an earlier replay.
      this.replayAfter(0, done)
      return
    }
    field.set({ visible: true, mouseEnabled: false, color: '#000000' })
    // It is pale while a question is flashed or spoken, and a view that waits for its clips has hidden it.
    this.view?.keyboardNode?.set({ alpha: 1, visible: true })
    const type = (length: number) => {
      field.text = answer.slice(0, length)
      this.quicklyAdaptfontSize(field, { isAcceptCN: true })
      this.replayAfter(keyTime, () =>
        length < answer.length ? type(length + 1) : this.showResultAnimation(answer, done, isRight),
      )
    }
    // An empty answer passes through here too: the slice stays empty and the result follows after
    // one key time.
    type(1)
  }

  /**
   * The default verdict applies only when none is given: "T" and "true" then count as right,
   * anything else as wrong.
   */
  showResultAnimation(
    this: Whole,
    answer: string,
    done?: Done,
    isRight = ['T', 'true'].includes(answer),
  ): void {
    const { gameAction } = this
    const field = this.replayField()
    field?.set({ visible: true, color: isRight ? '#00FF00' : '#FF0000' })
    // Judgement answers are words, not numbers, and get no thousands separators.
    if (field && gameAction && !['T', 'F', 'true', 'false'].includes(answer))
      field.text = thousandBitSeparator(answer)
    const sound = isRight ? this.rightAudio : this.wrongAudio
    // The sound may start later than this call, so whether the exam still exists is asked at that
    // moment.
    if (method.checkAllowToPlay('resultSound')) Game.audioResume(() => !this.destroyed && sound.play())
    this.replayAfter(method.checkGameSetting('resultAniEnabled') ? resultTime : resultTime / 2, () => {
      if (field && gameAction) field.text = ''
      done?.()
    })
  }

  /** Sets the answer on the abacus, where the question has one. */
  restoreStudentAnswer(this: Whole, answer: string, done?: Done, isRight?: boolean): void {
    // Some branches below end without scheduling a step, so an older one would otherwise still
    // fire in the middle of this answer.
    this.cancelReplay()
    const { gameAction } = this
    const abacus = this.isDrawnQuestion() ? this.view?.abacuses?.[0] : undefined
    if (gameAction && this.isDrawnQuestion()) gameAction.restoreStudentAbacusAnswer(answer, done, isRight)
    else if (gameAction) {
      gameAction.restoreStudentKeyboardAnswer(answer)
      this.showResultAnimation(answer, done, isRight)
    } else if (abacus) this.restoreAbacusFromAnswer(abacus, answer, done, isRight)
    else done?.()
  }

  /** Beads show no verdict. */
  restoreAbacusFromAnswer(this: Whole, abacus: Board, answer: string, done?: Done, _isRight?: boolean): void {
    try {
      this.simulateBeadDrawing(abacus, answer, done)
    } catch (error) {
      log.error('[Exam restoreAbacusFromAnswer]', error)
    }
  }

  simulateBeadDrawing(this: Whole, abacus: Board, answer: string, done?: Done): void {
    // For "-1,205" the value is "-1205" and the digits are 5, 0, 2, 1, so that index 0 is the
    // units' column.
    const value = answer.replaceAll(',', '')
    const digits = [...value.replace(/^-/, '').replace('.', '')].reverse()
    for (const [column, digit] of digits.entries()) {
      // A character that is no digit draws nothing but still takes up its column.
      if (!/\d/.test(digit)) continue
      const beads = abacus.findBeadsByColumn(column)
      if (beads.length === 0) log.warn('[Exam simulateBeadDrawing] no beads in column', column)
      for (const bead of beads) if (linesOf(digit).includes(bead.lineIndex)) bead.drew()
    }
    // Beads carry no sign, so the board's own value is written with it, where the board keeps one.
    if (value !== '0' && abacus.val !== undefined) abacus.val = value
    this.replayAfter(resultTime, done)
  }

  cancelReplay(this: Whole): void {
    this.isReplaying = false
    // Cleared by owner and method, so the exam's other timers run on.
    timers.clear(this, this.replayStep)
  }

  /** The replay's next step, in place of any that waits. */
  replayAfter(this: Whole, delay: number, step: Done | undefined): void {
    this.isReplaying = true
    timers.once(delay, this, this.replayStep, [step])
  }

  private replayField(this: Whole): TextInput | undefined {
    // A game's own keypad goes before the one of the question's view.
    return this.gameAction?.keyboardNode.keyboardReplyNode ?? this.view?.keyboardReplyNode
  }

  private replayStep(step: Done | undefined): void {
    // Lowered before the step runs: the step may schedule another and raise the flag again, which
    // the reverse order would wipe out.
    this.isReplaying = false
    step?.()
  }
}
