import { mixin } from '#shared/classes'
import { ClipPlayer } from '#shared/speech/ClipPlayer'
import { type Button, type Sprite, type Text, timers } from '#stage'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { type QuestionAudio, speechLogKey } from '../../model/speech.ts'
import { inShellLanguage } from '../../state/language.ts'
import { type BoardLayout, boardView } from './boardView.ts'

interface ListeningNodes {
  readonly questionNoteNode: Text
  readonly loadingNode: Sprite
  readonly reloadAudiosNode: Button
}

/** Attempts to load before the student is asked to help, and the time that each is given. */
const patience = 2
const attemptTime = 2000

/** A view that speaks a number for the abacus, once its speech is there. Its constructor calls `init`. */
export const listeningView = mixin((Layout: BoardLayout<ListeningNodes>) => {
  abstract class Listening extends boardView(Layout) {
    audios: QuestionAudio | undefined
    /** Attempts to load that have failed. */
    runTime = 0
    private readonly player = new ClipPlayer(
      {
        showTips: text => this.exam.showTips(text),
        hideTips: () => this.exam.hideTips(),
        submitErrLog: (failure, note) => this.exam.submitErrLog(speechLogKey, failure, note),
      },
      inShellLanguage,
    )

    abstract renderingComplete(): void

    init(): void {
      this.eventInit()
      this.reloadAudiosNode.set({ centerX: 0, centerY: 0 }).on('click', this, this.onReloadAudiosNodeClick)
    }

    override start(setting: ContestTemplateSetting, index = this.exam.current): void {
      this.time = setting.time ?? this.time
      this.audios = this.findAudios(index)
      super.start(setting, index)
    }

    /** `restart` does the waiting. */
    waitLoaded(): void {}

    restart(): void {
      const isLoaded = this.audios?.loaded ?? false
      this.loadingNode.visible = !isLoaded
      if (isLoaded) {
        this.exam.loadAllQuestionAudio(this.exam.current + 1)
        this.questionNoteNode.visible = true
        this.current = -1
        this.renderingAutoNext()
      } else if (this.runTime < patience) {
        this.runTime++
        this.reloadAudios()
      } else this.reloadAudiosShow()
    }

    findAudios(index = this.exam.current): QuestionAudio | undefined {
      return this.exam.questionAudios.find(record => record.index === index)
    }

    reloadAudiosShow(): void {
      this.runTime = 1
      this.reloadAudiosNode.visible = true
    }

    reloadAudios(): void {
      this.reloadAudiosNode.visible = false
      this.exam.questionAudioInit()
      this.exam.loadAllQuestionAudio(this.exam.current)
      this.audios = this.findAudios()
      timers.once(attemptTime, this, this.restart)
    }

    /** On a slow line the speech comes after the last attempt; another reload would throw it away each time. */
    onReloadAudiosNodeClick(): void {
      this.reloadAudiosNode.visible = false
      if (this.audios?.loaded) this.restart()
      else this.reloadAudios()
    }

    /** A question is one number: the clips after it are never heard. */
    rendering(clipIndex: number): void {
      const clip = this.audios?.list[clipIndex]
      if (clip) this.player.play(clip, () => this.renderingComplete())
    }

    renderingAutoNext(): void {
      if (++this.current < this.question.qa.length) this.rendering(this.current)
      else this.renderingComplete()
    }

    override stop(): void {
      super.stop()
      this.player.stop()
    }

    override destroy(): void {
      this.player.stop()
      super.destroy()
    }
  }
  return Listening
})
