/*
 * Connects an exam with the honeycomb's windows. `start` turns the setting and the exam's items
 * into the shared `GameData`, and `show` then listens for events and opens the first window. From
 * there events drive the game: each solved cell is booked and stored as progress, and `BOX_FINISH`
 * ends the block. The stored order numbers let a later `start` go on where the block was left.
 */
import { log } from '#common/log'
import { timers } from '#stage'
import { packages, uiRoot } from '#stage/packages'
import { commonBinder } from '../../bindings/common.ts'
import { schulteGameBinder } from '../../bindings/schulteGame.ts'
import { schulteWelcomeBinder } from '../../bindings/schulteWelcome.ts'
import type { ExamHost, TemplateView } from '../../model/contract.ts'
import type { ContestTemplateSetting } from '../../model/records.ts'
import { Util } from '../../Util/Util.ts'
import {
  blockItems,
  bookTime,
  dropProgress,
  endBlock,
  stopFeedback,
  storedNumbers,
  storeProgress,
} from '../booking.ts'
import { sanctionOf } from '../sanction.ts'
import { Dispatcher } from '../utils/Events/Dispatcher.ts'
import { EventName } from '../utils/Events/EventName.ts'
import { WindowFactory, WindowName } from '../windowFactory/WindowFactory.ts'
import { BoxWindow } from './BoxWindow.ts'
import { GameData } from './GameData.ts'
import { GameWindow } from './GameWindow.ts'
import { lvlConfig } from './lattice.ts'
import { WelcomeWindow } from './WelcomeWindow.ts'

/** The honeycomb game as a view of the exam. It is no node itself: its windows lie in `uiRoot`. */
export class GameSchulte implements TemplateView {
  readonly templateId = 'gameSchulte'
  readonly root = uiRoot
  width = 0
  totalNum = 0
  /** The block's items in the order of taps: index in the exam, and number. */
  questionIdxs: { idx: number; a: number }[] = []
  isReplyLocked = false

  constructor(readonly exam: ExamHost) {
    // The packages stay registered, so the windows are made once and shared by later games.
    if (!packages.has('schulteGame')) makeWindows()
  }

  start(setting: ContestTemplateSetting, index = this.exam.current): void {
    const { exam } = this
    const data = GameData.inst
    exam.quesStartTime = timers.now()
    exam.current = index
    this.totalNum = setting.totalNum ?? 0
    data.gameLevel = setting.schulteLevel ?? -1
    data.bMaxToMin = setting.schulteSort === 'desc'
    data.bCountLife = false
    // 0.5 becomes 500 ms. Without a setting it is 0, and only the default time of a wrong cell
    // remains.
    data.falseDelay = sanctionOf(setting.errorSanctionTime)
    data.deletedBoxes = storedNumbers(exam, 'schulteDelete')

    // A level without a row leaves the end of the slice undefined, which keeps all items.
    const items = blockItems(exam, this.totalNum).slice(0, lvlConfig[data.gameLevel]?.max)
    const numbers = items.map(({ q }) => Number(q))
    // Position k holds the item with order number k + 1. For 7, 5, 8, 6 in rising order the
    // indexes are 1, 3, 0, 2. The cells' own order numbers must follow the same order, or a tap
    // would book another item.
    this.questionIdxs = items
      .map(({ idx }, k) => ({ idx, a: numbers[k] }))
      .sort((one, other) => one.a - other.a)
    if (data.bMaxToMin) this.questionIdxs.reverse()
    data.minVal = Math.min(...numbers) - 1
    // Shuffled anew at each start. Progress survives this because it holds order numbers, not
    // places on the board.
    data.numArr = Util.shuffleArray(numbers)
    // Comes last, as the windows read what was set above.
    this.show()
  }

  show(): void {
    this.root.visible = true
    for (const [type, handler] of this.handlers) Dispatcher.addEventListener(type, this, handler)
    WindowFactory.s_instance.openWindow(WindowName.WelcomeWindow)
  }

  hide(): void {
    const windows = WindowFactory.s_instance
    for (const [type, handler] of this.handlers) Dispatcher.removeEventListener(type, this, handler)
    // Still open, it would start the game in the next frame.
    if (windows.getWindowItemInfoActive(WindowName.WelcomeWindow))
      windows.closeWindow(WindowName.WelcomeWindow)
    // The game's own handlers are off by now, so nothing that closing sets off can be booked or
    // end the block.
    Dispatcher.dispatchEvent(EventName.Schulte_Game_Close)
    this.stop()
  }

  stop(): void {
    stopFeedback(this.exam)
    this.unlockReply()
  }

  lockReply(): void {
    this.isReplyLocked = true
  }

  unlockReply(): void {
    this.isReplyLocked = false
  }

  lastOver(): void {
    log.debug('[GameSchulte lastOver] solved:', GameData.inst.deletedBoxes)
    dropProgress(this.exam)
  }

  /**
   * The array is new at each call but the methods in it are the same, so `hide` removes just what
   * `show` added.
   */
  private get handlers() {
    return [
      [EventName.BOX_FINISH, this.onFinish],
      [EventName.NumWrong, this.onWrong],
      [EventName.NumDispear, this.onSolved],
    ] as const
  }

  private onSolved(order: number): void {
    const { exam } = this
    const solved = GameData.inst.deletedBoxes
    const ms = bookTime(exam)
    // A repeated order number still books its time, but its item is not confirmed twice.
    if (!solved.includes(order)) {
      // Order numbers start at 1: with rising numbers, order 3 of 7, 5, 8, 6 is the 7 at index 0.
      const { idx, a } = this.questionIdxs[order - 1]
      solved.push(order)
      exam.confirmResultOne(ms, { idx, ua: a, r: 'T' }, this.totalNum)
    }
    storeProgress(exam, 'gameSchulte', { schulteDelete: solved })
  }

  private onWrong(): void {
    log.debug('[GameSchulte onWrong] expected:', GameData.inst.numOrder)
  }

  private onFinish(isWon: boolean): void {
    // Set before the block ends, since the cells ignore taps from here on.
    GameData.inst.bFinish = true
    GameData.inst.bWin = isWon
    endBlock(this.exam, this.totalNum)
    // After a board the scene turns to its keypad for a question of its own, which would stay on screen at the end.
    queueMicrotask(() => GameWindow.s_instance?.showGame())
  }
}

function makeWindows(): void {
  const binders = {
    common: commonBinder,
    schulteGame: schulteGameBinder,
    schulteWelcome: schulteWelcomeBinder,
  }
  for (const [name, binder] of Object.entries(binders)) {
    packages.add(`fui/${name}`)
    binder.bindAll()
  }
  // The windows create their components, so the packages must be added and bound by now.
  WelcomeWindow.setInstance(WindowName.WelcomeWindow)
  GameWindow.setInstance(WindowName.GameWindow)
  BoxWindow.setInstance(WindowName.BoxWindow)
}
