/*
 * Runs a matching game over a block of the exam's questions at once. `start` deals the cards into
 * `GameDataBead`, takes over stored progress and lays out a tile for each card that is left.
 * `onTap` then gathers two tiles of different kinds and lets the data decide: `solve` books and
 * stores the pair, `refuse` blocks taps for a while. When no pair is left, `finish` ends the
 * block. Dealing has to come out the same after a reload, because progress is stored as places on
 * the board.
 */
import { randomInt } from '#common/numbers'
import { Box, Label, loader, timers } from '#stage'
import { effects } from '#stage/sound'
import type { ExamHost, TemplateView } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { SeededRandom } from '../../Util/SeededRandom.ts'
import { BeadDigitConnectUI } from '../../ui/BeadDigitConnectUI.ts'
import { viewLift } from '../../ui/examUI.ts'
import { Burst } from '../Burst.ts'
import {
  type BlockItem,
  blockItems,
  bookTime,
  dropProgress,
  endBlock,
  storedNumbers,
  storeProgress,
} from '../booking.ts'
import { gameView } from '../gameView.ts'
import { hideDelayBanner, sanctionOf, showDelayBanner } from '../sanction.ts'
import { sounds } from '../sounds.ts'
import { CardTile, skins } from './CardTile.ts'
import { GameDataBead } from './GameDataBead.ts'

/** The board lies between the exam's heading and the line that explains the game. */
const room = { top: 128, height: 836, margin: 56 }
const gap = 12
/**
 * Limits a cell, not a tile, which is smaller by `gap`.
 */
const largest = { width: 290, height: 260 }
/** Time for the last pair to burst. */
const finishDelay = 500

/** Each number lies on the board twice, in digits and in beads; the student taps the two that belong together. */
export class BeadDigitConnect extends gameView(BeadDigitConnectUI) implements TemplateView {
  readonly templateId = 'beadDigitConnect'
  readonly data = GameDataBead.inst
  totalNum = 0
  /**
   * The first tile of a pair, while the second is awaited.
   */
  private chosen: CardTile | undefined
  /**
   * In milliseconds, whereas the setting's 0.5 stands for half a second. At 0 or less a wrong pair
   * doesn't block.
   */
  private sanction = 0
  /** When the sanction of a wrong pair ends; 0 while there is none. */
  private blockedUntil = 0
  private readonly board = this.addChild(new Box())
  private readonly bursts = {
    beads: this.addChild(new Burst('anis/btn_explode.ani')),
    digits: this.addChild(new Burst('anis/sum24_right.ani')),
  }

  constructor(exam: ExamHost) {
    super(exam)
    const hint = { text: '点一个数字，再点和它一样的算珠', font: 'SimHei', fontSize: 38, color: '#fff3d6' }
    this.bg.set({ visible: true, sizeGrid: '90,90,90,90', left: 0, right: 0, top: 0, bottom: -viewLift })
    this.addChild(new Label().set({ ...hint, left: room.margin + 20, y: 978 }))
    this.progressBar.set({ left: 700, right: room.margin + 20, y: 986 })
    // The exam's clock knows no pause.
    this.pauseBtn.visible = false
    void loader.load([...Object.values(skins), sounds.tap, sounds.right])
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    super.start(setting, index)
    const { exam } = this
    // Clears the tiles, the choice and the block of the last board, as the same view can be
    // started again.
    this.stop()
    this.totalNum = Math.max(1, setting.totalNum ?? 1)
    this.sanction = sanctionOf(setting.errorSanctionTime)
    const items = blockItems(exam, this.totalNum)
    // In a contest all players get the same board, and get it again after a reload.
    const seed = exam.isPractice ? randomInt(2 ** 31) : items.map(({ q }) => q).join()
    this.data.deal(items, new SeededRandom(seed))
    // Must follow the deal, since the stored places mean something only on a board that is already
    // laid.
    this.data.resume(storedNumbers(exam, 'beadDigitConnectCacheData'), storedNumbers(exam, 'beadDigitDelete'))
    // Without a column count, or with 0, the board is made about twice as wide as high in cells:
    // three questions give ceil(sqrt(12)) = 4 columns for their six cards.
    this.deal(setting.xNum || Math.ceil(Math.sqrt(4 * items.length)))
    this.show()
    // A reload may come after the last pair was stored but before the block ended. Finishing is
    // put off so that it doesn't happen within `start`.
    if (this.data.left === 0) timers.later(this, this.finish)
  }

  override stop(): void {
    super.stop()
    this.chosen = undefined
    this.liftBlock()
    this.board.destroyChildren()
    for (const burst of Object.values(this.bursts)) burst.end()
  }

  /** Each pair was booked when it went. */
  lastOver(): void {
    dropProgress(this.exam)
  }

  private deal(columns: number): void {
    const { cards, deletedBoxes, left } = this.data
    const rows = Math.ceil(cards.length / columns)
    const width = Math.min(largest.width, (this.width - 2 * room.margin) / columns)
    const height = Math.min(largest.height, room.height / rows)
    // Solved cards leave a gap instead of closing up, so the others stay where the player saw
    // them.
    for (const card of cards.filter(({ place }) => !deletedBoxes.includes(place))) {
      const [column, row] = [card.place % columns, Math.floor(card.place / columns)]
      // Positions are the middles of cells, counted from the centre: three columns 290 wide lie at
      // -290, 0 and 290.
      const x = this.width / 2 + (column - (columns - 1) / 2) * width
      const y = room.top + room.height / 2 + (row - (rows - 1) / 2) * height
      const tile = this.board.addChild(new CardTile(card, { x, y, width: width - gap, height: height - gap }))
      tile.on('click', this, this.onTap, [tile]).appear(20 * (column + row))
    }
    this.progressBar.value = left
  }

  /** A second tile of the same kind is a change of mind, not a wrong pair. */
  private onTap(tile: CardTile): void {
    const first = this.chosen
    // A refused pair has already cleared `chosen`, so a tap during the block has nothing to lose
    // and only shows the time that remains.
    if (this.blockedUntil) {
      effects.play(sounds.warning)
      showDelayBanner(this, this.blockedUntil - timers.now())
      return
    }
    // The first tile is let go in every case; only a lone tile is chosen again below.
    first?.choose(false)
    this.chosen = undefined
    if (first && first.card.isBeads !== tile.card.isBeads) {
      const item = this.data.take(first.card, tile.card)
      if (item) this.solve(item, [first, tile])
      else this.refuse([first, tile])
      return
    }
    // A second tap on the chosen tile leaves nothing chosen.
    if (tile !== first) this.chosen = tile
    this.chosen?.choose(true)
    effects.play(sounds.tap)
  }

  private solve({ idx, q }: BlockItem, pair: readonly CardTile[]): void {
    const { exam, data } = this
    for (const tile of pair) {
      // A scale of 1 belongs to a tile of 200, so one 278 wide gets 1.39. The burst takes its
      // place from the tile, which is therefore destroyed afterwards.
      const size = { scaleX: tile.width / 200, scaleY: tile.height / 200 }
      this.bursts[tile.card.isBeads ? 'beads' : 'digits'].set(size).playAt(tile)
      tile.destroy()
    }
    effects.play(sounds.right)
    this.progressBar.value = data.left
    exam.confirmResultOne(bookTime(exam), { idx, ua: q, r: 'T' }, this.totalNum)
    // Stored after each pair under the names that `start` reads, so a reload loses no pair that
    // was booked.
    storeProgress(exam, 'beadDigitConnect', {
      beadDigitConnectCacheData: data.solved,
      beadDigitDelete: data.deletedBoxes,
    })
    if (data.left === 0) timers.once(finishDelay, this, this.finish)
  }

  private refuse(pair: readonly CardTile[]): void {
    for (const tile of pair) tile.refuse()
    effects.play(sounds.warning)
    if (this.sanction <= 0) return
    // The end is kept rather than a flag, so that the banner can count: with a sanction of 500, a
    // tap after 200 ms shows 300.
    this.blockedUntil = timers.now() + this.sanction
    timers.once(this.sanction, this, this.liftBlock)
  }

  private liftBlock(): void {
    // Also called by `stop`, so that a block doesn't carry over to the next board.
    this.blockedUntil = 0
    hideDelayBanner(this)
  }

  private finish(): void {
    endBlock(this.exam, this.totalNum)
  }
}
