import type { ExamHost, ViewStartOptions } from '../../model/contract.ts'
import { listenUI } from '../../ui/listenViews.ts'
import { keypadView } from '../frame/keypadView.ts'
import type { VerdictPlaces } from '../frame/questionView.ts'
import { initUIAndLanguage } from '../frame/theming.ts'
import { heard } from './heard.ts'

/** Speaks a question clip by clip, and then takes the answer on the keypad. */
export class Listen extends heard(keypadView(listenUI)) {
  /** 1: each number is also shown while it is spoken. */
  showNumber = 0

  constructor(exam: ExamHost) {
    super(exam)
    this.init()
  }

  override init(): void {
    super.init()
    this.centerKeypad()
    initUIAndLanguage(this)
    this.initSpeedBox('listen', () => this.speedChange())
  }

  override restart(): void {
    const { exam, narration } = this
    exam.stopPrompt()
    this.showKeys(false)
    if (!this.audios?.loaded) exam.showTips('正在加载中.')
    narration.load(
      () => this.begin(),
      reason => {
        this.noteNode.visible = false
        this.loadFailed()
        exam.showTips(reason)
        narration.retry(() => this.restart())
      },
    )
  }

  override renderingComplete(): void {
    this.exam.promptAnswer()
    this.hideNumPrompt()
    this.showKeys(true)
    this.isShowLabelText('show')
    super.renderingComplete()
  }

  /** Only this question's; the next try finds the clips there. */
  override reloadAudios(): void {
    if (!this.exam.audioHTML5) this.runTime = 0
    this.exam.reloadCurrentSpeech()
  }

  speedChange(): void {
    this.exam.speedChange()
  }

  waitLoaded(): void {}

  protected override present(options: ViewStartOptions): void {
    this.speedBox?.init(this.speaksNumbers ? 'listen' : 'other')
    this.showNumber = this.speaksNumbers ? Number(options.showNumber ?? 0) : 0
    // It is the silence after each clip.
    this.time = options.time ?? 0
    this.showHint(this.speaksNumbers ? this.hintFor(options) : undefined)
    this.centerKeypad()
    this.isShowLabelText('show')
    this.restart()
  }

  protected override endPresentation(): void {
    if (this.narration.stop()) this.exam.hideTips()
    this.exam.stopPrompt()
    this.hideCover()
    this.hideNumPrompt()
  }

  protected override clear(): void {
    this.showKeys(false)
  }

  protected override verdictPlaces(): VerdictPlaces {
    return this.placesAtKeypad()
  }

  /** Else the beads of one number are told. */
  private get speaksNumbers(): boolean {
    return this.exam.templateSettings[this.exam.current].group !== 'listenBeadToDigit'
  }

  private begin(): void {
    const { qa = [] } = this.question
    this.hideCover()
    this.runTime = 0
    this.exam.hideTips()
    this.noteNode.visible = true
    this.isShowLabelText('hide')
    this.narration.play({
      count: this.speaksNumbers ? qa.length : undefined,
      pause: this.time,
      onClip: index => this.showNumber === 1 && this.showNumPrompt(qa[index]),
      done: () => this.renderingComplete(),
    })
  }

  private showNumPrompt(text: string): void {
    this.showNumText.set({ text, visible: true })
    this.noteNode.visible = false
  }

  private hideNumPrompt(): void {
    this.showNumText.set({ text: '', visible: false })
    this.noteNode.visible = false
  }
}

/** The same for a sum that is done on the abacus. */
export class ListenBead extends Listen {}

/** The beads of a number are told rod by rod. */
export class ListenBeadToDigit extends Listen {}
