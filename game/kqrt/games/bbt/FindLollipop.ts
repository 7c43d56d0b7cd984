/*
 * Runs one round of a shell game and reports its verdict to the exam. `start` copies the setting
 * into the shared `GameDataBBT` and shows the view, which begins a game: boxes are laid out and
 * labelled, the hiding animation plays, and `SwapPlayer` carries out the swaps that `planSwaps`
 * has drawn up. Taps count only while `locked` is false, from the last swap to the first tap. A
 * verdict then passes through `gameOver`, which either reports it or begins anew. Everything that
 * waits is dropped by `cancel`, which must run before another game is laid out.
 */
import { Animation, Box, Image, Label, loader, type Sprite, timers } from '#stage'
import { effects } from '#stage/sound'
import { Game } from '../../Game.ts'
import type { ExamHost, TemplateView } from '../../model/contract.ts'
import type { ContestTemplateSetting, Verdict } from '../../model/records.ts'
import { viewLift } from '../../ui/examUI.ts'
import { FindLollipopUI } from '../../ui/FindLollipopUI.ts'
import { bookTime } from '../booking.ts'
import { gameView } from '../gameView.ts'
import { closeResultPanel, openResultPanel } from '../resultPanel.ts'
import { newShade } from '../shade.ts'
import { sounds } from '../sounds.ts'
import { inTurn } from '../utils/inTurn.ts'
import { GameDataBBT } from './GameDataBBT.ts'
import { SwapPlayer } from './SwapPlayer.ts'
import { boxSide, drawLabels, gridOf, planSwaps, type SwapLists } from './shuffle.ts'

const prize = 'c0'
/** The animations are drawn for a box 175 wide. */
const animationScale = Math.floor((100 * boxSide) / 175) / 100
const resultDelay = 750
/** The class of 4:3 screens. */
const squarish = 1.34

const gift = (name: string) =>
  new Animation().set({
    source: `anis/${name}.ani`,
    scaleX: animationScale,
    scaleY: animationScale,
    zOrder: 3,
  })

/** A lollipop drops into one of several gift boxes, they trade places, and the student taps the one that holds it. */
export class FindLollipop extends gameView(FindLollipopUI) implements TemplateView {
  readonly templateId = 'findLollipop'
  /** The distance that takes `mills` milliseconds. */
  readonly wplace = 400
  /** Holds the boxes, column by column, and the animation of the moment. */
  readonly cardBox = this.addChild(new Box())
  /** "Y": a wrong pick starts a new game instead of being reported. */
  forceAnswer = 'N'
  locked = true
  /** Whether the box that was tapped held it, from the tap until the game goes on. */
  private isFound: boolean | undefined
  /**
   * The label of each cell at the start of the game, column by column like the children of
   * `cardBox`. It isn't updated by the swaps; a box keeps its label as its name while it moves.
   */
  private labels: number[] = []
  private readonly shade = this.addChild(newShade('BBTui/bg_shade.png'))
  private readonly count = this.addChild(
    new Label().set({ fontSize: 300, color: '#ffffff', centerX: 0, centerY: 0, zOrder: 1 }),
  )
  /**
   * One instance of each serves all games, so `cancel` has to take off their listeners and detach
   * them.
   */
  private readonly gifts = { hiding: gift('lollipop0'), won: gift('gameWin'), lost: gift('gameLost') }
  /**
   * `mills` is read at each swap. At 500, neighbours 370 apart take floor(370 / 400 * 500) = 462
   * ms.
   */
  private readonly swaps = new SwapPlayer(this.cardBox, distance =>
    Math.floor((distance / this.wplace) * GameDataBBT.inst.$_params.mills),
  )

  constructor(exam: ExamHost) {
    super(exam)
    for (const node of [this.progressBar, this.starBox, this.labaBtn, this.closeBtn]) node.visible = false
    void loader.load([sounds.right, sounds.wrong])
  }

  override start(setting: ContestTemplateSetting, index?: number): void {
    super.start(setting, index)
    const { xNum = 4, yNum = 1, steps = 0, mills = 500, lines = 1 } = setting
    // Counts become whole numbers of at least 1, so an `xNum` of 0 gives one column and 2.7 gives
    // two. `lines` also ends at 4, because it picks an entry from a table of four.
    const whole = (value: number) => Math.max(1, Math.floor(value))
    const data = GameDataBBT.inst
    this.forceAnswer = setting.forceAnswer === 'Y' ? 'Y' : 'N'
    data.$_params = {
      ...data.$_params,
      xrepeat: whole(xNum),
      yrepeat: whole(yNum),
      steps,
      mills,
      lines: Math.min(4, whole(lines)),
    }
    this.show()
  }

  override show(): void {
    super.show()
    this.gameStart()
  }

  override stop(): void {
    this.cancel()
    this.visible = false
    super.stop()
  }

  /** A box that was tapped is an answer, though its lid is still on its way. */
  lastOver(): void {
    // Undefined means that no answer is waiting, and nothing is reported. A wrong pick under "Y"
    // is left out too, since `gameOver` would start a new game with it.
    const { isFound } = this
    if (isFound || (isFound === false && this.forceAnswer !== 'Y')) this.gameOver(isFound)
  }

  gameStart(): void {
    const { width, height } = this
    const params = GameDataBBT.inst.$_params
    params.starttime = params.finishTime = timers.now()
    this.bg.set({ width, height: height + viewLift, x: width / 2, y: (height + viewLift) / 2 })
    // This must come before `initBoxes`, which takes whatever lies in `cardBox` for a box to use
    // again; an animation left there would become one.
    this.cancel()
    this.initBoxes()
    this.startMoving()
  }

  initBoxes(): void {
    const { cardBox, width, height } = this
    const { xrepeat, yrepeat } = GameDataBBT.inst.$_params
    const { scale, places } = gridOf(xrepeat, yrepeat, this)
    // On 4:3 screens the boxes shrink to 0.8 and move in by a tenth of the view on each side,
    // which keeps them centred.
    const share = Game.screenAdapt === squarish ? 0.8 : 1
    const boxes = [...cardBox.children]
    cardBox.removeChildren()
    // The box is measured in the grid's own units, so that the places from `gridOf` fit and the
    // scale brings it back to the size of the view.
    cardBox.set({
      width: width / scale,
      height: height / scale,
      scaleX: share * scale,
      scaleY: share * scale,
    })
    cardBox.set({ x: (width * (1 - share)) / 2, y: (height * (1 - share)) / 2 })
    // Boxes of the last game are used again along with their click handlers. A swap that was cut
    // short may have left any position and `zOrder`, so all of these are set afresh.
    for (const place of places)
      cardBox.addChild(boxes.shift() ?? this.newBox()).set({ ...place, visible: true, zOrder: 0 })
    for (const surplus of boxes) surplus.destroy()
  }

  startMoving(): void {
    const boxes = this.cardBox.children
    this.locked = true
    this.labels = drawLabels(boxes.length)
    // The name is what ties a box to its label from here on. With the labels 2, 0, 1 the second
    // box becomes "c0" and gets the lollipop.
    for (const [i, box] of boxes.entries()) box.name = `c${this.labels[i]}`
    this.playOn(boxes[this.labels.indexOf(0)], this.gifts.hiding, this.onCompleteLollipop)
  }

  onCompleteLollipop(): void {
    const families = [
      [this.moveBoxLines, this.moving],
      [this.moveBoxLines2, this.moving2],
      [this.moveBoxLines3, this.moving3],
      [this.moveBoxLines4, this.moving4],
    ] as const
    // `start` keeps `lines` within 1 to 4, so the index stays within the table.
    const [plan, play] = families[GameDataBBT.inst.$_params.lines - 1]
    this.cardBox.child(prize)?.set({ visible: true })
    this.gifts.hiding.removeSelf()
    play(plan())
  }

  /**
   * Arrow functions, because `onCompleteLollipop` takes them out of an array and calls them
   * without their object.
   */
  readonly moveBoxLines = (): SwapLists => this.plan(1)
  readonly moveBoxLines2 = (): SwapLists => this.plan(2)
  readonly moveBoxLines3 = (): SwapLists => this.plan(3)
  readonly moveBoxLines4 = (): SwapLists => this.plan(4)

  /** One procedure plays any number of lines. */
  readonly moving = (lists: SwapLists, step = 0): void =>
    this.swaps.play(lists, step, () => {
      // Reached when the first line has no swap for the next step, which is at once if `steps` is
      // 0 or there is a single box.
      this.locked = false
    })
  readonly moving2 = this.moving
  readonly moving3 = this.moving
  readonly moving4 = this.moving

  onClickBox(box: Sprite): void {
    if (this.locked) return
    const isWon = box.name === prize
    const animation = isWon ? this.gifts.won : this.gifts.lost
    // Locked before the animation starts, so that a second tap can't give another verdict.
    this.locked = true
    this.isFound = isWon
    effects.play(isWon ? sounds.right : sounds.wrong)
    this.playOn(box, animation, () => timers.once(resultDelay, this, this.gameOver, [isWon]))
  }

  gameOver(isWon: boolean): void {
    // From here `lastOver` finds no answer waiting and can't report this one again.
    this.isFound = undefined
    if (isWon) this.gameRight()
    else this.gameWrong()
  }

  gameRight(): void {
    this.confirm('T')
  }

  gameWrong(): void {
    if (this.forceAnswer === 'Y') this.onClickReplay()
    else this.confirm('F')
  }

  confirm(result: Verdict): void {
    // A forced replay doesn't come through here, so the time booked covers all attempts at the
    // question.
    this.exam.confirmResultTwo(bookTime(this.exam), result)
  }

  /** The question's time runs on. */
  onClickReplay(): void {
    this.gameStart()
  }

  /** Counts 3, 2, 1 before a game. The exam has an intro of its own instead. */
  countDown(): void {
    const shows = (text: string) => () => void this.count.set({ text })
    // Each delay counts from the entry before it, so the game starts after 3000 ms. Its `cancel`
    // clears the last digit.
    inTurn(this, [0, shows('3')], [1000, shows('2')], [1000, shows('1')], [1000, () => this.gameStart()])
  }

  /** For a game outside of the exam, which shows its results itself. */
  showResult(isWon: boolean, ms: number, best = ms): void {
    const panel = isWon ? this.winPop : this.losePop
    for (const name of ['replay', 'nextLevel']) panel.child(name)?.on('click', this, this.onClickReplay)
    openResultPanel(panel, this.shade, { ms, best, rays: isWon ? this.winBg : undefined })
  }

  /**
   * Rows are what turns a cell's index into its column and row. `planSwaps` works on a copy, so
   * `labels` stays as it was drawn.
   */
  private plan(lines: number): SwapLists {
    const { yrepeat, steps } = GameDataBBT.inst.$_params
    return planSwaps(this.labels, yrepeat, steps, lines)
  }

  private newBox(): Image {
    // Anchored in the middle, as `gridOf` gives the middles of the boxes.
    const box = new Image().set({
      skin: 'BBTui/liwu.png',
      width: boxSide,
      height: boxSide,
      anchorX: 0.5,
      anchorY: 0.5,
    })
    return box.on('click', this, this.onClickBox, [box])
  }

  /** The animation stands in for the box, and rests on its last frame. */
  private playOn(box: Sprite, animation: Animation, done: (this: this) => void): void {
    // The box stays hidden until `onCompleteLollipop` shows the prize again or the next
    // `initBoxes` shows them all.
    box.visible = false
    this.cardBox.addChild(animation).set({ x: box.x, y: box.y }).once('complete', this, done).play(0, false)
  }

  private cancel(): void {
    this.locked = true
    this.isFound = undefined
    this.count.text = ''
    timers.clearAll(this)
    this.swaps.stop()
    // The listeners go as well, or an animation of the old game could still set off its swaps or
    // its verdict.
    for (const animation of Object.values(this.gifts)) animation.offAll().removeSelf().stop()
    for (const panel of [this.winPop, this.losePop]) closeResultPanel(panel, this.shade)
  }
}
