import { AudioClip } from '#shared/audio/AudioClip'
import { ClipPlayer } from '#shared/speech/ClipPlayer'
import { retryPause, stillLoading } from '#shared/speech/SpeechLoader'
import { cellFontSize } from '#shared/text/measure'
import { type Button, Label, stage, timers } from '#stage'
import type { ExamHost } from '../../model/contract.ts'
import { gearsOf } from '../../model/gears.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { type QuestionAudio, type QuestionAudioClip, speechLogKey } from '../../model/speech.ts'
import type { TemplateId } from '../../model/templates.ts'
import { inShellLanguage } from '../../state/language.ts'
import { pageColor } from '../../ui/questionNodes.ts'
import { listenUI } from '../../ui/viewLayouts.ts'
import { gearedView } from '../frame/gearedView.ts'
import { placeKeypad } from '../frame/keypad.ts'

/** Before the first number. */
const breath = 500
/** So many failures in a row go by before the student is asked to help. */
const patience = 2
const operandSize = 140

/** Speaks the operands, and then offers the keypad. The exam fetches and loads the speech. */
export class Listen extends gearedView(listenUI, gearsOf.listen) {
  readonly templateId: TemplateId = 'listen'
  audios: QuestionAudio | undefined
  /** The silence after each number; it holds until a setting names another. */
  override gearTime = 0
  /** "Y" prints each operand while it is spoken. */
  showQues: ContestTemplateSetting['showQues'] = 'N'
  /** Failures to load since the last speech began. */
  runTime = 0
  readonly questionTextNode = new Label()
  protected override readonly countsTime = false
  /** Counts the starts and stops; what has waited compares it to see whether it is too late. */
  private turn = 0
  private isWaiting = false
  /** A clip that doesn't start is played again in the next frame; only exceptions are worth a report. */
  private readonly player = new ClipPlayer(
    {
      showTips: text => this.exam.showTips(text),
      hideTips: () => this.exam.hideTips(),
      submitErrLog: (failure, note) =>
        failure instanceof Error && this.exam.submitErrLog(speechLogKey, failure, note),
    },
    inShellLanguage,
    1,
  )

  constructor(exam: ExamHost) {
    super(exam)
    this.init(exam)
  }

  init(exam: ExamHost): void {
    placeKeypad(this, exam)
    this.eventInit()
    this.addChild(this.questionTextNode).set({ fontSize: operandSize, color: '#ffffff', zOrder: 9 })
    this.loadingNode.bgColor = pageColor
    this.btnAgainNode.centerX = 0
    this.reloadAudiosNode.set({ centerX: 0, centerY: 0 }).on('click', this, this.onReloadAudiosNodeClick)
    this.keyboardNode.visible = false
  }

  /** Nothing calls it on this page, so the gap comes from the setting alone. */
  override initGearBox(): void {
    if (this.isInitGearBox) return
    super.initGearBox()
    this.gearBox.visible = this.exam.groupName !== this.exam.groupTitle
  }

  override setSpeed(gear: number): void {
    this.gearTime = this.speedArr[gear - 1] * 1000
  }

  override start(setting: ContestTemplateSetting, index = this.exam.current): void {
    const { exam } = this
    exam.resetBaseNodePoint('listen', this.keyboardNode)
    // That question asks again when its turn has come.
    exam.loadQuestionSpeech(index + 1).catch(() => {})
    exam.loadAllQuestionAudio(index + exam.listenPreloadNum)
    this.showQues = setting.showQues ?? 'N'
    if (setting.intervalTime) this.gearTime = setting.intervalTime * 1000
    super.start(setting, index)
  }

  setFontSize(): void {
    const { questionTextNode: node, noteNode } = this
    node.fontSize = cellFontSize(node, node.text, operandSize, stage.width)
    node.set({ x: (stage.width - node.width) / 2, y: noteNode.y + noteNode.height + 100 })
  }

  /** `restart` does the waiting. */
  waitLoaded(): void {}

  restart(): void {
    const { exam } = this
    this.silence()
    if (this.audios?.loaded) {
      this.begin()
      return
    }
    const { turn } = this
    this.isWaiting = true
    exam.showTips('正在加载中.')
    // A slow line gets the cover of a failed load, and its clips are played when they come.
    timers.once(retryPause, this, this.failed, [stillLoading])
    exam.loadQuestionSpeech(exam.current).then(
      () => turn === this.turn && this.begin(),
      reason => turn === this.turn && this.failed(String(reason)),
    )
  }

  findAudios(index = this.exam.current): QuestionAudio | undefined {
    return this.exam.questionAudios.find(record => record.index === index)
  }

  reloadAudiosShow(): void {
    this.reloadAudiosNode.visible = true
  }

  /** The retry that is pending does the rest. */
  reloadAudios(): void {
    this.audios = this.findAudios()
  }

  onReloadAudiosNodeClick(): void {
    this.reloadAudios()
  }

  rendering(clipIndex: number): void {
    const clip = this.audios?.list[clipIndex]
    if (!clip) return
    if (this.showQues === 'Y') {
      this.questionTextNode.text = this.question.qa[clipIndex]
      this.setFontSize()
    }
    this.player.play(clip, () =>
      this.afterClip(clip).catch(failure => this.exam.submitErrLog(speechLogKey, failure, '默认音频播放')),
    )
  }

  renderingAutoNext(): void {
    this.questionTextNode.text = ''
    if (this.current + 1 < (this.audios?.list.length ?? 0)) this.rendering(++this.current)
    else this.renderingComplete()
  }

  renderingComplete(): void {
    this.exam.writeAnswerAudio.play()
    this.keyboardNode.visible = true
    this.noteNode.visible = false
  }

  override stop(): void {
    super.stop()
    this.silence()
    this.questionTextNode.text = ''
    if (this.isWaiting) this.exam.hideTips()
    this.isWaiting = false
  }

  protected override present(): void {
    this.reloadAudios()
    // Left by a question that ran out of time, the keys would answer this one before it is heard.
    this.keyboardNode.visible = false
    timers.once(breath, this, this.restart)
  }

  protected override answer(value: string, index: number): void {
    this.keyboardNode.visible = false
    super.answer(value, index)
  }

  protected override markGear(button: Button, isChosen: boolean): void {
    button.skin = isChosen ? 'img/num_btn_2.png' : 'img/num_btn.png'
    button.labelColors = isChosen ? '#67c23a' : '#3A2313'
  }

  protected override playAgainClick(): void {}

  private silence(): void {
    this.turn++
    timers.clearAll(this)
    this.player.stop()
    this.exam.writeAnswerAudio.stop()
  }

  private begin(): void {
    timers.clearAll(this)
    this.isWaiting = this.loadingNode.visible = this.keyboardNode.visible = false
    this.noteNode.visible = true
    this.current = -1
    this.runTime = 0
    this.exam.hideTips()
    this.reloadAudios()
    this.renderingAutoNext()
  }

  private failed(reason: string): void {
    this.loadingNode.visible = true
    this.keyboardNode.visible = this.noteNode.visible = false
    this.exam.showTips(reason)
    timers.clearAll(this)
    timers.once(retryPause, this, this.restart)
    if (this.runTime < patience) {
      this.runTime++
      this.reloadAudios()
    } else this.reloadAudiosShow()
  }

  private async afterClip({ audio }: QuestionAudioClip): Promise<void> {
    const { turn } = this
    // A phone has only a few players.
    if (audio instanceof AudioClip) await audio.release()
    if (turn === this.turn) timers.once(this.gearTime, this, this.renderingAutoNext)
  }
}
