/*
 * Judges a tap on one cell by comparing the cell's order number with the shared `numOrder`. The
 * right cell moves `numOrder` on and announces itself; a wrong one changes its look until a timer
 * calls `reset`. Cells are pooled, so `setNum` has to restore a used one and `leave` has to end
 * what still runs.
 */
import { ease, timers, tweens } from '#stage'
import { UI_BeeBox } from '../../bindings/schulteGame.ts'
import { Dispatcher } from '../utils/Events/Dispatcher.ts'
import { EventName } from '../utils/Events/EventName.ts'
import { GameData } from './GameData.ts'
import { isInHexagon } from './lattice.ts'

const looks = { normal: 0, solved: 1, wrong: 2 }

/** A cell of the honeycomb. */
export class BeeBox {
  readonly mainWindow = UI_BeeBox.createInstance()
  /** Its order number. */
  num = 0

  constructor() {
    const { mainWindow } = this
    mainWindow.hitShape = point => isInHexagon(point, mainWindow)
    mainWindow.on('click', this, this.onClick)
  }

  setNum(num: number, text = ''): void {
    this.num = num
    // A whole honeycomb is dealt in one frame.
    this.mainWindow.info.lettering.expectFigures()
    this.mainWindow.info.text = text || String(num)
    this.reset()
  }

  setPosition(x: number, y: number): void {
    this.mainWindow.set({ x, y })
  }

  flyTo(x: number, y: number, seconds: number): void {
    tweens.to(this.mainWindow, { x, y }, seconds * 1000, { ease: ease.quadOut })
  }

  /** Also ends the sanction of the whole lattice. */
  reset(): void {
    const { status, color, NormalEffect } = this.mainWindow
    GameData.inst.bFalseDelaying = false
    status.page = looks.normal
    color.page = 0
    NormalEffect.play()
  }

  show(): void {
    this.mainWindow.visible = true
  }

  hide(): void {
    this.mainWindow.visible = false
  }

  /** Before it goes back to the pool. */
  leave(): void {
    const { mainWindow } = this
    // A `reset` still pending would otherwise strike the cell after it has been dealt again, and
    // lift a sanction of the new board.
    timers.clearAll(this)
    tweens.stopAll(mainWindow)
    mainWindow.RightEffect.stop()
    mainWindow.WrongEffect.stop()
    mainWindow.removeSelf()
  }

  onClick(): void {
    const data = GameData.inst
    const { mainWindow } = this
    if (data.bFinish) return
    if (data.bFalseDelaying) Dispatcher.dispatchEvent(EventName.NumWrongDelayTip)
    else if (mainWindow.status.page === looks.normal) {
      // Adding it again brings the cell to the front, so its neighbours don't cover the effect.
      mainWindow.parent?.addChild(mainWindow)
      if (this.num === data.numOrder) this.solve()
      else this.sanction()
    }
  }

  private solve(): void {
    GameData.inst.numOrder = this.num + 1
    this.mainWindow.status.page = looks.solved
    this.mainWindow.RightEffect.play()
    Dispatcher.dispatchEvent(EventName.NumDispear, this.num)
  }

  private sanction(): void {
    const data = GameData.inst
    // With `falseDelay` 500 the cell stays wrong for 1300 ms and the others stay open; with 2000
    // all cells are blocked for 2000 ms.
    const delay = Math.max(data.falseDelayDefault, data.falseDelay)
    this.mainWindow.status.page = looks.wrong
    this.mainWindow.WrongEffect.play()
    data.bFalseDelaying = data.falseDelay > data.falseDelayDefault
    data.falseDelayFinish = timers.now() + delay
    timers.once(delay, this, this.reset)
    Dispatcher.dispatchEvent(EventName.NumWrong)
  }
}
