/*
 * Runs a block of the 24 game from its start to its end. `start` rebuilds the shuffled tiles and
 * takes out those already gone, and on each tick `step` lets tiles in and makes them fall. A tap
 * goes through `onClickBtn` to `check_result`, which remembers a first tile and judges the second:
 * a right pair vanishes and is booked and stored, a wrong one may block taps for a while. The
 * tiles' data and the delay live in the one `GameData24`, which outlasts a view, so `start` has to
 * set them anew. Pausing drops the timers, and `playGame` sets them up again.
 */
import { log } from '#common/log'
import { Label, loader, type PointerInfo, stage, timers } from '#stage'
import { effects, music } from '#stage/sound'
import { GApi } from '../../GApi/GApi.ts'
import type { ExamHost, TemplateView } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { Index24UI } from '../../ui/Index24UI.ts'
import { Burst } from '../Burst.ts'
import { blockItems, bookTime, dropProgress, endBlock, storedNumbers, storeProgress } from '../booking.ts'
import { gameView } from '../gameView.ts'
import { hideDelayBanner, sanctionOf, showDelayBanner } from '../sanction.ts'
import { newShade } from '../shade.ts'
import { sounds } from '../sounds.ts'
import { CommonUtils } from '../utils/CommonUtils.ts'
import { GameData24, PointData } from './GameData24.ts'
import {
  enteringColumn,
  fall,
  geometryOf,
  itemOf,
  makes24,
  newCounters,
  openItem,
  type Pacing,
  shuffled,
  stripHeight,
} from './rules.ts'
import { Tile } from './Tile.ts'

const tune = 'sounds/bg_music.mp3'
/**
 * Turns the milliseconds of a tick into frames of 60 a second: a tick of 50 ms counts as 3.
 */
const frameTime = 1000 / 60

/** Numbers drop into ten columns; two that make 24 by one operation vanish when they are tapped. */
export class Game24Point extends gameView(Index24UI) implements TemplateView, Pacing {
  readonly templateId = '24point'
  totalNum = 0
  /** The open items, as `openItem` writes them. */
  questionIdxs: string[] = []
  /** The exam's indexes of the solved items. */
  resultCurrent: number[] = []
  /** The tiles that are still to enter. */
  nums: PointData[] = []
  /**
   * The first tile of a pair, or undefined if the next tap begins one.
   */
  prevSelectBtn: Tile | undefined
  /** False while a tap is being judged. */
  synClickBtn = true
  /** Units a frame, of which a second has 60 on every device. */
  btnSpeed = 20
  /** Seconds of play, over all blocks. */
  usetime = 0
  score = 0
  /**
   * `enteringColumn` keeps its state between calls in this field and the next three, as `letIn`
   * hands it the view itself.
   */
  createFrame = 0
  btnFrames = newCounters()
  createIndexs: number[] = []
  boxIndex = 0
  _paused = false
  /** The share of a frame that the pacing hasn't counted yet. */
  private restOfFrame = 0
  private readonly geometry = geometryOf(stage.width, stage.height)
  private readonly shade = this.addChild(newShade('game24ui/bg_shade.png'))
  /**
   * One for each tile of a pair. They are children of the stage, not of this view, so `stop` must
   * end them itself.
   */
  private readonly bursts = [0, 1].map(() => stage.addChild(new Burst('anis/sum24_right.ani')))

  constructor(exam: ExamHost) {
    super(exam)
    const { width, height, topPanel, pauseBtn } = this
    const { burstScale } = this.geometry
    topPanel.set({ width }).addChild(new Label().set({ text: '两位24点--', fontSize: 50, centerX: 0, y: 35 }))
    pauseBtn.set({ width: stripHeight - 10, height: stripHeight - 10 }).on('click', this, this.pauseGame)
    for (const node of [...topPanel.children, this.closeBtn, this.winPop]) node.visible = false
    this.mainPanel.set({ width, height: height - stripHeight })
    this.playBtn.set({ width: width / 3, height: width / 3 }).on('click', this, this.playGame)
    this.winPop.centerX = 0
    for (const burst of this.bursts) burst.set({ scaleX: burstScale, scaleY: burstScale, zOrder: 999 })
    void loader.load([sounds.tap, sounds.right])
    music.play(tune)
    void GApi.post('antiAddictionStop')
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    super.start(setting, index)
    const { exam } = this
    const data = GameData24.inst
    // Must come before the reset of the pair: tiles go back to the pool, and a remembered one
    // could return with another number.
    for (const tile of this.tiles) tile.recover()
    this.prevSelectBtn = undefined
    this.boxIndex = 0
    this.totalNum = setting.totalNum ?? 0
    data.falseDelay = sanctionOf(setting.errorSanctionTime)
    this.liftBlock()
    data.deletedBoxes = storedNumbers(exam, 'point24Delete')
    this.resultCurrent = storedNumbers(exam, 'point24CacheData')

    const items = blockItems(exam, this.totalNum).map(({ idx, q }) => ({ idx, fields: q.split(',', 2) }))
    const open = items.filter(({ idx }) => !this.resultCurrent.includes(idx))
    // Solved items are shuffled along with the open ones. The stored indexes are places in this
    // order, so leaving any out would make them point at other tiles.
    const numbers = shuffled(items.flatMap(({ fields }) => fields.map(Number)))
    this.questionIdxs = open.map(({ idx, fields }) => openItem(fields, idx))
    data.allBoxes = numbers.map((num, i) => new PointData(i + 1, num))
    this.nums = data.allBoxes.filter(box => !data.isBoxDeleted(box.index))
    this.show()
    // A reload can find all tiles gone but the block not ended. The end is put off so that `start`
    // returns first; a block without numbers is left alone.
    if (numbers.length > 0 && this.nums.length === 0) timers.later(this, this.confirm)
  }

  override show(): void {
    super.show()
    this.playGame()
  }

  override stop(): void {
    this.pauseGame()
    hideDelayBanner(this)
    for (const burst of this.bursts) burst.end()
    super.stop()
  }

  lastOver(): void {
    log.debug('[Game24Point lastOver] solved:', this.resultCurrent)
    dropProgress(this.exam)
  }

  confirm(): void {
    endBlock(this.exam, this.totalNum)
  }

  /** The numbers are hidden meanwhile, so that nobody thinks ahead. */
  pauseGame(): void {
    // Also drops the timer that lifts a delay and any tap waiting for its retry. `playGame` brings
    // back the former from its stored end.
    timers.clearAll(this)
    this.shade.set({ visible: true, zOrder: 999 })
    this.playBtn.set({ visible: true, zOrder: 1000 })
    music.stop()
    for (const tile of this.tiles) tile.label = '99'
    this._paused = true
  }

  playGame(): void {
    const { bFalseDelaying, falseDelayFinish } = GameData24.inst
    this.shade.visible = this.playBtn.visible = false
    timers.everyTick(this, this.step)
    timers.loop(1000, this, this.countSecond)
    // The end is kept as a point in time, so what is left of the delay can be worked out after the
    // timer was dropped.
    if (bFalseDelaying) timers.once(falseDelayFinish - timers.now(), this, this.liftBlock)
    music.play(tune)
    for (const tile of this.tiles) tile.label = String(tile.data.num)
    this._paused = false
  }

  onClickBtn(tile: Tile, event?: PointerInfo): void {
    event?.stop()
    if (GameData24.inst.bFalseDelaying) {
      effects.play(sounds.warning)
      this.showDelayTip()
    } else if (this.synClickBtn) {
      // `finally` frees the lock even if judging throws; otherwise later taps would retry every 25
      // ms without end.
      this.synClickBtn = false
      try {
        this.check_result(tile)
      } finally {
        this.synClickBtn = true
      }
    } else timers.once(25, this, () => this.onClickBtn(tile))
  }

  check_result(tile: Tile): void {
    const first = this.prevSelectBtn
    // The second tap clears the memory whatever its outcome. Both tiles lose their mark then; the
    // same tile tapped twice is just let go.
    this.prevSelectBtn = first ? undefined : tile
    for (const each of [first ?? tile, tile]) each.selected = !first
    if (!first || first === tile) {
      effects.play(sounds.tap)
      return
    }
    // `makes24` wants the larger number first: 5 and 19 become lo 5 and hi 19 in whichever order
    // they were tapped.
    const [lo, hi] = [first, tile].map(({ data }) => Math.trunc(data.num)).sort((a, b) => a - b)
    if (makes24(hi, lo)) {
      // Must come before `gameRight`, which stores the deleted tiles and counts them to see
      // whether the block is over.
      this.vanish([tile, first])
      this.gameRight(hi, lo)
    } else this.refusePair()
  }

  /** Two tiles of different items may make 24 as well: they go, and solve nothing. */
  gameRight(hi: number, lo: number): void {
    const { exam } = this
    const { deletedBoxes, allBoxes } = GameData24.inst
    const ms = bookTime(exam)
    const item = itemOf(this.questionIdxs, hi, lo)
    if (item) {
      this.resultCurrent.push(item.idx)
      exam.confirmResultOne(ms, { idx: item.idx, ua: String(hi + lo), r: 'T' }, this.totalNum)
      // Taken out so that another pair with the same numbers solves the next such item, not this
      // one again.
      this.questionIdxs.splice(item.at, 1)
    }
    // Stored even if no item was solved, or the tiles would come back after a reload.
    storeProgress(exam, 'game24Point', { point24CacheData: this.resultCurrent, point24Delete: deletedBoxes })
    // The block ends when no tile is left, not when each item is solved: pairs of mixed items can
    // leave some open.
    if (deletedBoxes.length >= allBoxes.length) this.confirm()
  }

  showDelayTip(): void {
    showDelayBanner(this, GameData24.inst.falseDelayFinish - timers.now())
  }

  private get tiles(): Tile[] {
    // A new array each time, so a loop over it may recover tiles without skipping any.
    return this.mainPanel.children.filter(child => child instanceof Tile)
  }

  private step(): void {
    const frames = timers.delta / frameTime
    // Ticks of 10 ms are 0.6 frames: the first lets nothing in, the second brings the sum to 1.2,
    // lets in once and keeps 0.2. Falling needs no whole frames and takes the fraction as it is.
    for (this.restOfFrame += frames; this.restOfFrame >= 1; this.restOfFrame--) this.letIn()
    fall(this.tiles, this.btnSpeed * frames, this.geometry)
  }

  private letIn(): void {
    const { geometry, btnSpeed: speed } = this
    const isGone = (index: number) => GameData24.inst.isBoxDeleted(index)
    const column = enteringColumn(this, {
      speed,
      pitch: geometry.pitch,
      isWaiting: this.nums.length > 0,
      isGone,
    })
    // Column 0 is a valid one, hence the comparison with undefined.
    if (column === undefined) return
    const tile = this.mainPanel.addChild(Tile.take(this.nums.splice(0, 1)[0], column, geometry))
    tile.on('click', this, this.onClickBtn, [tile])
  }

  private countSecond(): void {
    this.usetimeLabel.text = `用时:${CommonUtils.formateTime2(++this.usetime * 1000)}`
    // Every 30 s the speed grows by 0.1. It is counted in whole tenths, 200 + 1 and then / 10, so
    // that rounding errors don't add up.
    if (this.usetime % 30 === 0) this.btnSpeed = (Math.round(this.btnSpeed * 10) + 1) / 10
  }

  private vanish(pair: readonly Tile[]): void {
    this.score += 10
    this.scoreLabel.text = `分数:${this.score}`
    for (const [i, tile] of pair.entries()) {
      GameData24.inst.addDeleteBox(tile.data.index)
      // The place is read before `recover` takes the tile off the board.
      this.bursts[i].playAt(tile.middle)
      tile.recover()
    }
    effects.play(sounds.right)
  }

  private refusePair(): void {
    const data = GameData24.inst
    effects.play(sounds.warning)
    if (data.falseDelay <= 0) return
    // With a sanction of 500 the delay is 800, with 2000 it is 2000; one of 0 has returned above
    // and blocks nothing.
    const delay = Math.max(data.falseDelayDefault, data.falseDelay)
    data.bFalseDelaying = true
    data.falseDelayFinish = timers.now() + delay
    timers.once(delay, this, this.liftBlock)
  }

  private liftBlock(): void {
    GameData24.inst.bFalseDelaying = false
  }
}
