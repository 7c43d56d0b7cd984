import { ease, stage, timers, tweens } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { game } from '../../Game.ts'
import { $_RANK, $_USER, type RankRow } from '../../state/round.ts'
import { rankEndUI } from '../../ui/rankEnd.ts'
import { finalRows } from '../ranking/finalRanking.ts'
import { throwConfetti } from './confetti.ts'
import { RankEndItem } from './RankEndItem.ts'

/** From one row to the next. */
const pitch = 84
/** More than the list has room for. */
const itemCount = 13
/** What stays in sight above the own row, and how long the best are seen before it. */
const rowsAbove = 5
const topTime = 2500

/** To be loaded before the end, so that the screen opens whole. */
export const endPictures = [
  'img/pk/bg-rank.png',
  'img/pk/bg-line.png',
  ...[1, 2, 3, 4].map(place => `img/pk/rosette-${place}.png`),
]

/** The ranking at the end of a round. However long it is, only the rows in view exist. */
export class RankEnd extends rankEndUI {
  private readonly dataList: readonly RankRow[]
  private shownPoints = 0
  private readonly items = Array.from({ length: itemCount }, () => this.pList.addChild(new RankEndItem()))

  /** `leave` leads to the next waiting room. */
  constructor(rows: readonly RankRow[], leave: () => void) {
    super()
    this.name = 'Page_RankEnd'
    this.dataList = finalRows(rows, $_RANK)
    this.reach.height = this.dataList.length * pitch
    const { scroll } = this.pList
    if (scroll) Object.assign(scroll, { barVisible: false, overshoot: 50, returnTime: 200 })
    this.showRows()
    // Last in a frame, when the list has moved.
    timers.everyTick(this, () => timers.later(this, this.showRows))
    this.enter()

    this.sureBtn.on('click', this, () => {
      game.clickAudioPlay()
      leave()
    })
    const own = this.dataList.find(({ id }) => id === $_USER.id)
    if ($_RANK.viewPoint === 'teacher') {
      this.resultBtn.visible = true
      this.resultBtn.on('click', this, this.onResultBtnClick)
    } else if (own) this.celebrate(own)
  }

  /** Fills the rows that have come into view. */
  private showRows(): void {
    const first = Math.max(0, Math.floor((this.pList.scroll?.value ?? 0) / pitch))
    for (let index = first; index < first + itemCount; index++) {
      const item = this.items[index % itemCount]
      if (item.index === index) continue
      item.index = index
      item.y = index * pitch
      item.visible = index < this.dataList.length
      if (item.visible) item.show(this.dataList[index])
    }
  }

  private onResultBtnClick(): void {
    const { roomId, roundId, round } = $_RANK
    GApi.post('showPkResult', { roomId, roundId, round })
  }

  /** Points as they are counted up. */
  get points(): number {
    return this.shownPoints
  }

  set points(value: number) {
    this.shownPoints = value
    this.ownScore.text = `+${Math.round(value)}`
  }

  /** The rows come in one after the other, from the top. */
  private enter(): void {
    const items = [...this.items].sort((a, b) => a.index - b.index)
    for (const [k, item] of items.entries()) {
      item.set({ x: 150, alpha: 0 })
      tweens.to<RankEndItem>(item, { x: 0, alpha: 1 }, 350, { ease: ease.cubicOut, delay: 60 * k })
    }
  }

  /** The own place and points, and the list moved to the own row. */
  private celebrate({ rank, score }: RankRow): void {
    const { ownBox, rosette, ownRank, ownScore, robot } = this
    ownBox.visible = true
    ownRank.text = String(rank)
    rosette.set({
      skin: `img/pk/rosette-${Math.min(rank, 4)}.png`,
      scaleX: 0,
      scaleY: 0,
      rotation: -90,
    })
    const turn = { scaleX: 1, scaleY: 1, rotation: 0 }
    tweens.to<typeof rosette>(rosette, turn, 600, { ease: ease.backOut, delay: 500 })
    robot.play()

    ownScore.visible = score > 0
    if (score > 0) {
      this.points = 0
      tweens.to<RankEnd>(this, { points: score }, 1000, { ease: ease.quadOut, delay: 900 })
      timers.once(600, this, this.rain)
    }
    if (rank * pitch > this.pList.height) timers.once(topTime, this, this.showOwnRow, [rank])
  }

  /** The rows about the own one take the place of the first, unless the player has begun to scroll. */
  private showOwnRow(rank: number): void {
    const { scroll } = this.pList
    if (scroll?.value !== 0) return
    scroll.value = Math.min((rank - 1 - rowsAbove) * pitch, scroll.max)
    this.showRows()
    this.enter()
  }

  private rain(): void {
    const { x, y } = this.fromStage({ x: 0, y: 0 })
    const end = this.fromStage({ x: stage.width, y: stage.height })
    throwConfetti(this, { x, y, width: end.x - x, height: end.y - y })
  }
}
