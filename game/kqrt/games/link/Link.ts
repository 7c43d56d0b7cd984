/*
 * Plays a matching game on a grid where each question gives two tiles, n in digits and -n in
 * beads. init() restores or shuffles a board and lays its tiles, and each tap goes through
 * check_result() to match(), which removes a pair. An empty board, or a drained bar, raises the
 * level and reports the results to the exam. The exam's answer comes back through
 * promoteLevelNext() or next(), which store the progress and move it on. Progress is stored at
 * each step, so that an interrupted board can be laid again.
 */
import * as v from 'valibot'
import { randomArray } from '#common/numbers'
import { persistentData } from '#common/storage'
import { type PointerInfo, Sprite, stage, timers } from '#stage'
import { Game } from '../../Game.ts'
import type { ExamHost, LinkReport, TemplateView } from '../../model/contract.ts'
import type { ContestQuestion } from '../../model/records.ts'
import { ResumeStore } from '../../state/ResumeStore.ts'
import { linkUI } from '../../ui/smallLayouts.ts'
import { Burst } from '../Burst.ts'
import { storedNumbers } from '../booking.ts'
import { gameView } from '../gameView.ts'
import { boardOf, lastLevel } from './board.ts'
import { beadScaleFor, LinkTile } from './LinkTile.ts'

/** Each level has so many questions, of which its board takes the first. */
const blockSize = 100
const wrongLimit = 3
/**
 * Schema for a stored whole number that is not below `least`.
 */
const count = (least: number) => v.pipe(v.number(), v.integer(), v.minValue(least))

/** Every number lies on the board twice, in digits and in beads. A cleared board leads to a larger one. */
export class Link extends gameView(linkUI) implements TemplateView {
  readonly templateId = 'link'
  level = 1
  xNum = 0
  yNum = 0
  btnWidth = 0
  startX = 0
  startY = 0
  beadScale = 1
  /** `m`: how long its pair took. */
  activeQuestionList: (ContestQuestion & { m?: number })[] = []
  /** The tiles' values, row by row. */
  activeQuestionNumList: number[] = []
  /**
   * The matched numbers, without the sign that tells beads from digits.
   */
  finishAnswerList: number[] = []
  prevSelectBtn: LinkTile | undefined
  /** Wrong pairs in a row. */
  countWrong = 0
  starttime = 0
  /** Boards since the last promotion. */
  cycleCount = 0
  /** Whether the game is over. */
  status = false
  isFirst = true
  /**
   * Field initialisers run after super(exam), so `this.exam` is already set here.
   */
  private readonly store = new ResumeStore(this.exam.isPractice)
  private readonly layer = this.addChild(new Sprite())
  /**
   * One burst for each tile of a pair. They hang on the stage, not on this view, so destroy() has
   * to remove them itself.
   */
  private readonly bursts = [0, 1].map(() =>
    stage
      .addChild(new Burst('anis/btn_explode.ani'))
      .set({ scaleX: 1.6, scaleY: 1.6, zOrder: 999, mouseEnabled: false }),
  )

  constructor(exam: ExamHost) {
    super(exam)
    this.progressBar.visible = false
  }

  /**
   * A new array each time, so tiles may be destroyed while it is looped over.
   */
  get tiles(): LinkTile[] {
    return this.layer.children.filter(tile => tile instanceof LinkTile)
  }

  /**
   * Once the game is over, the exam can't start another board.
   */
  override start(): void {
    if (!this.status) this.init()
  }

  override hide(): void {
    this.set({ zOrder: -1, visible: false })
  }

  /** Only wrong pairs lock it. */
  override lockReply(): void {}

  override destroy(): void {
    for (const burst of this.bursts) burst.destroy()
    super.destroy()
  }

  init(): void {
    const { progressBar: bar, exam } = this
    this.countWrong = 0
    this.prevSelectBtn = undefined
    persistentData.set('cacheMode', 'link')
    // This may restore the level, so it has to precede boardOf(), whose grid in turn decides how
    // many questions are taken below.
    this.chackCache()
    const { width, height } = stage
    this.set<Link>(
      boardOf(this.level, { width, height, top: bar.y + bar.height + 40, screenAdapt: Game.screenAdapt }),
    )
    this.beadScale = beadScaleFor(this.btnWidth)
    // A copy, because match() writes `m` into these questions and the exam's own must not change.
    this.activeQuestionList = structuredClone(
      exam.questions.slice(exam.current, exam.current + this.boardSize),
    )
    if (this.activeQuestionNumList.length === 0) {
      this.activeQuestionNumList = this.activeQuestionList.flatMap(({ q }) => [Number(q), -Number(q)])
      randomArray(this.activeQuestionNumList)
    }
    this.store.keep('linkCacheQuesNum', this.activeQuestionNumList)
    this.store.keep('linkCacheCurrent', exam.current)
    this.layTiles()
    // All tiles are laid before the matched ones go, so the rest keep their places after a resume.
    for (const number of this.finishAnswerList) this.removeTiles(number)
    this.show()
    this.starttime = timers.now()
  }

  /** Takes up the stored board if it is this question's. */
  chackCache(): void {
    const { store, exam } = this
    const isStored = store.read('linkCacheCurrent', count(0)) === exam.current
    this.activeQuestionNumList = isStored ? storedNumbers(exam, 'linkCacheQuesNum') : []
    this.finishAnswerList = []
    // With nothing to resume, the level in memory stands; promote() may just have raised it.
    if (this.activeQuestionNumList.length === 0) {
      store.remove('linkCacheCurrent', 'linkCacheQuesNum', 'linkCacheAnswer')
      return
    }
    this.finishAnswerList = storedNumbers(exam, 'linkCacheAnswer')
    this.level = store.read('linkCacheLevel', count(1)) ?? 1
    this.cycleCount = store.read('linkCacheCycleCount', count(0)) ?? 0
    // The stored time is in milliseconds: 90000 gives 90 seconds, 30 after the remainder, and a
    // bar of 0.5. Zero leaves the bar as it is.
    const seconds = ((store.read('remainingTime', v.number()) ?? 0) / 1000) % 60
    if (seconds) this.progressBar.value = seconds / 60
  }

  check_result(tile: LinkTile, tap?: PointerInfo): void {
    // After three wrong pairs in a row, taps are ignored for three seconds, until forgive() resets
    // the count.
    if (this.countWrong >= wrongLimit) return
    tap?.stop()
    const first = this.prevSelectBtn
    // The choice is dropped first in every case, so a second tap on the same tile just releases
    // it.
    this.prevSelectBtn = undefined
    first?.choose(false)
    if (first === tile) return
    // Two tiles of the same kind, both digits or both beads, aren't a wrong pair: the choice moves
    // to the new one. Only 12 with -15, say, counts as wrong.
    if (!first || first.value > 0 === tile.value > 0) {
      this.prevSelectBtn = tile
      tile.choose(true)
    } else if (first.value === -tile.value) this.match([first, tile])
    else if (++this.countWrong === wrongLimit) timers.once(3000, this, this.forgive)
  }

  /**
   * Reports every question of the board. Those not matched, as when the time runs out, go as 'F'
   * with an empty answer and, unless timed, `m` of 0.
   */
  finished(type?: LinkReport['type']): void {
    const resultArr = this.activeQuestionList.map(({ id, q, m = 0 }) => {
      const isMatched = this.finishAnswerList.includes(Number(q))
      return { u: isMatched ? String(Number(q)) : '', r: isMatched ? 'T' : 'F', m, id } as const
    })
    this.exam.confirmToLink({ resultArr, ...(type && { type }) })
  }

  /** The exam stands on the board's last question; it goes on at the next level's block. */
  promoteLevelNext(): void {
    // With boards of 10 and a cycleCount of 2, three boards are used up: 100 - 30 = 70 takes
    // question 29 to 99, the last of its block. boardSize must still be the finished board's, so
    // this has to run before init() lays the next.
    this.exam.current += blockSize - this.boardSize * (this.cycleCount + 1)
    this.goOn(0)
  }

  next(): void {
    this.goOn(this.cycleCount + 1)
  }

  /** For a host with a level clock: each call drains a sixtieth of the bar. */
  onTimerLoop(seconds: number): void {
    const { progressBar: bar } = this
    if (this.status) return
    if (this.isFirst) {
      this.isFirst = false
      // Only the first call reads `seconds`: 90 gives 0.5, while 60 leaves no remainder and gives
      // a full bar.
      bar.value = (seconds % 60) / 60 || 1
      return
    }
    // Sixty sixtieths leave a rounding error.
    bar.value = bar.value > 1.001 / 60 ? bar.value - 1 / 60 : 0
    if (bar.value > 0) return
    // On the last level the game ends with a report without a type; before that, running out of
    // time promotes just as a cleared board does.
    if (this.level >= lastLevel) {
      this.status = true
      this.finished()
    } else {
      bar.value = 1
      this.promote()
    }
  }

  private get boardSize(): number {
    return (this.xNum * this.yNum) / 2
  }

  private layTiles(): void {
    const { layer, xNum, btnWidth: side } = this
    layer.destroyChildren()
    for (const [k, value] of this.activeQuestionNumList.entries()) {
      const tile = layer.addChild(new LinkTile(value, side, this.beadScale))
      // Row by row: with four columns, tile 6 lies in column 2 of row 1, both counted from 0.
      tile.set({ x: this.startX + side * (k % xNum), y: this.startY + side * Math.floor(k / xNum) })
      tile.on('click', this, tap => this.check_result(tile, tap))
    }
    layer.cacheAs = 'bitmap'
  }

  private match(pair: readonly LinkTile[]): void {
    const number = Math.abs(pair[0].value)
    const now = timers.now()
    const question = this.activeQuestionList.find(({ q }) => Number(q) === number)
    // The time runs from the previous match, or from init() for the first one.
    if (question) question.m = now - this.starttime
    this.starttime = now
    this.countWrong = 0
    this.finishAnswerList.push(number)
    this.store.keep('linkCacheAnswer', this.finishAnswerList)
    const half = this.btnWidth / 2
    for (const [k, { x, y }] of pair.entries())
      this.bursts[k].playAt({ x: x + half, y: y + half + this.progressBar.height })
    this.removeTiles(number)
    if (this.tiles.length === 0) this.promote()
  }

  /** Two questions may share a number. */
  private removeTiles(number: number): void {
    for (const tile of this.tiles) if (Math.abs(tile.value) === number) tile.destroy()
  }

  private forgive(): void {
    this.countWrong = 0
  }

  private promote(): void {
    this.store.keep('linkCacheLevel', ++this.level)
    this.finished('promoteLevel')
  }

  private goOn(cycleCount: number): void {
    this.cycleCount = cycleCount
    this.store.keep('linkCacheCycleCount', cycleCount)
    this.exam.setCacheCurrent()
    this.exam.confirmDone()
  }
}
