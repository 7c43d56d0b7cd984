import { type Class, mixin } from '#shared/classes'
import type { SpeechEntry } from '#shared/speech/clipList'
import { retryPause } from '#shared/speech/SpeechLoader'
import type { Button, Sprite } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import { $_GAME } from '../../state/address.ts'
import { $_color, isLightTheme } from '../../state/theme.ts'
import type { Frame } from '../frame/questionView.ts'
import { Narration } from './Narration.ts'

type Base = Frame & { readonly loadingNode: Sprite; readonly reloadAudiosNode: Button }

/** So many failures in a row go by before the student is asked to help. */
const patience = 2

/** Lets a view speak its question. A cover stands in front of one whose clips don't come, and offers to load them anew. */
export const heard = mixin((Base: Class<Base, [exam: ExamHost]>) => {
  abstract class HeardFrame extends Base {
    /** Failures to load that count towards the offer of the button. */
    runTime = 0
    readonly narration = new Narration(this.exam)
    protected override readonly items = this.narration
    protected override hasReplayClick = false

    override init(): void {
      super.init()
      // Its text is dark in the light theme.
      this.loadingNode.bgColor = isLightTheme() ? $_color.bgColor : $_GAME.mainColor
      this.reloadAudiosNode.on('click', this, this.onReloadAudiosNodeClick)
    }

    get audios(): SpeechEntry | undefined {
      return this.findAudios()
    }

    findAudios(index?: number): SpeechEntry | undefined {
      return this.exam.findAudios(index)
    }

    rendering(index: number): void {
      this.narration.rendering(index)
    }

    onReloadAudiosNodeClick(): void {
      this.reloadAudiosShow(false)
      this.reloadAudios()
    }

    /** Has all questions spoken anew, and tries again after a pause. */
    reloadAudios(): void {
      this.exam.questionAudioInit()
      this.narration.retry(() => this.restart(), retryPause)
    }

    reloadAudiosShow(visible = true): void {
      this.reloadAudiosNode.visible = visible
    }

    /** Covers the question and counts the failure; true when it was one too many, and the button is offered. */
    protected loadFailed(): boolean {
      const isOffered = this.runTime >= patience
      if (!isOffered) this.runTime++
      this.loadingNode.visible = true
      this.reloadAudiosShow(isOffered)
      return isOffered
    }

    /** Waits for what is on its way; has what has failed spoken anew, in turns with the offer of the button. */
    protected loadAnew(): void {
      const { isComing } = this.narration
      const isOffered = this.loadFailed()
      if (isOffered && !isComing) this.runTime = 1
      if (isOffered || isComing) this.narration.retry(() => this.restart())
      else this.reloadAudios()
    }

    protected hideCover(): void {
      this.loadingNode.visible = this.reloadAudiosNode.visible = false
    }
  }
  return HeardFrame
})
