import { log } from '#common/log'
import { Panel } from '#stage'
import { effects } from '#stage/sound'
import { Game } from '../Game.ts'
import type { ContestQuestion, ContestTemplateSetting } from '../model/records.ts'
import type { SumArea } from '../model/sum.ts'
import { SyncWatchUI } from '../ui/smallLayouts.ts'
import { scrolledSum } from '../widgets/scrolledSum.ts'
import type { SyncExamStage } from './SyncExamStage.ts'

/** How far the question's region reaches under the keypad. */
const overlap = 50

/** Shows every question of the stage. The stage's keypad takes the answer. */
export class SyncWatch extends scrolledSum(SyncWatchUI, { slowsColumns: true }) {
  /** The notice plays it. */
  readonly templateAudio = Game.sound('noticeWatch')
  readonly keyName = 'syncWatch'
  override name = '看心算'
  readonly alias: string = ''
  readonly paddingRight = 0
  /** Seconds. */
  timeout = 0
  /** Ends at the keypad, so that a row comes in from there. */
  private readonly window = this.addChild(new Panel())

  constructor(readonly syncExamStage: SyncExamStage) {
    super()
    this.visible = false
    this.questionRenderingInit()
    this.window.addChild(this.sprite)
  }

  init(): void {}

  start(setting: ContestTemplateSetting): void {
    this.timeout = setting.timeout || 999
    this.initData()
    const { keyboardMind, questionRegion } = this.syncExamStage
    keyboardMind.show()
    this.window.set({ width: questionRegion.x + questionRegion.w - overlap, height: this.displayHeight })
    this.set({ zOrder: 0, visible: true })
    this.showSum(this.sizingQuestion(), setting)
  }

  waiting(): void {
    this.hide()
    this.syncExamStage.showTips('准备下一题')
  }

  hide(): void {
    this.visible = false
  }

  keyboardInput(text: string): void {
    log.debug('[SyncWatch keyboardInput]', text)
  }

  initData(): void {
    effects.stopAll()
    this.clearSum()
  }

  /** No digit that stands or rises lies under the ranking or the keypad. */
  override sumArea(): SumArea {
    const { x, y, w, h } = this.syncExamStage.questionRegion
    const { displayWidth: width, displayHeight: height, paddingRight } = this
    const left = Math.max(x, 40)
    const free = w - 2 * overlap
    return {
      width,
      height,
      paddingRight,
      row: { x: this.window.width, middle: y + h / 2, band: width },
      columnMiddle: Math.max(w / 2, x + this.bounds.width / 2),
      still: { middle: x + w / 2, width: free, beside: paddingRight, most: free },
      lines: { from: width - 80, x: left, width: x + w - overlap - left },
    }
  }

  override sizingQuestion(): ContestQuestion {
    return this.syncExamStage.questions[this.syncExamStage.current]
  }
}
