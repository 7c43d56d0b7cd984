import { ease, Image, stage, timers, tweens } from '#stage'
import { resetScores } from '../../state/ranking.ts'
import { $_RANK, $_USER, type RankRow } from '../../state/round.ts'
import { seaWaveProgressUI } from '../../ui/teamBars.ts'
import { Boat } from './Boat.ts'
import { between, boatPlace, drawPalm, skyColor, totalOf } from './race.ts'

const period = 10
/** Pixels for each step, and a length after which either strip repeats itself. */
const waveSpeed = 2
const waveLength = 2550
/** Steps in which the waves run faster after the view has moved on. */
const boostSteps = 100
/** At the finish: until the lighthouse stands, and what a boat needs for the screen and 500 pixels more. */
const viewTime = 2000
const crossingTime = 2500

/** The boat race of three or more teams: each boat sails on with its team's points. */
export class SeaWaveProgress extends seaWaveProgressUI {
  /** The view follows the leading boat. */
  readonly type = 1
  readonly groupCount = $_RANK.groupCount
  /** The ranking's own rows, so that their scores change with it. */
  readonly student: readonly RankRow[]
  /** Team 1 first. */
  readonly boatElements: readonly Boat[]
  /** Where the view is bound for, once it has moved on. */
  reallyX: number | undefined
  private lastTotals: readonly number[] = []
  private isFinished = false
  private plantedWidth = 0
  /** Steps of the running boost so far. */
  private boost: number | undefined

  constructor(rows: readonly RankRow[]) {
    super()
    const { width } = stage
    this.student = [...rows]
    this.width = this.bg.width = width
    for (const wave of [this.wave01, this.wave02]) wave.width = Math.max(wave.width, 3 * width)
    const own = rows.find(({ id }) => id === $_USER.id)?.group
    this.boatElements = Array.from({ length: this.groupCount }, (_, i) => new Boat(i + 1, i + 1 === own))
    for (const boat of this.boatElements) this.mainBox.addChild(boat).startFloatAnimation()
    this.wave01.x = width - this.wave01.width
    timers.loop(period, this, this.moveWaves)
    this.setBackgroundColorByTime()
    this.checkAndSetBackdrop()
  }

  /** Sends the boats to their teams' totals. */
  updateDate(): void {
    const { student, groupCount, width, mainBox } = this
    const totals = this.boatElements.map((_, i) => totalOf(student, i + 1))
    if (this.isFinished || totals.every((total, i) => total === this.lastTotals[i])) return
    this.lastTotals = totals
    const places = totals.map(total => boatPlace(total, width, student.length, groupCount))
    for (const [i, boat] of this.boatElements.entries()) boat.moveTo(places[i])
    if (Math.max(...places) > 0.8 * width - (this.reallyX ?? mainBox.x)) {
      this.boost = 0
      this.reallyX = mainBox.x - 0.3 * width
      this.moveView(this.reallyX, 1000, ease.quadOut)
    }
    this.checkAndSetBackdrop()
  }

  /** A lighthouse comes into view; when it stands there, all boats sail past it. */
  goFinish(): void {
    if (this.isFinished) return
    this.isFinished = true
    const { mainBox, width } = this
    const place = { x: 1.1 * width - mainBox.x, y: 121, anchorX: 0.5, anchorY: 1 }
    mainBox.addChild(new Image().set({ skin: 'img/lighthouse.png', ...place }))
    const view = mainBox.x - 0.2 * width
    this.moveView(view, viewTime, ease.cubicOut)
    const end = width - view
    for (const boat of this.boatElements) {
      const time = ((end - boat.lastTargetX) / (width + 500)) * crossingTime
      tweens.to<Boat>(boat, { x: end }, time, { delay: viewTime })
    }
  }

  setBackgroundColorByTime(): void {
    const now = new Date()
    this.bg.bgColor = skyColor(now.getHours(), now.getMinutes())
  }

  /** Palms stand as far as two screens ahead. */
  checkAndSetBackdrop(): void {
    const { backdrop, width } = this
    while (this.plantedWidth < 2 * width - (this.reallyX ?? 0)) {
      const gap = between(0.2, 0.4) * width
      this.plantedWidth += gap
      backdrop.width += gap
      const place = { x: this.plantedWidth, y: 118, width: 96, height: 120, anchorX: 0.5, anchorY: 1 }
      backdrop.addChild(new Image().set({ skin: 'img/seawave/coconut_tree.png', ...place, ...drawPalm() }))
    }
  }

  stopAllAnimations(): void {
    timers.clear(this, this.moveWaves)
    this.boost = undefined
    for (const boat of this.boatElements) {
      boat.stopAnimation()
      boat.stopFloatAnimation()
    }
  }

  resetAllGroupScores(): void {
    resetScores(this.student)
    this.lastTotals = []
    for (const boat of this.boatElements) boat.moveTo(0)
  }

  private moveView(x: number, time: number, way: (share: number) => number): void {
    tweens.stopAll(this.mainBox)
    tweens.to(this.mainBox, { x }, time, { ease: way })
  }

  private moveWaves(): void {
    const { wave01, wave02 } = this
    if (this.boost !== undefined && ++this.boost >= boostSteps) this.boost = undefined
    const step = waveSpeed * (1 + ease.quadOut((this.boost ?? 0) / boostSteps))
    wave01.x += step
    wave02.x -= step
    if (wave01.x > 80) wave01.x -= waveLength
    if (wave02.x < -3000) wave02.x += waveLength
  }
}
