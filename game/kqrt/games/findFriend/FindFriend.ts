/*
 * Keeps a set of fish with sums swimming and lets the player tap two with equal answers. start()
 * fills the set, first from stored progress and then from the exam's coming questions;
 * createFishByList() makes the fish and queues them, and releaseQueue() sends them into lanes one
 * at a time. A fish that has crossed joins the queue again. onTap() compares two fish, pair()
 * takes friends out of play, and next() stores what is left and tells the exam. A fish taken out
 * has to leave both activeQuestion and firstQueue.
 */
import * as v from 'valibot'
import { randomArray, randomInt } from '#common/numbers'
import { persistentData } from '#common/storage'
import { stage, timers } from '#stage'
import { effects, music } from '#stage/sound'
import { GApi } from '../../GApi/GApi.ts'
import { Game, game } from '../../Game.ts'
import type { ExamHost, TemplateView } from '../../model/contract.ts'
import { type ContestQuestion, contestQuestion } from '../../model/records.ts'
import { Resource } from '../../Resource.ts'
import { SoundManager } from '../../SoundManager.ts'
import { ResumeStore } from '../../state/ResumeStore.ts'
import { FindFriendUI } from '../../ui/smallLayouts.ts'
import { Burst } from '../Burst.ts'
import { centreLayout, placeSpeaker, toggleMusic } from '../dressing.ts'
import { fishFormula } from '../formulas.ts'
import { gameView } from '../gameView.ts'
import { Fish } from './Fish.ts'
import { freeLane } from './lanes.ts'

/** Fish carry sums across the screen; two with the same answer are friends. */
export class FindFriend extends gameView(FindFriendUI) implements TemplateView {
  readonly templateId = 'findFriend'
  activeQuestion: ContestQuestion[] = []
  readonly activeQuestionNum = 8
  /** Those that wait for a lane. */
  firstQueue: Fish[] = []
  /** When a fish last entered each lane. */
  rowsCooling: number[] = []
  /** Milliseconds of one crossing. */
  readonly fishRandom = 30_000
  starttime = 0
  firstStart = true
  private selected: Fish | undefined
  private fishCount = 0
  private isOver = false
  /** A fish has just been let go, or had to wait. */
  private isReleasing = false
  private readonly store = new ResumeStore(this.exam.isPractice)
  private readonly rightAudio = Game.sound('right')
  /**
   * Two bursts, so that both fish of a pair can have one at the same time. They hang on the stage
   * and not on this view, so destroy() has to remove them itself.
   */
  private readonly bursts = [0, 1].map(() =>
    stage
      .addChild(new Burst('anis/sum24_right.ani'))
      .set({ scaleX: 2, scaleY: 2, zOrder: 999, mouseEnabled: false }),
  )

  constructor(exam: ExamHost) {
    super(exam)
    centreLayout(this)
    this.fishTemplate.visible = false
    placeSpeaker(this.labaBtn, exam)
    this.labaBtn.on('click', this, () => toggleMusic(this.labaBtn))
  }

  override start(): void {
    if (this.firstStart) SoundManager.playMusic(Resource.sounds.FindFriendBGM)
    this.firstStart = false
    this.set({ zOrder: 1, visible: true })
    this.starttime = timers.now()
    const isEmpty = this.activeQuestion.length === 0
    // With nothing in play, as after a reload, the stored questions come back first and the window
    // adds what is still wanting: 6 restored ones leave places 6 and 7 of the 8.
    if (isEmpty) this.createFishByList(this.store.read('findFriendCacheData', v.array(contestQuestion)) ?? [])
    // Each pair moves the window on by two. Its first places were dealt before, and are in play or paired.
    this.createFishByList(this.windowFrom(isEmpty ? this.activeQuestion.length : this.activeQuestionNum - 2))
    this.writeCache()
  }

  /** The fish swim on, unseen. */
  override hide(): void {
    this.set({ zOrder: -1, visible: false })
    SoundManager.stopMusic()
    this.stop()
  }

  override stop(): void {
    effects.stopAll()
    music.stop()
  }

  /** Its fish can be tapped at any time. */
  override lockReply(): void {}

  override destroy(): void {
    this.hide()
    this.rightAudio.unload()
    for (const burst of this.bursts) burst.destroy()
    super.destroy()
  }

  onBack(): void {
    this.onPause()
    this.removeSelf()
    GApi.post('antiAddictionStart')
  }

  onPause(): void {
    timers.clearAll(this)
  }

  gameOver(): void {
    this.isOver = true
    this.onPause()
  }

  createFishByList(questions: readonly ContestQuestion[]): void {
    const list = [...questions]
    if (list.length > 2) randomArray(list)
    for (const question of list) {
      const fish = this.addChild(new Fish(this.fishTemplate, question, this.formatQuestion(question)))
      fish.name = `fish${++this.fishCount}`
      fish.on('mousedown', this, () => this.onTap(fish))
      this.activeQuestion.push(question)
      this.firstQueue.push(fish)
    }
    const lanes = 2 * Math.floor(this.height / this.fishTemplate.height)
    // The lanes' times are set up once and survive later deals, so new fish respect those already
    // swimming. A height of 750 with fish 100 high gives 2 × 7 = 14 lanes.
    if (this.rowsCooling.length === 0) this.rowsCooling = Array(lanes).fill(0)
    this.releaseQueue()
  }

  formatQuestion(question: ContestQuestion): string {
    return fishFormula(question)
  }

  releaseQueue(): void {
    // An empty queue ends the chain of timers, so whoever adds a fish has to call this again.
    if (this.isReleasing || this.firstQueue.length === 0) return
    const now = timers.now()
    const lane = freeLane(this.rowsCooling, randomInt(this.rowsCooling.length - 1), now)
    if (lane !== undefined) {
      this.rowsCooling[lane] = now
      this.onSwiming(this.firstQueue[0], lane)
      this.firstQueue.shift()
    }
    this.isReleasing = true
    // The pattern's timer, so that it goes on when the view's are stopped.
    timers.once(200, this.fishTemplate, () => {
      this.isReleasing = false
      this.releaseQueue()
    })
  }

  onSwiming(fish: Fish, lane: number): void {
    fish.cross(lane, this.fishRandom, () => {
      this.firstQueue.push(fish)
      this.releaseQueue()
    })
  }

  /** Tells the exam of a pair. */
  next(first?: ContestQuestion, second?: ContestQuestion): void {
    if (!first || !second) return
    const { exam } = this
    exam.current++
    exam.setCacheCurrent()
    // pair() has already dropped both questions, so the stored list holds only what remains.
    this.writeCache()
    exam.confirmToFindFriend({ a: first.a, m: timers.now() - this.starttime, i1: second.id, i2: first.id })
  }

  /**
   * Gives the questions from `place` to the end of the window of eight that starts at the exam's
   * current one, without those of another group or already in play. The group is checked first,
   * while `k` still matches the position in the slice.
   */
  private windowFrom(place: number): ContestQuestion[] {
    const { questions, templateSettings, current } = this.exam
    return questions
      .slice(current + place, current + this.activeQuestionNum)
      .filter((_, k) => templateSettings[current + place + k].group === this.templateId)
      .filter(({ id }) => !this.activeQuestion.some(inPlay => inPlay.id === id))
  }

  private onTap(fish: Fish): void {
    if (this.isOver) return
    game.clickAudio.play()
    const first = this.selected
    // The first tap selects and the second clears the selection: on the same fish it only lets go,
    // on another it goes on to compare the answers.
    this.selected = first ? undefined : fish
    ;(first ?? fish).choose(!first)
    if (!first || first === fish) return
    if (first.question.a === fish.question.a) this.pair(first, fish)
    else this.exam.changeQwrong()
  }

  private pair(first: Fish, second: Fish): void {
    for (const [k, fish] of [first, second].entries()) {
      this.activeQuestion = this.activeQuestion.filter(({ id }) => id !== fish.question.id)
      // A fish may be waiting between two crossings; left in the queue, it would be sent out after
      // it was destroyed.
      this.firstQueue = this.firstQueue.filter(waiting => waiting !== fish)
      this.bursts[k].playAt(fish)
      fish.destroy()
    }
    this.rightAudio.play()
    this.next(first.question, second.question)
  }

  private writeCache(): void {
    persistentData.set('cacheMode', 'findFriend')
    this.store.keep('findFriendCacheData', this.activeQuestion)
  }
}
