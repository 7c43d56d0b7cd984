/*
 * Lays shuffled consecutive numbers on honeycomb cells and takes them off as they are tapped in
 * ascending order. A start writes the numbers into the caller's data, builds the cells and shows
 * the view. Each tap is then checked against the head of numberList, which shrinks together with
 * gridList. When the last number goes, the callback runs; hiding the view is left to the host.
 */
import { log } from '#common/log'
import { Image, stage, timers } from '#stage'
import { Game } from '../../Game.ts'
import { Util } from '../../Util/Util.ts'
import { honeycombGridUI } from '../../ui/smallLayouts.ts'
import { buildComb, cellSkins, type HoneyCell } from './cells.ts'
import { type SchulteOptions, schulteNumbers } from './rules.ts'

/** How long a wrong tap keeps all taps away. */
const penalty = 500

/** Numbers on a honeycomb, to be tapped from the smallest up. It tells only its host that they are. */
export class Schulte extends honeycombGridUI {
  /** Those still to tap, ascending. */
  numberList: number[] = []
  gridList = new Map<number, HoneyCell>()
  callback = (): void => {}
  lock = false
  paddWidth = 100
  paddHeight = 50
  private readonly rightAudio = Game.sound('right1')
  private readonly wrongAudio = Game.sound('wrong1')

  constructor() {
    super()
    const { width, height } = stage
    this.bg.set({ width, height })
    this.addChild(new Image()).set({
      skin: 'ui/schulte-tips.png',
      x: 50,
      y: height - 95,
      width: 823,
      height: 45,
    })
    this.visible = false
  }

  start({ data, totalGrid, column, paddW, paddH }: SchulteOptions, callback = (): void => {}): void {
    // A start that gives no padding keeps that of the start before, or the field's default.
    this.paddWidth = paddW ?? this.paddWidth
    this.paddHeight = paddH ?? this.paddHeight
    this.callback = callback
    const keys = Object.keys(data).map(Number)
    this.numberList = schulteNumbers(keys.length)
    // A copy is shuffled, so numberList stays ascending for onTap. With keys 2, 4, 5, 7 and the
    // order 3, 1, 4, 2, key 2 gets 3 and key 7 gets 2.
    for (const [k, number] of Util.shuffleArray([...this.numberList]).entries()) data[keys[k]] = number
    // Keys count from 1 but places from 0: in 4 columns key 7 becomes place 6, the third cell of
    // the second row.
    const places = keys.filter(key => key <= totalGrid).map(key => key - 1)
    const comb = { places, column, paddW: this.paddWidth, paddH: this.paddHeight }
    this.gridList = buildComb(this.gridContainer, comb, place => this.onTap(place))
    for (const [place, cell] of this.gridList) cell.write(data[place + 1])
    this.show()
  }

  show(): void {
    this.set({ zOrder: 2, visible: true })
  }

  hide(): void {
    this.gridContainer.destroyChildren()
    this.gridList.clear()
    this.set({ zOrder: -1, visible: false })
  }

  /** It offers what a view does, but has nothing to end and no keys. */
  stop(): void {}
  lockReply(): void {}
  unlockReply(): void {}

  private onTap(place: number): void {
    const cell = this.gridList.get(place)
    if (this.lock || !cell) return
    if (Number(cell.num.text) !== this.numberList[0]) {
      this.lock = true
      this.wrongAudio.play()
      cell.skin = cellSkins.wrong
      timers.once(penalty, this, this.unlock)
      return
    }
    this.rightAudio.play()
    cell.destroy()
    this.gridList.delete(place)
    // The check above proved this number to be the head.
    this.numberList.shift()
    if (this.numberList.length > 0) return
    log.info('[Schulte] every number is tapped')
    this.callback()
  }

  private unlock(): void {
    this.lock = false
  }
}
