import { log } from '#common/log'
import { Panel, Sprite } from '#stage'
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
  /** Lies between ranking and keypad: a row passes from one to the other, and under neither. */
  private readonly window = this.addChild(new Panel())
  /** Keeps the view's coordinates inside the window. */
  private readonly ground = this.window.addChild(new Sprite())

  constructor(readonly syncExamStage: SyncExamStage) {
    super()
    this.visible = false
    this.questionRenderingInit()
    this.ground.addChild(this.sprite)
  }

  init(): void {}

  start(setting: ContestTemplateSetting): void {
    this.timeout = setting.timeout || 999
    this.initData()
    this.syncExamStage.keyboardMind.show()
    this.set({ zOrder: 0, visible: true })
    this.showSum(this.sizingQuestion(), setting)
  }

  fitWindow(): void {
    const { questionRegion, isRanked } = this.syncExamStage
    const left = isRanked ? questionRegion.x : 0
    this.window.set({ x: left, width: this.rightEdge - left, height: this.displayHeight })
    this.ground.x = -left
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

  private get rightEdge(): number {
    const { x, w } = this.syncExamStage.questionRegion
    return x + w - overlap
  }

  /** No digit that stands or rises lies under the ranking, the keypad or the count-down. */
  override sumArea(): SumArea {
    const { questionRegion, countDownTimer: countDown } = this.syncExamStage
    const { x, y, w, h } = questionRegion
    const { displayWidth: width, displayHeight: height, paddingRight } = this
    const left = Math.max(x, 40)
    const free = w - 2 * overlap
    return {
      width,
      height,
      paddingRight,
      row: { x: this.rightEdge, middle: y + h / 2, band: width },
      columnMiddle: Math.max(w / 2, x + this.bounds.width / 2),
      still: { middle: x + w / 2, width: free, beside: paddingRight, most: free },
      lines: {
        from: width - 80,
        x: left,
        width: this.rightEdge - left,
        // On a narrow screen it stands above the keypad.
        top: countDown.x < this.rightEdge ? countDown.y + countDown.displayHeight + 10 : undefined,
      },
    }
  }

  override sizingQuestion(): ContestQuestion {
    return this.syncExamStage.questions[this.syncExamStage.current]
  }
}
