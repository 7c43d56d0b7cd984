/*
 * Drives a run from its first question to the result panel, on top of the shared GameWindow.
 * initQuestions resets both and calls movePangolin, which announces the question and opens the
 * honeycomb window. When that reports BOX_FINISH the keypad appears, its answer comes back as
 * QUESTION_ANSWER, and goOn picks the next question or the end. The scene is built once and put
 * back on the stage for later runs, so every run has to begin with initQuestions to clear what the
 * last one left.
 */
import { Image, Label, Sprite, stage, timers, tweens } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { GameViewUI } from '../../ui/GameViewUI.ts'
import { newShade } from '../shade.ts'
import { Dispatcher } from '../utils/Events/Dispatcher.ts'
import { EventName } from '../utils/Events/EventName.ts'
import { inTurn } from '../utils/inTurn.ts'
import { WindowFactory, WindowName } from '../windowFactory/WindowFactory.ts'
import { GameWindow, statuses } from './GameWindow.ts'
import { lives } from './OwnQuestions.ts'

const shadeSkin = 'gameui/bg_shade.png'
/** Where a result panel comes to rest. */
const panelY = 75

/**
 * Starts each run of the honeycomb game, above all else on the stage. It can also ask questions of its own and end
 * in a result panel; the exam gives it none, so it shows nothing and lets all taps through.
 */
export class SchulteSceneView extends GameViewUI {
  static gameview: SchulteSceneView | undefined
  questions: { q: string; a: string | number }[] = []
  qCount = 15
  /**
   * Counts from 0, while the number shown to the player is one higher.
   */
  qIndex = 0
  qright = 0
  qwrong = 0
  /**
   * While true, checkAnswer drops answers; the end of the honeycomb sets it to false.
   */
  isMoving = false
  readonly qline = this.addChild(new Sprite().set({ visible: false }))
  /**
   * Field initialisers run before the constructor's body, so the window, the shade and the loading
   * box exist when arrange and the listeners need them.
   */
  private readonly gameWindow = GameWindow.setInstance(WindowName.GameWindow)
  private readonly shade = this.addChild(newShade(shadeSkin))
  private readonly loadingBox = this.addChild(
    new Image().set({ skin: shadeSkin, width: 500, height: 400, centerX: 0, centerY: 0, visible: false }),
  )

  constructor() {
    super()
    // Must come before arrange, which works out the banner and the height of vertical from this
    // size.
    this.set({ width: stage.width, height: stage.height })
    this.arrange()
    this.closeBtn.on('click', this, this.onClickClose)
    this.win.child('btn_back')?.on('click', this, this.exit)
    for (const panel of [this.win, this.lose]) panel.child('btn_replay')?.on('click', this, this.replay)
    this.sAgain.on('click', this, () => hide(this.sAgain))
    void GApi.post('antiAddictionStop')
    Dispatcher.addEventListener(EventName.QUESTION_ANSWER, this, this.checkAnswer)
    Dispatcher.addEventListener(EventName.BOARD_CHANGE, this, this.waitsForQuestion)
    Dispatcher.addEventListener(EventName.BOX_FINISH, this, this.onBoxFinish)
    // The bound false makes a GAME_FAIL event end the run as lost.
    Dispatcher.addEventListener(EventName.GAME_FAIL, this, this.gameOver, [false])
    Dispatcher.addEventListener(EventName.Schulte_Game_Close, this, this.close)
  }

  initQuestions(): void {
    const { gameWindow } = this
    gameWindow.gameStart()
    this.loadingBox.visible = true
    hide(this.loveBox, this.indexLabel, this.qline)
    // This event turns the game window to its keypad page, so showGame has to be called again
    // further down.
    Dispatcher.dispatchEvent(EventName.RESET_BOARD)
    this.qwrong = this.qright = this.qIndex = 0
    hide(this.winBox, this.loseBox, this.shade, ...this.questionNodes)
    // Stops animations left from the last run, but also turns to the keypad; showGame right after
    // it brings the honeycomb back.
    gameWindow.showIdle()
    gameWindow.showGame()
    hide(this.loadingBox)
    this.movePangolin()
  }

  /** Announces the question's number and opens the honeycomb. */
  movePangolin(): void {
    this.gameWindow.showGame()
    Dispatcher.dispatchEvent(EventName.QUESTION_NUM, `${this.qIndex + 1}/${this.qCount}`)
    // The operands are parted by commas: "3*4,8/2" becomes "3×4" and "8÷2". Without a question,
    // operands is undefined and the window opens with no operands from here.
    const operands = this.questions[this.qIndex]?.q.replaceAll('*', '×').replaceAll('/', '÷').split(',')
    WindowFactory.s_instance.openWindow(WindowName.BoxWindow, operands)
  }

  private get questionNodes(): Sprite[] {
    return [this.ansBox, this.ansImgBox, this.vertical, this.verLabel, this.qImg, this.qLabelBox]
  }

  private arrange(): void {
    const { closeBtn, loveBox, qImg } = this
    const middle = { align: 'center', valign: 'middle' } as const
    closeBtn.set({ x: closeBtn.width, y: 20, scaleX: 0.7, scaleY: 0.7, visible: false })
    this.loadingBox.addChild(
      new Label().set({
        text: '加载中···',
        width: 500,
        height: 400,
        fontSize: 40,
        color: '#ffffff',
        ...middle,
      }),
    )
    loveBox.set({ x: 10, y: 25 })
    // The panels wait above the upper edge, from where gameOver lets them slide down.
    for (const box of [this.winBox, this.loseBox]) box.set({ centerX: 0, y: -box.height, visible: false })
    // On a stage 1920 wide the banner begins at 240 and is 1440 wide, which puts sAgain at 1710.
    const banner = { x: this.width / 8, y: 130, width: this.width * 0.75, height: qImg.height }
    qImg.set(banner)
    this.qLabelBox.set(banner)
    this.qLabel.set({ ...banner, x: 0, y: -10, fontSize: 70, bold: false, ...middle })
    this.sAgain.set({ x: banner.x + banner.width + 30, y: 20, visible: false })
    this.vertical.set({ x: 0, y: 0, height: this.height })
    this.verLabel.set({ fontSize: 70, align: 'right', valign: 'middle', bold: false })
    this.indexLabel.set({ fontSize: 45, x: loveBox.width + 20, y: loveBox.y + 25 })
  }

  /** The keypad is told to wait while the question is still on its way. */
  private waitsForQuestion(): boolean {
    if (this.isMoving) Dispatcher.dispatchEvent(EventName.WAITING_BOARD)
    return this.isMoving
  }

  /**
   * Runs when the honeycomb is solved and also when the race time is up; the event's argument
   * isn't looked at.
   */
  private onBoxFinish(): void {
    hide(this.sAgain)
    this.gameWindow.showIdle()
    this.isMoving = false
  }

  private checkAnswer(answer: string): void {
    const question = this.questions[this.qIndex]
    // With an empty question list the answer is dropped here, so neither count changes and no
    // result panel follows.
    if (this.waitsForQuestion() || !question) return
    const { gameWindow } = this
    const { rightAni, wrongAni } = gameWindow.mainWindow.rightOrWrong
    const goOn = (): void => this.goOn()
    hide(...this.questionNodes, this.qline, this.sAgain)
    // Both sides are strings and have to match exactly: "5" fits the answer 5, "5.0" does not.
    if (answer === String(question.a)) {
      this.qright++
      inTurn(this, [10, () => gameWindow.showWin()], [150, () => rightAni.play()], [850, goOn])
    } else {
      // Counted before the steps below, because showFalse needs the new number: the first mistake
      // passes 1 and empties the first heart.
      this.qwrong++
      inTurn(this, [10, () => gameWindow.showFalse(this.qwrong)], [100, () => wrongAni.play()], [1000, goOn])
    }
  }

  private goOn(): void {
    this.gameWindow.showIdle()
    // Lives are checked first, so a third mistake on the last question still loses. With a qCount
    // of 15, the run is won after the question at qIndex 14 if there were fewer than three.
    if (this.qwrong >= lives) this.gameOver(false)
    else if (this.qIndex >= this.qCount - 1) this.gameOver(true)
    else {
      this.qIndex++
      Dispatcher.dispatchEvent(EventName.RESET_BOARD)
      this.movePangolin()
    }
  }

  private gameOver(isWon: boolean): void {
    // The shade lies just below the panel and the close button just above it: 999, 1000 and 1001
    // for a win, 10000, 10001 and 10002 for a loss.
    const [box, zOrder] = isWon ? [this.winBox, 999] : [this.loseBox, 10000]
    this.gameWindow.gameStatus = statuses.over
    this.shade.set({ visible: true, zOrder })
    tweens.to(box.set({ visible: true, zOrder: zOrder + 1 }), { y: panelY }, 500)
    this.closeBtn.zOrder = zOrder + 2
    // Has to precede turnRays, whose timer belongs to the same owner and would be cleared with the
    // rest.
    timers.clearAll(this)
    if (isWon) timers.everyTick(this, this.turnRays)
  }

  private turnRays(): void {
    // Ends its own timer once the panel is hidden, as initQuestions does on a replay.
    if (this.winBox.visible) this.win_1.rotation += 0.5
    else timers.clear(this, this.turnRays)
  }

  private liftPanels(): void {
    for (const box of [this.winBox, this.loseBox]) box.y -= panelY
  }

  private replay(): void {
    this.liftPanels()
    this.initQuestions()
  }

  private exit(): void {
    this.gameWindow.stopAllAni()
    this.liftPanels()
    // Stops the race bar, which would otherwise go on counting towards its time-out.
    Dispatcher.dispatchEvent(EventName.HIDE_PROGRESS)
    this.close()
  }

  private onClickClose(): void {
    this.exit()
    void GApi.post('antiAddictionStart')
  }

  /**
   * Only takes the scene off the stage. The static gameview still holds it with its listeners, and
   * the next start adds the same object again.
   */
  private close(): void {
    timers.clearAll(this)
    this.removeSelf()
    WindowFactory.s_instance.closeWindow(WindowName.BoxWindow)
    WindowFactory.s_instance.closeWindow(WindowName.GameWindow)
  }
}

function hide(...nodes: Sprite[]): void {
  for (const node of nodes) node.visible = false
}
