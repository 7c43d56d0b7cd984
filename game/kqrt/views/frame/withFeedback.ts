import { type Class, mixin } from '#shared/classes'
import { timers } from '#stage'
import { audio, type Sound } from '#stage/sound'
import type { ExamHost } from '../../model/contract.ts'
import type { Verdict } from '../../model/records.ts'
import type { QuestionView } from './questionView.ts'

/** How long a verdict stays, unless its sound ends before. */
const verdictTime = 1900
const fairyPlace = { x: 280, y: 700 }

/** For a view that tells whether an answer was right. It leaves the measuring of times to the exam. */
export const withFeedback = mixin((Base: Class<QuestionView, [exam: ExamHost]>) => {
  abstract class Telling extends Base {
    protected override readonly countsTime: boolean = false
    /** Only the end of the sound leads on, as long as it can be heard. */
    protected readonly waitsForSound: boolean = false
    private endFeedback: (() => void) | undefined

    override stop(): void {
      super.stop()
      this.endFeedback?.()
    }

    override destroy(): void {
      this.endFeedback?.()
      super.destroy()
    }

    /** Hands an answer to the exam, tells how it was, and has the exam go on after that. */
    protected submit(answer: string, exact?: boolean, index?: number): void {
      const { exam } = this
      const { r } = exam.confirm(answer, exact, index)
      // The answer has ended its part.
      if (!this.visible) return
      const isKept = this.answerMode === 'last'
      if (isKept) this.showNext()
      else {
        this.showMark(r)
        const fairy = r === 'T' ? exam.fairyHappy : exam.fairySad
        this.addChild(fairy).set(fairyPlace).play(0, false)
      }
      this.playSound(isKept ? exam.nextAudio : this.soundOf(r), () => exam.confirmDone())
    }

    /** In place of a verdict that is kept for the end. */
    protected showNext(): void {
      this.nextNode?.set({ visible: true })
    }

    /** Without a verdict both marks go. */
    protected showMark(verdict?: Verdict): void {
      this.resultRightNode?.set({ visible: verdict === 'T' })
      this.resultWrongNode?.set({ visible: verdict === 'F' })
    }

    /** The first right sound has no words, and is as good as never drawn. */
    protected soundOf(verdict: Verdict): Sound {
      const { rightAudios, wrongAudios } = this.exam
      const draw = Math.random()
      return verdict === 'T' ? rightAudios[Math.ceil(4 * draw)] : wrongAudios[Math.floor(2 * draw)]
    }

    /** `done` comes once, and never after `stop`. */
    protected playSound(sound: Sound, done?: () => void): void {
      const forget = (): void => {
        timers.clear(this, over)
        sound.off('end', over).off('loaderror', byClock).off('playerror', byClock)
      }
      const over = (): void => {
        forget()
        done?.()
      }
      const byClock = (): void => timers.once(verdictTime, this, over)
      this.endFeedback?.()
      this.endFeedback = () => {
        this.endFeedback = undefined
        forget()
        sound.stop()
      }
      sound.stop()
      sound.on('end', over).on('loaderror', byClock).on('playerror', byClock).play()
      if (!this.waitsForSound || audio.suspended) byClock()
    }
  }
  return Telling
})
