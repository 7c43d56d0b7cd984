/*
 * Brings a running contest game into a state that the exam doesn't lead to, such as a pause, a
 * lost run or a result. The honeycomb functions first wait in frameAlone, which closes the box
 * window and returns the frame they work on. The other games are reached through shownView, and
 * their functions do nothing when the screen shows a different view. The window factory, GameData
 * and the dispatcher are shared with the running game, so a game must have been started before any
 * of this is called.
 */
import { Button, stage, timers } from '#stage'
import { UI_NumberStepper } from '../../game/kqrt/bindings/common.ts'
import { Exam } from '../../game/kqrt/exam/Exam.ts'
import { game } from '../../game/kqrt/Game.ts'
import { FindLollipop } from '../../game/kqrt/games/bbt/FindLollipop.ts'
import { Game24Point } from '../../game/kqrt/games/point24/Game24Point.ts'
import { GameData, race } from '../../game/kqrt/games/schulte/GameData.ts'
import { GameWindow } from '../../game/kqrt/games/schulte/GameWindow.ts'
import { SchulteSceneView } from '../../game/kqrt/games/schulte/SchulteSceneView.ts'
import { WelcomeWindow } from '../../game/kqrt/games/schulte/WelcomeWindow.ts'
import { SudokuKeys } from '../../game/kqrt/games/sudoku/SudokuKeys.ts'
import { SudokuMain } from '../../game/kqrt/games/sudoku/SudokuMain.ts'
import { Dispatcher } from '../../game/kqrt/games/utils/Events/Dispatcher.ts'
import { EventName } from '../../game/kqrt/games/utils/Events/EventName.ts'
import { NumberStepper } from '../../game/kqrt/games/utils/NumberStepper.ts'
import { WindowFactory, WindowName } from '../../game/kqrt/games/windowFactory/WindowFactory.ts'

/** What the games can do beyond the exam's needs. Each of these acts on a game that has just been started. */

const windows = WindowFactory.s_instance
/**
 * Gives undefined when the screen is no exam or the exam has no template, so callers test the type
 * before they use it.
 */
const shownView = () => (game.screen instanceof Exam ? game.screen.template?.ui : undefined)
/**
 * The resolver serves as both the timer's owner and its callback, so each wait has an owner of its
 * own.
 */
const passed = (ms: number) => new Promise<void>(done => timers.once(ms, done, done))

/** The running honeycomb's frame, without its cells. */
async function frameAlone(): Promise<GameWindow> {
  // The waits come before the closing, so a box window that the game opens in the meantime is
  // closed as well.
  await passed(1)
  await passed(1)
  windows.closeWindow(WindowName.BoxWindow)
  return GameWindow.setInstance(WindowName.GameWindow)
}

export async function welcome(): Promise<void> {
  await frameAlone()
  const window = WelcomeWindow.setInstance(WindowName.WelcomeWindow)
  windows.openWindow(WindowName.WelcomeWindow)
  // Takes away a pending start, so the welcome window stays instead of going on by itself. It has
  // to follow openWindow to catch a timer set while opening.
  timers.clear(window, window.onlickStart)
}

export async function startRace(): Promise<void> {
  const frame = await frameAlone()
  // Both values must be set before onBack, which brings up the frame with them.
  GameData.inst.gameType = race
  GameData.inst.bCountLife = true
  frame.onBack()
}

export async function keypad(): Promise<void> {
  const frame = await frameAlone()
  // Replaces the questions before the board is shown; 3 * 4 gives the answer 12. Without a game
  // view this step is skipped.
  SchulteSceneView.gameview?.set({ questions: [{ q: '3,*4', a: 12 }], qCount: 1 })
  frame.showBoard()
}

export async function loseScene(): Promise<void> {
  await frameAlone()
  Dispatcher.dispatchEvent(EventName.GAME_FAIL)
}

export async function windowResult(): Promise<void> {
  const frame = await frameAlone()
  frame.gameOver(true)
}

export async function alertAndStepper(): Promise<void> {
  const { mainWindow } = await frameAlone()
  const stepper = new NumberStepper(
    stage.addChild(UI_NumberStepper.createInstance()).set({ centerX: 0, y: 790 }),
  )
  mainWindow.alertView.visible = true
  stepper.initWithTips(['简单', '中等', '困难'])
  stepper.setTitle('难度')
}

export async function pause24(): Promise<void> {
  // Taken before the wait, so the pause goes to the view that was shown at the start of the two
  // seconds.
  const view = shownView()
  await passed(2000)
  if (view instanceof Game24Point) view.pauseGame()
}

export function lollipopResult(): void {
  const view = shownView()
  if (view instanceof FindLollipop) view.showResult(true, 12_345)
}

/** Its last digit is entered, and the panel waits for its button. */
export function solveSudoku(): void {
  const view = shownView()
  if (!(view instanceof SudokuMain)) return
  const keys = view.children.find(node => node instanceof SudokuKeys)?.children ?? []
  // Clicks the key for the one missing digit, 2, as a player would. If the keys or that label
  // aren't found, nothing is clicked.
  keys.find(key => key instanceof Button && key.label === '2')?.event('click')
  timers.clearAll(view)
}
