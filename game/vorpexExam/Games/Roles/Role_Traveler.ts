/*
 * Runs the traveler's attacks around his set of clones. dispatch normalises the key, takes aim,
 * starts a blow, a summoning, one clone's strike or the giant, and then announces the key. The
 * giant is a chain of timers and tweens: the clones are drawn in, the figure grows, leaps, strikes
 * and shrinks back. The clone count is taken at the start and handed along, because the clones are
 * cleared before the blow. resetStatus can cut in at any step and leaves him idle at home.
 */
import { log } from '#common/log'
import { ease, type Point, type Sprite, timers } from '#stage'
import { clearTween } from '../../Util/tween.ts'
import type { EffectSound } from '../castle/contract.ts'
import type { Point3 } from '../flight.ts'
import type { Footing } from './board.ts'
import { livingById, type RoleBoard } from './board.ts'
import { perform, putAway, resize } from './figures.ts'
import { CloneStrikeRole } from './kinds/CloneStrikeRole.ts'
import { type CloneRecord, spots } from './kinds/CloningRole.ts'
import { baseOf, type StrikeStage, settle } from './kinds/MeleeRole.ts'
import type { LandingPoint, RoleContainer } from './RoleContainer.ts'
import { traveler } from './sheets/fighters.ts'
import { figureRow, hitOf } from './sheets/sheet.ts'

/**
 * Skills are counted from zero here, so this is the third one.
 */
const giantSkill = 2

/** Milliseconds: the clones are drawn in; then growing, leaping and shrinking take a step each. */
const mergeTime = 600
const step = 300

const quake = figureRow('quake', 'pkgames/role/traveler/quake.ani')

const logTags = { strike: '[行者攻击]', side: '[行者瞬移判断]', teleport: '[行者瞬移]', wrong: '[行者答错]' }

/** Strikes with his staff, summons clones, and merges them into a giant. */
export class Role_Traveler extends CloneStrikeRole {
  static override readonly sheet = traveler

  readonly teleportDistance = 100
  /** The factor that the giant shrinks back to. */
  originalScale = 1
  protected readonly blowSound: EffectSound = 'hitSound'
  protected override readonly shots = [quake.url]
  /** Milliseconds from the leap until he is himself again. */
  protected readonly giantTime: number = 1000

  override canFire(skill: number): boolean {
    return skill !== giantSkill || this.clones.length > 0
  }

  releaseGiantFormSkill(container: RoleContainer, targetId: number, point?: Point3): void {
    const count = this.clones.length
    // With no clones this is false at once and footingOrStop isn't called at all.
    const footing = count > 0 && this.footingOrStop(container)
    if (!footing) return
    this.startAttack(container)
    // Has to come before the timers below are set, since it clears the timers that this role owns.
    this.interrupt(container)
    this.originalScale = 1
    // The clones leave 30 ms apart and take 500 ms each: the last of three arrives at 60 + 500 =
    // 560 ms, just before they are cleared at 600.
    for (const [index, clone] of this.clones.entries()) this.drawIn(clone, baseOf(footing), 30 * index)
    // One clone makes him 1.5 times his size, three make him 2.5 times.
    const factor = 1 + 0.5 * count
    this.after(mergeTime, () => {
      this.clearClones()
      this.grow(factor, () => this.performGiantAttack(container, count, factor, targetId, point))
    })
  }

  performGiantAttack(
    container: RoleContainer,
    count: number,
    factor: number,
    targetId: number,
    point?: Point3,
  ): void {
    const figure = this.attackAnimation
    const footing = this.footingOrStop(container)
    if (!figure || !footing) return
    // Old listeners come off first, because the blow adds its own complete listener to this same
    // figure.
    putAway(figure.offAll())
    const target = this.leapTarget(container, targetId, point)
    const { x, y } = target ?? container
    const impact = () => this.dealGiantAttackDamage(container, this.gameInstance, count, footing, x, y, 0)
    if (target) {
      resize(figure, factor * this.size)
      this.pose(container)
      this.move<Sprite>(container, { x, y }, step, ease.linear, impact)
    } else impact()
    // Counted from the start of the leap, not from the impact: of 1000 ms the leap takes 300,
    // which leaves 700 for the blow. Without a target the blow has all of it.
    this.after(this.giantTime, () => this.shrinkBack(container, footing))
  }

  dealGiantAttackDamage(
    container: RoleContainer,
    _board: RoleBoard,
    count: number,
    _footing: Footing,
    x: number,
    y: number,
    z: number,
  ): void {
    // The clone count picks the attack row, so three clones strike as hit-3-3. That row's radius
    // also sets the size of the quake: 300 would give a scale of 2.
    const key = `hit-3-${count}`
    this.sound(this.blowSound)
    if (this.attackAnimation) perform(this.attackAnimation.once('complete', this, this.endPose))
    // Its picture is as wide as the largest giant reaches.
    this.playBoomAnimation(quake, x, y, hitOf(this, this.aniConfig, key).splashRadius / 150)
    this.land(container, { x, y, z }, key)
  }

  /** Idle at home with so many clones, at once. The queue stays as it is. */
  resetStatus(cloneCount: number): void {
    const container = this.roleContainer
    if (!container) {
      log.warn('[行者] resetStatus: 无法获取 roleContainer')
      return
    }
    // Read before originalPosition is cleared below, or the fallback would be lost.
    const home = this.initialPosition ?? this.originalPosition
    const footing = this.footing(container)
    this.interrupt(container)
    this.isAttacking = false
    this.originalPosition = undefined
    clearTween(container.set({ alpha: 1 }))
    if (home && footing) settle(container, footing, home)
    this.clearClones()
    this.clearSideStrikes()
    // A negative count would make slice count from the end of the list, so it is raised to 0. A
    // count above the number of spots fills them all.
    for (const spot of spots.slice(0, Math.max(cloneCount, 0))) this.createClone(container, spot, false)
  }

  protected dispatch(container: RoleContainer, given: string, landingPoint?: LandingPoint): void {
    const key = this.normalised(given)
    const { point, targetId } = this.takeAim(container, landingPoint)
    // Gives -1 for any other key, and clones[-1] is undefined, so an unknown key or a clone that
    // isn't there starts nothing.
    const index = ['hit-2-1', 'hit-2-2', 'hit-2-3'].indexOf(key)
    // A hit-3 without clones falls through to the plain hit-1 blow.
    if (key === 'hit-3' && this.clones.length > 0) this.releaseGiantFormSkill(container, targetId, point)
    else if (key === 'hit-1' || key === 'hit-3') this.playSingleAttack(container, 'hit-1', targetId, point)
    else if (key === 'hit-2') this.playSummonAnimation(container, key)
    else if (this.clones[index]) this.cloneAttack(this.clones[index], container, targetId, point, index)
    // A replay hears of each clone's strike by itself.
    if (key === 'hit-1' && !landingPoint) this.cloneVolley(container)
    // Sends the normalised key: hit-2 with all clones out goes out as hit-1.
    this.announce(container, key, { ...point, entityId: targetId })
  }

  protected override trace(stage: StrikeStage, ...values: unknown[]): void {
    log.debug(logTags[stage], ...values)
  }

  /**
   * Folds hit-3-1 and its like into hit-3, since the giant's strength comes from the clones
   * counted on this page. With all clones out there is nothing to summon, so hit-2 becomes a blow.
   */
  private normalised(key: string): string {
    if (key.startsWith('hit-3-')) return 'hit-3'
    return key === 'hit-2' && this.hasAllClones ? 'hit-1' : key
  }

  private get size(): number {
    return this.row('normal').scale ?? 1
  }

  /** Ends whatever the role has under way, and shows it idle. */
  private interrupt(container: RoleContainer): void {
    timers.clearAll(this)
    this.attackAnimation?.offAll()
    this.stowStrikeFigure()
    if (this.isAttacking) this.dropMood(container)
    this.showIdle()
    this.isReturning = false
    this.currentTargetMonster = undefined
  }

  /** A strike that it has under way ends where it is. */
  private drawIn(clone: CloneRecord, to: Point, delay: number): void {
    // Stopped before the fade, so the clone doesn't go on striking while it is pulled in.
    clone.attackAnimation.stop()
    // It has no spot to be put back at any more.
    clone.isAttacking = true
    this.steady(clone)
    this.after(delay, () =>
      this.move(clone.container, { ...to, alpha: 0 }, 500, ease.sineIn, () => clone.container.destroy()),
    )
  }

  private grow(factor: number, done?: () => void): void {
    // Worked out from the resting size and not from the current one, so a factor of 1 restores him
    // from any size.
    const scale = factor * this.size
    // Without this figure done never runs, and the giant's attack doesn't follow.
    if (this.elfAnimation)
      this.move(this.elfAnimation, { scaleX: scale, scaleY: scale }, step, ease.linear, done)
  }

  private leapTarget(container: RoleContainer, targetId: number, point?: Point3): Point | undefined {
    const board = this.gameInstance
    const monster = livingById(board, targetId)
    // The point serves only when the named monster is no longer alive. A coordinate of 0 counts as
    // no point, and then the nearest monster is taken; with none, the result is undefined and he
    // strikes where he stands.
    if (!monster && point?.x && point.y) return point
    const chosen = monster ?? board.findNearestMonster(container)
    return chosen ? board.getMonsterPosition(chosen) : undefined
  }

  private shrinkBack(container: RoleContainer, footing: Footing): void {
    this.grow(this.originalScale)
    this.attackAnimation?.offAll()
    this.stowStrikeFigure()
    this.showIdle()
    this.isReturning = false
    this.currentTargetMonster = undefined
    this.move<Sprite>(container, baseOf(footing), step)
    // Doesn't wait for the 300 ms move back, so the attack is over while he is still on his way.
    this.stopAttack(container)
  }
}
