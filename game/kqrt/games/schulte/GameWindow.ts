/*
 * Frames the honeycomb with the pages of one view and links its keypad to the code that checks
 * answers. The single instance subscribes to the Dispatcher in its constructor, so other windows
 * steer it by events: a question number restarts the race bar, a board reset brings up the keypad,
 * a finished box hides the bar. In the other direction, typed values are kept in activeAnswer and
 * go out as QUESTION_ANSWER when the check button is pressed. Open has to run before the race bar
 * can move, because it starts the tick in which loopUpdate counts.
 */
import { log } from '#common/log'
import { stage, timers } from '#stage'
import { uiRoot } from '#stage/packages'
import { UI_GameView } from '../../bindings/schulteGame.ts'
import { CommonUtils } from '../utils/CommonUtils.ts'
import { Dispatcher } from '../utils/Events/Dispatcher.ts'
import { EventName } from '../utils/Events/EventName.ts'
import { type NamedWindow, registered, WindowFactory, WindowName } from '../windowFactory/WindowFactory.ts'
import { AnswerBoxView } from './AnswerBoxView.ts'
import { playClick } from './clickSound.ts'
import { centre, coverScale, fitScale } from './fitting.ts'
import { GameData, race } from './GameData.ts'
import { OwnQuestions, pages } from './OwnQuestions.ts'

export const statuses = { new: 0, playing: 1, answering: 2, over: 3 }

/**
 * Has to exceed the 1000 that gameOver gives losePanel in the same view, or the close button would
 * be covered by the result.
 */
const topmost = 30000

/** The frame round the honeycomb: ground, hint, hearts, race bar, keypad and panels. */
export class GameWindow extends OwnQuestions implements NamedWindow {
  static s_instance: GameWindow | undefined
  readonly answerBox: AnswerBoxView
  readonly formateTime = CommonUtils.formateTime
  readonly formateTime2 = CommonUtils.formateTime2
  readonly upSet = CommonUtils.upSet
  windowName = ''
  gameStatus = statuses.new
  /**
   * The latest keypad value, kept because the check button's callback brings no value of its own.
   */
  activeAnswer = ''
  questionInfo = ''
  /** Whether the race bar runs, and for how many milliseconds it has. */
  bShowBar = false
  showBarTimer = 0

  constructor(view: UI_GameView) {
    super(view)
    const handlers = {
      [EventName.GAME_EXIT]: this.Close,
      [EventName.RESET_BOARD]: this.showBoard,
      [EventName.WAITING_BOARD]: this.showBoardWaiting,
      [EventName.QUESTION_NUM]: this.updateQuestionNum,
      [EventName.RESET_PROGRESS]: this.resetBar,
      [EventName.BOX_FINISH]: this.hideProgressBar,
      [EventName.NumWrong]: this.checkNumWrong,
      [EventName.HIDE_PROGRESS]: this.hideProgressBar,
    }
    // Subscribed here and not in Open: the instance is kept after Close and opened again, while
    // the constructor runs once. Close leaves these subscriptions in place.
    for (const [type, handler] of Object.entries(handlers)) Dispatcher.addEventListener(type, this, handler)
    this.answerBox = new AnswerBoxView(view.answerBox)
    this.answerBox.initWith(this.onClickCheckBtn.bind(this), this.onChangeKeyboardVal.bind(this))
    view.answerBox.num_again.on('click', this, this.onClickReplay)
  }

  static setInstance(name: string): GameWindow {
    // The right side of ??= runs only while there is no instance, so later calls ignore their name
    // and return the same window.
    GameWindow.s_instance ??= registered(name, new GameWindow(UI_GameView.createInstance()))
    return GameWindow.s_instance
  }

  Open(): void {
    this.addEvents()
    this.initGame()
  }

  Close(): void {
    this.mainWindow.removeSelf()
    this.removeEvents()
  }

  addEvents(): void {
    const { btnClose, alertView, losePanel } = this.mainWindow
    btnClose.on('click', this, this.closeHander).on('click', this, this.onBack).zOrder = topmost
    alertView.btnOK.on('click', this, this.onClickExitBtn)
    alertView.btnCancel.on('click', this, this.hideAlertView)
    alertView.btnClose.on('click', this, this.hideAlertView)
    losePanel.btnReplay.on('click', this, this.onClickReplay)
    losePanel.btnExit.on('click', this, this.onClickExitBtn)
    timers.everyTick(this, this.loopUpdate)
  }

  removeEvents(): void {
    this.mainWindow.btnClose.off('click', this, this.closeHander)
    timers.clear(this, this.loopUpdate)
  }

  initGame(): void {
    this.resizeHandler()
    this.mainWindow.btnClose.on('click', this, this.onBack).zOrder = topmost
    this.gameStart()
  }

  resizeHandler(): void {
    const { bg, bar, answerBox, losePanel, alertView, indexNum } = this.mainWindow
    const { width } = stage
    this.mainWindow.set({ width: uiRoot.width, height: uiRoot.height })
    // The larger ratio leaves no bare edge, while centre gives the panels the smaller one so that
    // they stay whole. With a design width of 1920, a stage of 1440 by 1080 has the ratios 0.75
    // and 1: the ground is scaled by 1, the panels by 0.75.
    bg.set({ scaleX: coverScale(), scaleY: coverScale() })
    bar.set({ width, x: width / 2 })
    for (const panel of [answerBox, losePanel, alertView]) centre(panel)
    indexNum.set({ x: width - 150, y: 20 })
    log.debug('[GameWindow resizeHandler]', fitScale(), coverScale())
  }

  gameStart(): void {
    const { questionType, bCountLife, bMaxToMin } = GameData.inst
    const { answerBox, losePanel, indexNum, cTips } = this.mainWindow
    this.gameType = questionType
    // Hearts emptied in the last round are filled again; when lives don't count they are hidden
    // instead.
    for (const heart of this.hearts)
      heart.set(bCountLife ? { visible: true, icon: 'ui/love_1.png' } : { visible: false })
    this.showGame()
    this.clickAnswerStatus = this.qright = this.qwrong = 0
    this.questions = []
    answerBox.mouseEnabled = true
    losePanel.visible = false
    indexNum.text = ''
    cTips.page = bMaxToMin ? 1 : 0
  }

  /**
   * Ends on the keypad page. A caller that wants the honeycomb in view has to call showGame
   * afterwards, as initQuestions of the scene does.
   */
  showIdle(): void {
    const { rightOrWrong, cStatus } = this.mainWindow
    rightOrWrong.rightAni.stop()
    rightOrWrong.wrongAni.stop()
    rightOrWrong.hideAll.play()
    this.gameStatus = statuses.playing
    cStatus.page = pages.keypad
  }

  showGame(): void {
    this.gameStatus = statuses.playing
    this.mainWindow.cStatus.page = pages.game
  }

  /** Empties the heart of that number. */
  showFalse(lost = 0): void {
    // Counted from 1, so lost = 2 empties hearts[1]. The default 0 reads hearts[-1], which is
    // undefined, and nothing changes.
    this.hearts[lost - 1]?.set({ icon: 'ui/love_2.png' })
  }

  showBoard(): void {
    this.answerBox.showIdle()
    this.mainWindow.cStatus.page = pages.keypad
    this.answerBox.reset()
  }

  showBoardWaiting(): void {
    this.showBoard()
    // Comes last because showBoard puts the answer box into its idle state.
    this.answerBox.showWaiting()
  }

  showTips(text: string): void {
    this.mainWindow.indexNum.text = text
  }

  updateQuestionNum(text: string): void {
    this.questionInfo = text
    this.resetBar()
  }

  /**
   * Fills the bar and sets its time back to zero. Outside the race type the bar is hidden again at
   * once and loopUpdate leaves it alone.
   */
  resetBar(): void {
    this.bShowBar = GameData.inst.gameType === race
    this.showBarTimer = 0
    this.showProgress(100)
    if (!this.bShowBar) this.hideProgress()
  }

  showProgress(value: number): void {
    this.mainWindow.cBar.page = 1
    this.mainWindow.bar.value = value
  }

  hideProgress(): void {
    this.mainWindow.cBar.page = 0
  }

  /**
   * Unlike hideProgress, which only turns the page of cBar, this also stops the counting, so no
   * time-out can follow.
   */
  hideProgressBar(): void {
    this.hideProgress()
    this.bShowBar = false
    this.showBarTimer = 0
  }

  loopUpdate(): void {
    const { gameType, gameRaceTime } = GameData.inst
    if (!this.bShowBar || gameType !== race) return
    // Adds up the time of each tick. With a gameRaceTime of 60000 and 15000 gone by, rest is 45000
    // and the bar stands at 75.
    this.showBarTimer += timers.delta
    const rest = Math.max(0, gameRaceTime - this.showBarTimer)
    this.mainWindow.bar.value = (rest / gameRaceTime) * 100
    if (rest > 0) return
    // Clears bShowBar before the event goes out, so the time-out is announced once. The window
    // hears BOX_FINISH itself too, where hiding the bar a second time changes nothing.
    this.hideProgressBar()
    Dispatcher.dispatchEvent(EventName.BOX_FINISH, false)
  }

  onClickCheckBtn(): void {
    log.debug('[GameWindow onClickCheckBtn]', this.activeAnswer)
    Dispatcher.dispatchEvent(EventName.QUESTION_ANSWER, this.activeAnswer)
  }

  /**
   * Stores the value before announcing it; the scene answers BOARD_CHANGE with WAITING_BOARD if
   * its question is still moving.
   */
  onChangeKeyboardVal(value: string): void {
    this.activeAnswer = value
    Dispatcher.dispatchEvent(EventName.BOARD_CHANGE)
  }

  onClickHideKeyborad(): void {
    this.mainWindow.cStatus.page = pages.game
  }

  hideAlertView(): void {
    playClick()
    // Only the answering status leads back to the keypad; every other one shows the honeycomb.
    this.mainWindow.cStatus.page = this.gameStatus === statuses.answering ? pages.keypad : pages.game
  }

  onClickReplay(): void {
    this.gameStart()
  }

  onClickNextLevel(): void {
    this.gameStart()
  }

  /** The welcome window starts the game again; what is solved stays so. */
  onClickExitBtn(): void {
    timers.clearAll(this)
    WindowFactory.s_instance.closeWindow(WindowName.GameWindow)
    WindowFactory.s_instance.openWindow(WindowName.WelcomeWindow)
  }

  onBack(): void {
    this.onClickExitBtn()
  }

  closeHander(): void {
    this.onClickExitBtn()
  }

  // The honeycomb needs nothing at these moments.
  showWin(): void {}
  stopAllAni(): void {}
  hide(): void {}
  checkNumWrong(): void {}
  loadQuestion(): void {}
  initAudio(): void {}
  playSound(): void {}
  onPause(): void {}
  onResume(): void {}
}
