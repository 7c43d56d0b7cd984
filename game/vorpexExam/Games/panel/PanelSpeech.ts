import type { SpeechEntry } from '#shared/speech/clipList'
import { Narration, type Telling } from '../../views/listen/Narration.ts'
import { PanelBeads } from './PanelBeads.ts'

/** After so many failures in a row the button for loading anew shows. */
const patience = 2

/** The panel with the questions that are heard. */
export abstract class PanelSpeech extends PanelBeads {
  /** Failures in a row to load the question's speech. */
  runTime = 0
  /** When the listening began. */
  times = 0
  private readonly narration = new Narration(this.exam)

  /** The clip that is heard; -1 before the first. */
  get current(): number {
    return this.narration.current
  }

  get audios(): SpeechEntry | undefined {
    return this.findAudios()
  }

  findAudios(): SpeechEntry | undefined {
    return this.narration.audios
  }

  /** Speaks the question from its beginning, as soon as its clips are there. */
  restart(): void {
    const { exam } = this
    exam.stopPrompt()
    if (!this.audios?.loaded) exam.showTips('正在加载中.')
    this.narration.load(
      () => {
        this.loadingNode.visible = this.reloadAudiosNode.visible = false
        this.divisible.visible = this.indivisible.visible = false
        this.runTime = 0
        exam.hideTips()
        if (this.group === 'listenDrawBead') this.renderingListenDrawBead()
        else this.renderingAutoNext()
      },
      reason => {
        exam.showTips(reason)
        this.reloadAudios()
      },
    )
  }

  /** Tries again after a pause, for as long as it takes. */
  reloadAudios(): void {
    this.loadingNode.visible = true
    this.divisible.visible = this.indivisible.visible = false
    if (this.runTime < patience) this.runTime++
    else this.reloadAudiosShow()
    this.narration.retry(() => this.restart())
  }

  reloadAudiosShow(): void {
    this.reloadAudiosNode.visible = true
  }

  renderingAutoNext(): void {
    // The clips of a number in beads tell of its rods, not of its items.
    const count = this.group === 'listenBeadToDigit' ? undefined : this.items.length
    this.rendering({ count, pause: this.time, done: () => this.renderingComplete() })
  }

  rendering(telling: Telling): void {
    this.narration.play(telling)
  }

  renderingComplete(): void {
    this.exam.promptAnswer()
    this.showNote('写答案')
    this.offerAgain()
    this.showAnswerMeans()
  }

  /** The board comes after the clip, with a media element at once. A clip that doesn't play keeps nobody from it. */
  renderingListenDrawBead(): void {
    const done = () => this.renderingListenDrawBeadComplete()
    this.rendering({ count: 1, onClip: this.exam.audioHTML5 ? done : undefined, onFailure: done, done })
  }

  renderingListenDrawBeadComplete(): void {
    this.abacusBox.visible = true
    this.showNote('写答案')
    this.offerAgain()
  }

  /** Another gear holds from the next question on. */
  speedChange(): void {
    if (this.isTemListenGroup()) this.exam.speedChange()
  }

  protected hush(): void {
    this.narration.stop()
    this.exam.stopPrompt()
    if (this.isTemListenGroup() || this.loadingNode.visible) this.exam.hideTips()
    this.loadingNode.visible = this.reloadAudiosNode.visible = false
    this.runTime = 0
  }
}
