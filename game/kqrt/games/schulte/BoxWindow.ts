/*
 * Lays a block's numbers out as pooled cells, and closes itself once the cell with the last order
 * number is solved. `Open` draws the board from `GameData`, hides what was solved before and only
 * then listens for events of the cells; `Close` gives the cells back and stops listening. The end
 * is reported as `BOX_FINISH`, after the window has closed.
 */
import { log } from '#common/log'
import { pool, stage, timers } from '#stage'
import { UI_BoxWindow } from '../../bindings/schulteGame.ts'
import { delayTip } from '../sanction.ts'
import { Dispatcher } from '../utils/Events/Dispatcher.ts'
import { EventName } from '../utils/Events/EventName.ts'
import { type NamedWindow, registered, WindowFactory, WindowName } from '../windowFactory/WindowFactory.ts'
import { BeeBox } from './BeeBox.ts'
import { GameData } from './GameData.ts'
import { fitted, type Level, lvlConfig, orderNumbers, type Place, placesOf } from './lattice.ts'

const finishDelay = 600

/** The honeycomb: deals the block's numbers to its cells, and tells when the last one is solved. */
export class BoxWindow implements NamedWindow {
  static s_instance: BoxWindow | undefined
  readonly lvlConfig = lvlConfig
  readonly hexSideLength = 200
  windowName = ''
  /** In the order of drawing. */
  beeArr: BeeBox[] = []
  numHexagonsX = 0
  numHexagonsY = 0
  total = 0
  startNum = 0

  constructor(readonly mainWindow: UI_BoxWindow) {
    mainWindow.mouseThrough = true
  }

  /**
   * Makes and registers the window on the first call; later calls return that one and ignore the
   * name.
   */
  static setInstance(name: string): BoxWindow {
    BoxWindow.s_instance ??= registered(name, new BoxWindow(UI_BoxWindow.createInstance()))
    return BoxWindow.s_instance
  }

  Open(): void {
    const level = lvlConfig[GameData.inst.gameLevel]
    const { tipAni, tipBg, gameRollTip } = this.mainWindow
    if (level) {
      this.draw(level)
      this.restore()
      Dispatcher.addEventListener(EventName.NumDispear, this, this.checkFinish)
      Dispatcher.addEventListener(EventName.NumWrongDelayTip, this, this.showDelayTip)
    } else log.warn('lvlConfig is null')
    tipAni.stop()
    tipBg.alpha = gameRollTip.alpha = 0
  }

  Close(): void {
    this.recover()
    this.mainWindow.removeSelf()
    Dispatcher.removeEventListener(EventName.NumDispear, this, this.checkFinish)
    Dispatcher.removeEventListener(EventName.NumWrongDelayTip, this, this.showDelayTip)
  }

  private recover(): void {
    // A `finish` still waiting from the previous board would close the next one.
    timers.clear(this, this.finish)
    for (const cell of this.beeArr) {
      cell.leave()
      pool.give('BeeBox', cell)
    }
    this.beeArr = []
  }

  private draw(level: Level): void {
    const { numArr, bMaxToMin, minVal } = GameData.inst
    // Places and numbers are both cut to the shorter of the two, so four numbers fill the first
    // four places.
    const places = placesOf(level, this.hexSideLength).slice(0, numArr.length)
    // The numbers 7, 5, 8, 6 get the orders 2, 4, 1, 3 when the largest comes first.
    const orders = orderNumbers(numArr.slice(0, places.length), bMaxToMin)
    const size = { width: 0, height: 0 }
    this.recover()
    // This takes the delay tip off as well; `showDelayTip` adds it again when it is needed.
    this.mainWindow.removeChildren()
    this.numHexagonsX = level.numHexagonsX
    this.numHexagonsY = level.numHexagonsY
    this.total = places.length
    this.startNum = minVal
    for (const [h, place] of places.entries()) {
      const cell = pool.take('BeeBox', () => new BeeBox())
      this.beeArr.push(cell)
      const { width, height } = this.mainWindow.addChild(cell.mainWindow)
      cell.show()
      cell.setNum(orders[h], String(numArr[h]))
      flyIn(cell, place)
      // Measured at the resting places, not where the cells start their flight, so the random
      // start doesn't affect the fit.
      size.width = Math.max(size.width, place.x + width)
      size.height = Math.max(size.height, place.y + height)
    }
    this.mainWindow.set(fitted(size, stage))
  }

  private restore(): void {
    const data = GameData.inst
    const solved = data.deletedBoxes
    // Cells are solved strictly in order, so the count gives the next one: after 1, 2, 3 it is 4.
    data.numOrder = solved.length + 1
    // Hidden cells stay in `beeArr` and so return to the pool; `draw` shows them again when they
    // are next dealt.
    for (const cell of this.beeArr) if (solved.includes(cell.num)) cell.hide()
    // No tap is left that could end it.
    if (solved.length > 0 && solved.length >= this.total) timers.later(this, this.finish)
  }

  private checkFinish(order: number): void {
    // Only the cell whose turn it is can be solved, so the highest order number means that none is
    // left.
    if (order === this.total) timers.once(finishDelay, this, this.finish)
  }

  private finish(): void {
    // Closed before the event goes out, so that a listener may open the next board without having
    // it closed again.
    WindowFactory.s_instance.closeWindow(WindowName.BoxWindow)
    Dispatcher.dispatchEvent(EventName.BOX_FINISH, true)
  }

  private showDelayTip(): void {
    const { mainWindow } = this
    const { tipBg, gameRollTip, tipAni } = mainWindow
    // The window is fitted to the stage, so the middle of the stage has to be converted to its own
    // coordinates.
    const { x } = mainWindow.fromStage({ x: stage.width / 2, y: 0 })
    const remaining = GameData.inst.falseDelayFinish - timers.now()
    // Added again on each call, since a tapped cell has moved itself to the front and would cover
    // the tip.
    mainWindow.addChild(tipBg).x = x
    mainWindow.addChild(gameRollTip).set({ x, text: remaining > 0 ? delayTip(remaining) : '' })
    if (remaining > 0) tipAni.play()
  }
}

/** About half of the cells swarm in from all sides, the others follow column by column. */
function flyIn(cell: BeeBox, { x, y, column, slot }: Place): void {
  const stray = (): number => Math.random() * 1800 - 900
  // A swarming cell flies for 0.1 to 1.2 seconds. For the others, column 3 and slot 2 give 0.1 +
  // 0.3 + 0.4 = 0.8 seconds plus up to 0.5; the cap of 1.5 keeps each flight within 2 seconds.
  if (Math.random() > 0.5) {
    cell.setPosition(y + stray(), x + stray())
    cell.flyTo(x, y, 0.1 + 1.1 * Math.random())
  } else cell.flyTo(x, y, Math.min(0.1 + 0.1 * column + 0.2 * slot, 1.5) + 0.5 * Math.random())
}
