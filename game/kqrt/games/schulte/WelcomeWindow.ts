/*
 * Hands the stored level and type over to a new run and clears away the previous one. Open shows
 * the choice, connects the buttons and schedules onlickStart, so the game begins without a tap.
 * onlickStart closes this window, opens the game window and puts the one scene on the stage, where
 * initQuestions takes over. The choice itself lives in GameData, which the buttons write to and
 * init reads back. Close takes off what Open connected to the buttons and cancels the scheduled
 * start.
 */
import { log } from '#common/log'
import { type PointerInfo, stage, timers } from '#stage'
import { uiRoot } from '#stage/packages'
import { UI_WelcomeView } from '../../bindings/schulteWelcome.ts'
import { GApi } from '../../GApi/GApi.ts'
import { Dispatcher } from '../utils/Events/Dispatcher.ts'
import { EventName } from '../utils/Events/EventName.ts'
import { type NamedWindow, registered, WindowFactory, WindowName } from '../windowFactory/WindowFactory.ts'
import { playClick } from './clickSound.ts'
import { centre } from './fitting.ts'
import { GameData } from './GameData.ts'
import { SchulteSceneView } from './SchulteSceneView.ts'

/** The game of the shell's catalogue that the close button leads to. */
const otherGame = 'powerPlus'

/** The choice of level and type. The exam has made both, so the game starts before the window is drawn. */
export class WelcomeWindow implements NamedWindow {
  static s_instance: WelcomeWindow | undefined
  windowName = ''

  constructor(readonly mainWindow: UI_WelcomeView) {}

  static setInstance(name: string): WelcomeWindow {
    // Only the first call builds the view; later ones return the same window whatever name they
    // pass.
    WelcomeWindow.s_instance ??= registered(name, new WelcomeWindow(UI_WelcomeView.createInstance()))
    return WelcomeWindow.s_instance
  }

  Open(): void {
    const { btnClose, btnStart } = this.mainWindow.centerBox
    this.mainWindow.visible = true
    this.init()
    btnClose.on('click', this, this.closeByName)
    btnStart.on('click', this, this.onlickStart)
    Dispatcher.addEventListener(EventName.GAME_EXIT, this, this.Close)
    btnClose.on('click', this, this.onClickClose)
    // The buttons count from 0, the levels from 1. The bound number arrives as the first argument,
    // ahead of the click's event.
    for (const [i, button] of this.levelButtons.entries())
      button.on('click', this, this.btnLevelSwitch, [i + 1])
    for (const [i, button] of this.typeButtons.entries())
      button.on('click', this, this.btnGameTypeSwitch, [i + 1])
    // Put off until Open has returned, because onlickStart closes this very window.
    timers.later(this, this.onlickStart)
  }

  Close(): void {
    const { btnClose, btnStart } = this.mainWindow.centerBox
    this.mainWindow.visible = false
    for (const button of [btnClose, btnStart, ...this.levelButtons, ...this.typeButtons])
      button.offAll('click')
    Dispatcher.removeEventListener(EventName.GAME_EXIT, this, this.Close)
    // Closing the window before the scheduled start has run must not begin a game.
    timers.clear(this, this.onlickStart)
  }

  init(): void {
    const data = GameData.inst
    // Marks left by the last run are cleared before a new one can read them.
    data.bFinish = data.bWin = data.bFalseDelaying = false
    this.mainWindow.set({ width: uiRoot.width, height: uiRoot.height })
    // Goes through the button handlers so that the highlighted buttons agree with GameData. No
    // click event exists here, which is why btnLevelSwitch takes it as optional.
    this.btnLevelSwitch(data.gameLevel)
    this.btnGameTypeSwitch(data.gameType)
    stage.on('resize', this, this.resizeHnadler)
    this.resizeHnadler()
    // Removes a game that is still showing. On the first opening there is no scene yet, hence the
    // optional call.
    WindowFactory.s_instance.closeWindow(WindowName.GameWindow)
    SchulteSceneView.gameview?.removeSelf()
  }

  /** The last button stands for all levels that have none of their own. */
  btnLevelSwitch(level: number, event?: PointerInfo): void {
    // Level 2 picks the second button. Level 7 has none at index 6, so btnLevel4 is highlighted
    // while gameLevel still becomes 7.
    const chosen = this.levelButtons[level - 1] ?? this.mainWindow.centerBox.btnLevel4
    event?.stop()
    for (const button of this.levelButtons) button.selected = button === chosen
    GameData.inst.gameLevel = level
    playClick()
  }

  btnGameTypeSwitch(type: number): void {
    const [first, second] = this.typeButtons
    first.selected = type === 1
    // Any type other than 1 highlights the second button, though the stored type keeps its own
    // value.
    second.selected = type !== 1
    GameData.inst.gameType = type
    playClick()
  }

  resizeHnadler(): void {
    const { width, height } = stage
    this.mainWindow.welcomeBg.set({ width, height, x: width / 2, y: height / 2 })
    centre(this.mainWindow.centerBox)
  }

  /**
   * Serves both the start button and the scheduled start from Open.
   */
  onlickStart(): void {
    log.debug('onlickStart ')
    WindowFactory.s_instance.closeWindow(this.windowName)
    WindowFactory.s_instance.openWindow(WindowName.GameWindow)
    // Built on the first start and then reused, because its constructor subscribes to the
    // Dispatcher and should do so once.
    SchulteSceneView.gameview ??= new SchulteSceneView()
    // The scene has to be on the stage and the game window open before initQuestions, which resets
    // that window and opens the honeycomb.
    stage.addChild(SchulteSceneView.gameview).initQuestions()
  }

  onClickClose(): void {
    log.debug('onClickClose 2 ')
    WindowFactory.s_instance.closeWindow(WindowName.BoxWindow)
    WindowFactory.s_instance.closeWindow(WindowName.GameWindow)
    void GApi.post('changeGame', otherGame)
  }

  playFinish(): void {
    log.debug(' play mp3 finish')
  }

  // This window has no speed bar and no steppers.
  hideSpeedBar(): void {}
  questionNumChangeHandler(): void {}
  minStepChangeHandler(): void {}
  maxstepChangeHandler(): void {}

  private closeByName(): void {
    WindowFactory.s_instance.closeWindow(WindowName.WelcomeWindow)
  }

  private get levelButtons() {
    const { btnLevel1, btnLevel2, btnLevel3, btnLevel4 } = this.mainWindow.centerBox
    return [btnLevel1, btnLevel2, btnLevel3, btnLevel4]
  }

  private get typeButtons() {
    const { btnType1, btnType2 } = this.mainWindow.centerBox
    return [btnType1, btnType2]
  }
}
