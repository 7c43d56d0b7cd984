/*
 * Shows the relay race: a runner for each student on a long track, moved by the number of right
 * answers in the ranking. A fresh round begins with a countdown, while one that is rejoined sets
 * off at once; both ways meet in setOff, which lets the runners move and hands over to the
 * question panel. A single frame handler does the rest: it reads the ranking, plans and advances
 * each runner's motion, and lets the camera follow. The tables of runners share their motion and
 * position objects, so a change made by the handler is seen through all of them.
 */
import { ease, Image, type PointerInfo, stage, timers, tweens } from '#stage'
import { Game, game } from '../Game.ts'
import { seededRandom } from '../model/seeds.ts'
import type { BoardEvents } from '../socket/roomEvents.ts'
import { $_RANK, $_USER, StudentList, StudentRankList } from '../state/round.ts'
import { method } from '../Util/method.ts'
import { RelayUI } from '../ui/duel/RelayUI.ts'
import { replaceTextAll } from '../widgets/translation.ts'
import { duelBoard } from './duelBoard.ts'
import { RelayProgress } from './relay/RelayProgress.ts'
import { Runner, type RunnerPosition, runAni, strides } from './relay/Runner.ts'
import { floatY, laneY, moveTime, playerStep, type RunnerMotion, startPoint, xAfter } from './relay/track.ts'
import { drawOrder, seedOf } from './seededDraw.ts'

/** A digit of the countdown pops up in the first time and shows for the second; the last one stays longer. */
const digits = { pop: 500, shown: [1000, 1000, 1500] }

/** The board of the relay race: every right answer that the service has counted takes a runner a step further. */
export class Relay extends duelBoard(RelayUI) {
  readonly isRejoining: boolean
  readonly runAni = runAni
  readonly playerStep = playerStep
  readonly startPoint = startPoint
  readonly floatY = floatY
  readonly anidefaultInterval = strides.steady
  readonly anifastInterval = strides.fast
  /** Pixels a second by which the ground passes. */
  readonly bgSpeed = 600
  /** The number of questions. Those asked again don't count: whoever comes back finds the line where it was. */
  readonly totalCount = this.exam ? this.exam.questions.length - this.exam.redoQueNum : 0

  /** By user id. */
  readonly studentContainers = new Map<number, Runner>()
  readonly playerMotion = new Map<number, RunnerMotion>()
  readonly playerPositions = new Map<Runner, RunnerPosition>()
  readonly studentSelectedArrows = new Map<Runner, Image>()
  selectedStudentContainer: Runner | undefined
  /** Whom the camera follows, unless the teacher has dragged it away. */
  lockUserId: number | null = null
  /**
   * Decides whether the camera follows. A drag clears it but leaves lockUserId and the arrow as
   * they are.
   */
  isViewLocked = false
  /**
   * Until this is set, the frame handler draws the progress but moves neither ground nor runners.
   */
  countDownFinished = false
  relayProgress: RelayProgress | undefined
  backwardsImgs: Image[] = []
  lastFrameTime = 0
  /** The frame handler that moves the race, while it runs. */
  unifiedUpdateTimer: (() => void) | undefined

  /** `players` are given to a student who comes back into the round. */
  constructor(players?: readonly unknown[]) {
    super()
    this.name = 'Relay_Exam'
    this.isRejoining = Array.isArray(players)
    this.init()
  }

  init(): void {
    if (this.exam) this.updateFinishlLineX()
    // The ground only ever moves left, at 600 pixels a second, so this width lasts for about 46
    // hours of running.
    this.bg.width = 99_999_999
    replaceTextAll(this.modeCheckBox)
    this.initToggles()
    this.initBackgroundMusic()
    this.startUnifiedUpdateLoop()
    // The runners must exist before the next steps: lockViewToUser looks one up, and setOff starts
    // their animations.
    this.initPlayerPositions()
    if (!this.isTeacherView) this.lockViewToUser($_USER.id)
    if (this.isRejoining) this.setOff()
    else this.backwards()
  }

  webSocketHandle<Name extends keyof BoardEvents>(name: Name, ..._data: BoardEvents[Name]): void {
    // New ranks need no handling here, as the frame handler reads the ranking by itself.
    if (name === 'handleMusicSetting') this.checkAndUpdateBackgroundMusic()
  }

  override destroy(): void {
    // The sound of the countdown is shared by the whole game and would go on playing without the
    // board.
    if (!this.countDownFinished) game.countDownAudio2.stop()
    this.stopUnifiedUpdateLoop()
    this.relayProgress?.destroy()
    for (const table of [
      this.studentContainers,
      this.playerMotion,
      this.playerPositions,
      this.studentSelectedArrows,
    ])
      table.clear()
    this.selectedStudentContainer = undefined
    super.destroy()
  }

  // Track and runners

  updateFinishlLineX(): void {
    // With 20 questions, a start at 218 and a step of 200, the line stands at 4218.
    this.finishlLine.set({ x: startPoint.x + playerStep * this.totalCount, visible: true })
  }

  /** Every page draws the same lanes, in whatever order its ranking stands by now. */
  initPlayerPositions(): void {
    const count = StudentList.length
    const lanes = drawOrder(count, seededRandom(this.generateSalt()))
    // Sorting by id gives each page the same order, and the lanes come from a seed that the pages
    // share. Cutting to `count` keeps each index within the lanes drawn.
    const rows = StudentRankList.toSorted((a, b) => a.id - b.id).slice(0, count)
    for (const [index, { id, right }] of rows.entries()) {
      this.createStudentRole(id, this.getXByRightCount(right), this.calculatePlayerY(lanes[index], count))
    }
  }

  generateSalt(): number {
    return seedOf($_RANK.roomId, $_RANK.roundId, StudentList.length)
  }

  getRandom(userId: number): number {
    // Keeps the last three digits of the seed as a fraction: 12345 gives 0.345. The same round and
    // student thus give the same value on each page.
    return (seedOf($_RANK.roomId, $_RANK.roundId, userId) % 1000) / 1000
  }

  calculatePlayerY(lane: number, count: number): number {
    return laneY(lane, count)
  }

  getXByRightCount(right: number): number {
    return xAfter(right, this.totalCount)
  }

  createStudentRole(userId: number, x: number, y: number): void {
    const name = StudentList.find(({ id }) => id === userId)?.name
    const runner = this.gameBox.addChild(new Runner(userId, name, { x, y }, this.getRandom(userId)))
    // Only a teacher can choose whom to follow by a tap; a student's camera is set on the own
    // runner in init.
    if (this.isTeacherView) runner.on('click', this, this.lockViewToUser, [userId])
    this.studentContainers.set(userId, runner)
    this.playerPositions.set(runner, runner.position)
    this.playerMotion.set(userId, runner.motion)
  }

  /** The lower lanes are in front. */
  updatePlayerZOrder(): void {
    for (const runner of this.studentContainers.values()) runner.zOrder = runner.y
  }

  // The start

  backwards(): void {
    this.backwardsImgs = [3, 2, 1].map(digit =>
      this.addChild(new Image()).set({
        skin: `img/backwards_${digit}.png`,
        width: 200,
        height: 200,
        anchorX: 0.5,
        anchorY: 0.5,
        x: stage.width / 2,
        y: stage.height / 2,
        scaleX: 0.4,
        scaleY: 0.4,
        visible: false,
      }),
    )
    // The sound may start only once the audio has resumed, but the digits don't wait for it.
    if (method.checkAllowToPlay('countdownSound')) Game.audioResume(() => game.countDownAudio2.play())
    this.showDigit(0)
  }

  /** Whoever hides a digit calls the start off, and so does the round's end. */
  private showDigit(index: number): void {
    // For the first digit the index is -1, which gives undefined and so doesn't count as hidden.
    const last: Image | undefined = this.backwardsImgs[index - 1]
    const isHidden = last?.visible === false
    last?.set({ visible: false })
    // Returning here leaves countDownFinished false, so the runners stand still and no panel is
    // asked for.
    if (isHidden || this.exam?.isAnswerDisabled) {
      game.countDownAudio2.stop()
      return
    }
    // The digits appear at 0, 1000 and 2000 ms. At 3500 the index is 3, no image is left, and the
    // race sets off.
    const digit = this.backwardsImgs.at(index)
    if (digit) {
      tweens.to(digit.set({ visible: true }), { scaleX: 2, scaleY: 2 }, digits.pop, { ease: ease.backOut })
      timers.chain(digits.shown[index], this, this.showDigit, [index + 1])
    } else this.setOff()
  }

  private setOff(): void {
    this.countDownFinished = true
    for (const { runAnimation } of this.studentContainers.values()) runAnimation.play()
    this.startGame()
  }

  startGame(): void {
    // It only ever shows the start, and questions take its place.
    this.startStrip.visible = false
    this.withPanel(panel => {
      this.initMapScroll()
      void this.handOver(panel)
    })
  }

  // The race

  startUnifiedUpdateLoop(): void {
    if (this.unifiedUpdateTimer) return
    this.unifiedUpdateTimer = this.unifiedUpdate
    // Taken afresh, so that the time before the loop started doesn't count as part of the first
    // frame.
    this.lastFrameTime = timers.time
    timers.everyTick(this, this.unifiedUpdate)
  }

  stopUnifiedUpdateLoop(): void {
    this.unifiedUpdateTimer = undefined
    timers.clear(this, this.unifiedUpdate)
  }

  unifiedUpdate(): void {
    const passed = Math.max(0, timers.time - this.lastFrameTime)
    this.lastFrameTime = timers.time
    // The progress display is made on the first frame and redrawn on the later ones, also during
    // the countdown.
    if (this.relayProgress) this.relayProgress.redrawData()
    else this.relayProgress = new RelayProgress(this)
    if (!this.countDownFinished) return
    // Measured by the time passed, so the pace doesn't depend on the frame rate: 16 ms move the
    // ground by 9.6 pixels.
    this.bg.x -= (this.bgSpeed * passed) / 1000
    for (const { id, right } of StudentRankList) {
      const runner = this.studentContainers.get(id)
      // A row in the ranking without a runner on this board is passed over.
      if (runner) this.run(runner, right, passed)
    }
    const followed = this.isViewLocked && this.selectedStudentContainer
    if (followed) this.focusOnPosition(followed.x, followed.y)
  }

  updateRunAnimationSpeed({ runAnimation, motion }: Runner): void {
    // A runner on the move takes quicker strides than one that stands in place while the ground
    // passes.
    const interval = motion.vx === 0 ? strides.steady : strides.fast
    if (runAnimation.interval !== interval) runAnimation.interval = interval
  }

  updateGlobalDurationByProgress(motion: RunnerMotion, right: number): void {
    motion.globalDuration = moveTime(right, this.totalCount)
  }

  private run(runner: Runner, right: number, passed: number): void {
    const { motion } = runner
    const target = this.getXByRightCount(right)
    // Plans only when the ranking has changed the goal, as a new plan on each frame would keep
    // restarting the move. The duration is worked out first, because the plan takes it from the
    // motion.
    if (Math.abs(target - motion.targetX) > 0.1) {
      this.updateGlobalDurationByProgress(motion, right)
      motion.plan(target, motion.globalDuration)
    }
    // No move has been planned, so the runner stays where it is.
    if (motion.duration === 0) return
    motion.advance(passed)
    // The position kept beside the runner has to change together with the node, or readers of
    // playerPositions would see an old place.
    runner.x = runner.position.currentX = motion.x
    this.updateRunAnimationSpeed(runner)
  }

  // The camera

  override sceneWidth(): number {
    // At least as wide as the stage: a race of one question ends at 418 + 115 + 200 = 733, and on
    // a stage of 1920 the scene is still 1920 wide.
    return Math.max(stage.width, this.finishlLine.x + this.finishlLine.width + 200)
  }

  initMapScroll(): void {
    this.placeScene(1)
    if (this.isTeacherView) this.on('mousedown', this, this.onMouseDown)
  }

  focusOnPosition(x: number, y: number): void {
    // A tween still running on the scene would pull against the position set here. Only x is taken
    // over, so the track never moves up or down.
    tweens.stopAll(this.gameBox)
    this.gameBox.x = this.centredOn(x, y).x
  }

  override onMouseDown(press: PointerInfo): void {
    super.onMouseDown(press)
    this.isViewLocked = false
  }

  lockViewToUser(userId: number | null): void {
    // The old arrow goes before the selection is replaced, since afterwards nothing here would
    // point to its runner. With null nobody is followed; with an id that has no runner the camera
    // stays where it is.
    if (this.selectedStudentContainer) this.hideStudentSelectedArrow(this.selectedStudentContainer)
    this.lockUserId = userId
    this.isViewLocked = userId !== null
    this.selectedStudentContainer = userId === null ? undefined : this.studentContainers.get(userId)
    if (this.selectedStudentContainer) this.showStudentSelectedArrow(this.selectedStudentContainer)
  }

  showStudentSelectedArrow(runner: Runner): void {
    // Removes an arrow that is already there, so a runner never has two. Without one the call does
    // nothing.
    this.hideStudentSelectedArrow(runner)
    this.studentSelectedArrows.set(runner, runner.point())
  }

  hideStudentSelectedArrow(runner: Runner): void {
    this.studentSelectedArrows.get(runner)?.destroy()
    this.studentSelectedArrows.delete(runner)
  }
}
