/*
 * Runs a keypad question as a siege: a monster takes twenty seconds to reach the wall while the
 * formula shows as a row or a column. A typed answer goes through confirm() to playResultAni(),
 * which stops the walk and either lets fly() carry a projectile to the monster or plays a failed
 * shot. Arrival goes through timeOut() and nextMonster(), which hand in whatever is typed, even
 * nothing. Both paths lead to createAni(), which replaces the monster and resets playAniStatus.
 * These timers belong to the view, so hide() can clear them together, while initStatus tells
 * start() whether a fresh monster is needed.
 */
import { randomInt } from '#common/numbers'
import { pick } from '#common/random'
import { Animation, type Image, type Point, stage, timers, tweens } from '#stage'
import type { Sound } from '#stage/sound'
import { GApi } from '../../GApi/GApi.ts'
import { Game } from '../../Game.ts'
import type { ExamHost, TemplateView } from '../../model/contract.ts'
import type { ContestQuestion, ContestTemplateSetting, Verdict } from '../../model/records.ts'
import { Resource } from '../../Resource.ts'
import { SoundManager } from '../../SoundManager.ts'
import { defendCastleUI } from '../../ui/defendCastleUI.ts'
import { promptAnswer } from '../../views/frame/keypad.ts'
import { keypadView } from '../../views/frame/keypadView.ts'
import { playOnce, putAway } from '../dressing.ts'
import { FormulaStrips } from './FormulaStrips.ts'
import { flightAt } from './flight.ts'

/** Known before its pictures have arrived. */
const monsterSize = { width: 70, height: 74 }
const walkTime = 20_000
const firstCount = 10

const playAny = (sounds: readonly Sound[]): void => pick(sounds).play()

/** A monster walks towards the wall; a right answer stops it. When it arrives, what was typed is handed in. */
export class DefendCastle extends keypadView(defendCastleUI) implements TemplateView {
  readonly templateId = 'defendCastle'
  isHorizontal = true
  /** Pixels a frame of a long formula. */
  speed = 2
  /** How far the projectile has come. */
  counts = firstCount
  /** Kept free for the notch of a long phone. */
  readonly safeArea = stage.width / stage.height > 2 ? (25 * stage.width) / innerWidth : 0
  monster: Animation | undefined
  move: ReturnType<typeof tweens.to> | undefined
  /** 1 green, 0 purple. */
  color = 0
  /** Whether the music and the monsters have begun. */
  initStatus = false
  /** From an answer until the next monster. */
  playAniStatus = false
  /** The homes of the bomb and of the stone. */
  readonly posArr: readonly Point[] = [this.bomb, this.bullet].map(({ x, y }) => ({ x, y }))
  readonly rightAudio = Game.sound('defendCastleLaugh')
  readonly wrongAudio = Game.sound('defendCastleCry')
  private readonly strips = new FormulaStrips(this)
  readonly qline = this.strips.qline

  constructor(readonly exam: ExamHost) {
    super()
    const { width, height } = stage
    const { keyboardNode: keypad, tvBox } = this
    this.eventInit()
    this.set({ width, height })
    this.bg1.set({ width, height })
    this.road.set({ left: this.wall.width - 10, y: height / 2 - 100 })
    GApi.post('antiAddictionStop')

    const free = width - tvBox.width - 150
    // The smaller ratio wins, so the keypad stays within both the free width and 40% of the
    // height: 800 free for a keypad 1000 wide gives 0.8, 300 for one 500 high gives 0.6, and 0.6
    // is used.
    keypad.scaleX = keypad.scaleY = Math.min(free / keypad.width, (0.4 * height) / keypad.height)
    keypad.set({ x: width - keypad.displayWidth - 100, y: height - keypad.displayHeight - 20 })
    this.strips.place(tvBox.width + 75, free)
    this.standReady()
    this.boom.on('complete', this, () => putAway(this.boom))
  }

  start(setting: ContestTemplateSetting, index = this.exam.current): void {
    this.exam.current = index
    this.isHorizontal = setting.isHorizontal ?? this.isHorizontal
    this.write('')
    this.unlockReply()
    this.show()
    if (!this.initStatus) {
      SoundManager.playMusic(Resource.sounds.defendCastleBGM, true, undefined, 0, 0.3)
      this.initStatus = true
      // The part before may have ended in the middle of a flight.
      this.counts = firstCount
      this.standReady()
      this.createAni()
    }
    this.movePangolin(this.exam.questions[index])
  }

  show(): void {
    this.set({ zOrder: 0, visible: true })
  }

  hide(): void {
    this.set({ zOrder: -1, visible: false })
    timers.clearAll(this)
    SoundManager.stopMusic()
    // Between two monsters those timers were all that would have brought the next one.
    if (this.move?.over) this.initStatus = false
  }

  override destroy(): void {
    SoundManager.stopMusic()
    this.rightAudio.unload()
    this.wrongAudio.unload()
    super.destroy()
  }

  confirm(forced = false, answer = this.replyVal): void {
    if (!answer && !forced) {
      promptAnswer()
      return
    }
    const { r } = this.exam.confirm(answer)
    // A forced hand-in gets no result animation, since timeOut() has already lamented and
    // nextMonster() has already sent out the next monster.
    if (forced) this.standReady()
    else this.playResultAni(r)
    this.exam.confirmDone()
  }

  createAni(): void {
    this.color = randomInt(1)
    this.monster?.destroy()
    const monster = this.addChild(new Animation()).set({
      source: `anis/defendCastle/${this.color ? 'green' : 'purple'}Move.ani`,
      x: stage.width - monsterSize.width / 2 - 100,
      y: stage.height / 2 + monsterSize.height + 50,
      scaleX: 1.7,
      scaleY: 1.7,
      zOrder: 99,
      mouseEnabled: false,
    })
    monster.play()
    this.monster = monster
    // The walk's end calls timeOut() with `forced` left at true, which later hands in the reply;
    // an answer in time stops this tween first.
    this.move = tweens.to(monster, { x: this.wall.width + 70 }, walkTime, { done: () => this.timeOut() })
    this.playAniStatus = false
  }

  timeOut(forced = true): void {
    // hide() leaves the walk running, so a monster can arrive unseen; then nothing is handed in,
    // and the next start() begins with a new one.
    if (!this.visible) {
      this.initStatus = false
      return
    }
    this.lament()
    if (this.monster) this.monster.visible = false
    timers.once(1200, this, this.nextMonster, [forced])
  }

  movePangolin({ q }: ContestQuestion): void {
    this.showFace(this.normal)
    if (this.isHorizontal) this.strips.showRow(q)
    else this.strips.showColumn(q)
  }

  playResultAni(verdict: Verdict): void {
    // One result animation a monster: createAni() resets the flag when the next one sets out.
    if (this.playAniStatus) return
    this.playAniStatus = true
    // The monster may just have arrived: its question has an answer now, and gets no second one.
    timers.clear(this, this.nextMonster)
    this.strips.hide()
    this.standReady()
    this.move?.stop()
    const shoots = randomInt(1) === 1
    const defender = shoots ? this.shoot : this.put
    if (verdict === 'T') {
      playAny(this.exam.rightAudios)
      timers.once(1, this, () => this.rightAudio.play())
      this.showFace(this.laugh)
      playOnce(defender)
      timers.once(250, this, () => timers.everyTick(this, this.fly, [shoots ? this.bomb : this.bullet]))
    } else {
      this.lament()
      // standReady() has just made both machines whole; the chosen one now gives way to its broken
      // picture.
      defender.visible = false
      playOnce(shoots ? this.wrong : this.error)
      this.timeOut(false)
    }
  }

  private nextMonster(forced: boolean): void {
    // The new monster comes first, so it is already walking when confirm() lets the exam go on,
    // and start() adds none while initStatus is true.
    this.createAni()
    if (forced) this.confirm(true)
  }

  private fly(projectile: Image): void {
    const { monster, wall } = this
    if (!monster) return
    const isBomb = projectile === this.bomb
    const ratio = (monster.x + wall.x) / (stage.width + wall.x)
    const { x, y, hits } = flightAt(this.posArr[isBomb ? 0 : 1], monster, this.counts)
    projectile.set({ x, y, visible: true })
    if (hits) {
      const death = this.color ? this.greenDead : this.purpleDead
      playOnce((isBomb ? this.boom : death).set({ x: monster.x, y: monster.y }))
      // The timer is kept under the animation and not the view, so hide() doesn't clear it and the
      // dead monster is still put away.
      if (!isBomb) timers.once(1800, death, putAway, [death])
      this.standReady()
      this.counts = firstCount
      timers.clear(this, this.fly)
      this.createAni()
    }
    // The nearer the monster, the bigger the step: with wall.x at 0 and a stage 1200 wide, a
    // monster at 1200 adds 60 a tick and one at 600 adds 120. flightAt() multiplies the count by
    // 0.0003, so the arc's end lies near 3334, some 56 or 28 ticks away.
    this.counts += 60 / ratio
  }

  /** Both machines are whole, and their projectiles at home. */
  private standReady(): void {
    this.shoot.visible = this.put.visible = true
    this.wrong.visible = this.error.visible = false
    for (const [k, projectile] of [this.bomb, this.bullet].entries())
      projectile.set({ ...this.posArr[k], visible: false })
  }

  private lament(): void {
    playAny(this.exam.wrongAudios)
    this.wrongAudio.play()
    this.showFace(this.cry)
  }

  private showFace(face: Animation): void {
    // The wanted face is put away as well, which rewinds it to its first frame before it plays.
    for (const other of [this.normal, this.laugh, this.cry]) putAway(other)
    face.set({ visible: true }).play()
  }
}
