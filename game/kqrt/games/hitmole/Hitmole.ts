/*
 * Runs a round in which numbers pop up on moles until the one shown in beads is hit. start() draws
 * the candidates for the exam's current question, shows its number on the abacus and starts a
 * timer loop that raises random moles. A struck mole calls confirm() twice, first for the verdict
 * and then, after its animation, to move the exam on. `lock` is shared with the moles: it closes
 * at the first call and opens at the next start().
 */
import { randomInt } from '#common/numbers'
import { pick } from '#common/random'
import { persistentData } from '#common/storage'
import { pool, timers } from '#stage'
import { Game } from '../../Game.ts'
import type { ExamHost, TemplateView } from '../../model/contract.ts'
import type { Verdict } from '../../model/records.ts'
import { Resource } from '../../Resource.ts'
import { SoundManager } from '../../SoundManager.ts'
import { Hitmole4x3UI, HitmoleUI } from '../../ui/HitmoleUI.ts'
import { Abacus } from '../../widgets/Abacus.ts'
import { centreLayout, placeSpeaker, toggleMusic } from '../dressing.ts'
import { gameView } from '../gameView.ts'
import { Hammer } from './Hammer.ts'
import { type Hit, Mole } from './Mole.ts'
import { drawSlots, slotCount, speedsOf } from './rules.ts'

const holes = ['item0', 'item1', 'item2', 'item3', 'item4', 'item5', 'item6', 'item7', 'item8'] as const

/** A board shows a number in beads; the mole that carries it in digits is to be hit. */
export class Hitmole extends gameView(HitmoleUI) implements TemplateView {
  readonly templateId = 'hitmole'
  readonly moles: readonly Mole[]
  readonly hammer = new Hammer()
  nextSpeed: number
  stopSpeed: number
  answerList0: string[] = []
  answerList1: string[] = []
  /** The slot that the next mole shows. */
  ansIndex = 0
  /** Only the first hit of a question counts. */
  lock = true
  readonly paddingRight = 20
  beads: Abacus | undefined
  firstStart = true
  readonly rightAudio = Game.sound('click')
  readonly wrongAudio = Game.sound('wrong3')

  constructor(exam: ExamHost) {
    super(exam)
    // The holes must be swapped before the moles are made, since each mole keeps the hole it is
    // given and the swap destroys the old ones.
    if (Game.screenAdapt === 1.34) this.takeNarrowGarden()
    else centreLayout(this)
    placeSpeaker(this.labaBtn, exam)
    this.labaBtn.on('click', this, this.onClickLaba)
    this.moles = holes.map(name => new Mole(this[name], this))
    this.addChild(this.hammer).start()
    const speeds = speedsOf(persistentData.get('zxddsSpeed'))
    this.nextSpeed = speeds.nextSpeed
    this.stopSpeed = speeds.stopSpeed
  }

  override start(): void {
    if (this.firstStart) SoundManager.playMusic(Resource.sounds.HitmoleBGM)
    this.firstStart = this.lock = false
    this.set({ zOrder: 1, visible: true })
    const [number] = this.exam.questions[this.exam.current].qa
    this.createInterfereOption(number)
    this.rendering(number)
    timers.loop(this.nextSpeed, this, this.onLoop)
  }

  /**
   * Clears only the timers registered for this view. Each mole registers its own, so one that is
   * up still sinks by itself.
   */
  override hide(): void {
    this.set({ zOrder: -1, visible: false })
    this.hammer.end()
    SoundManager.pauseMusic()
    timers.clearAll(this)
  }

  /** It locks itself. */
  override lockReply(): void {}

  override destroy(): void {
    SoundManager.stopMusic()
    this.rightAudio.unload()
    this.wrongAudio.unload()
    super.destroy()
  }

  /**
   * The lock set here holds through the second call, so no other mole counts until start() runs
   * again.
   */
  confirm({ val, isNext }: Hit): Verdict | '' {
    this.lock = true
    if (!isNext) return this.exam.confirm(val).r
    this.exam.confirmDone()
    return ''
  }

  /**
   * Both lists hold the right number in the same slot, so the coin toss in onLoop() can't skip it.
   */
  createInterfereOption(number: string): void {
    ;[this.answerList0, this.answerList1] = drawSlots(number)
  }

  onLoop(): void {
    const mole = pick(this.moles)
    mole.stayTime = this.stopSpeed
    // A busy mole costs this tick but no slot, so the right number still comes once in four pops.
    if (mole.getStatus()) return
    // After slot 3 the index is 4, which wraps to 0 here. It isn't reset between questions, so a
    // new one may begin in the middle of the lists.
    this.ansIndex %= slotCount
    mole.show((randomInt(1) ? this.answerList1 : this.answerList0)[this.ansIndex++])
  }

  rendering(number: string): void {
    const { beadBox: board } = this
    // The old abacus goes back to the pool, cleared, before one is taken, so the same one can
    // serve again.
    if (this.beads) {
      this.beads.clear()
      pool.give('abacus', this.beads.removeSelf())
    }
    const beads = pool.take('abacus', () => new Abacus())
    beads.init(number, false, false)
    this.exam.scaleBeadFromHitmole(board, beads)
    this.beads = board.set({ visible: true }).addChild(beads)
    // The padding moves the beads half its width to the left: a board of 400 with beads of 200
    // gives x = 90 and leaves 110 on the right.
    beads.set({
      x: (board.width - this.paddingRight - beads.contentWidth) / 2,
      y: (board.height - beads.contentHeight) / 2,
      zOrder: 999,
      visible: true,
    })
  }

  onClickLaba(): void {
    toggleMusic(this.labaBtn)
  }

  private takeNarrowGarden(): void {
    const narrow = new Hitmole4x3UI()
    for (const name of ['bg', 'beadBox', ...holes] as const) {
      this[name].destroy()
      Object.assign(this, { [name]: this.addChild(narrow[name]) })
    }
    // Only after its parts have moved here may the narrow layout be destroyed, or they would go
    // with it.
    narrow.destroy()
    this.hammer.set({ scaleX: 0.9, scaleY: 0.9 })
  }
}
