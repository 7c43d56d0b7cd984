/*
 * Shows a mage as a turning circle in the scene and runs the common part of its attacks. Equipping
 * creates the circle and a hidden attack figure, and a handler then turns the circle on every
 * tick. An attack swaps the idle figure for the attack one, leaves the shots to the subclass and
 * makes the circle faster and larger for a while. The circle also supplies the x and the height at
 * which attacks start.
 */
import { distanceAlong, type Place, placeAt } from '#common/castle/paths'
import { ease, type Image, timers } from '#stage'
import { clearTween, tween } from '../../../Util/tween.ts'
import type { Point3 } from '../../flight.ts'
import { BaseRole } from '../BaseRole.ts'
import { activePathOf, type RoleBoard } from '../board.ts'
import { perform } from '../figures.ts'
import type { LandingPoint, RoleContainer } from '../RoleContainer.ts'

type MagicCircle = Image & { magicCircleZ: number; magicCircleBaseX: number; magicCircleBaseY: number }

/** Only the scenery lies behind a circle: it is so wide that it would hide the neighbours' names. */
const behindAll = 1

/** One attack of a mage. */
export interface Cast {
  container: RoleContainer
  key: string
  /** The middle of the circle. */
  start: Point3
  /** Of a replay. */
  landingPoint: LandingPoint | undefined
}

/** On the board a mage is a magic circle that turns beside the companion. */
export abstract class MageRole extends BaseRole {
  /**
   * Unset until the role is equipped, so the methods that use it check for it or fall back to the
   * ground point.
   */
  magicCircle: MagicCircle | undefined
  magicCircleRotation = 0
  /** Degrees a frame. */
  readonly normalRotateSpeed = 2
  readonly fastRotateSpeed = 6
  /**
   * Tweened between the normal and the fast speed, so it also takes values in between.
   */
  magicCircleRotateSpeed: number = this.normalRotateSpeed
  readonly normalScale = 0.7
  readonly fastScale = 0.85
  /** The handlers that turn the circle and that will slow it down, while they are armed. */
  magicCircleRotationTimer: (() => void) | 0 = 0
  magicCircleSpeedUpTimer: (() => void) | 0 = 0
  isIceBallAttacking = false
  iceBallAttackCompleteCallback: (() => void) | undefined
  protected abstract readonly circleSkin: string

  startMagicCircleRotation(): void {
    // Needs the circle in place, which is why equipping assigns it first.
    if (!this.magicCircle) return
    this.magicCircleRotationTimer = this.turnCircle
    timers.everyTick(this, this.turnCircle)
  }

  /** Until 1500 ms after the last attack. */
  speedUpMagicCircleRotation(): void {
    this.pace(this.fastRotateSpeed, this.fastScale)
    this.magicCircleSpeedUpTimer = this.restoreMagicCircleRotation
    timers.once(1500, this, this.restoreMagicCircleRotation)
  }

  restoreMagicCircleRotation(): void {
    // Drops the pending call too, so that restoring early leaves none behind.
    timers.clear(this, this.restoreMagicCircleRotation)
    this.magicCircleSpeedUpTimer = 0
    this.pace(this.normalRotateSpeed, this.normalScale)
  }

  playAttackAnimation(container: RoleContainer, key = 'hit-1', landingPoint?: LandingPoint): void {
    const { attackAnimation } = this
    // An unknown key or a missing ground point ends the attack here, before the idle figure is
    // hidden.
    const start = this.attackRow(key) && this.getStartPoint(container)
    if (!start || !attackAnimation) return
    this.hideIdle()
    this.cast({ container, key, start, landingPoint })
    this.speedUpMagicCircleRotation()
    // The listener is attached before the figure starts to play, and for one completion only.
    perform(attackAnimation.once('complete', this, this.attackFinish))
  }

  attackFinish(): void {
    this.endPose()
  }

  /**
   * Takes x and height from the circle but y from the ground point. Without a circle it uses the
   * ground point's x and a height of 80. A missing ground point also resets the ice ball flag, so
   * that the flag does not outlast the attack.
   */
  override getStartPoint(container: RoleContainer, _roleId?: number, _hitKey?: string): Point3 | undefined {
    const footing = this.footing(container)
    if (!footing) this.isIceBallAttacking = false
    if (!footing) return undefined
    const { x = footing.baseX, magicCircleZ = 80 } = this.magicCircle ?? {}
    return { x, y: footing.baseY, z: magicCircleZ }
  }

  /** How far along the board's path a ground point lies. */
  calculateMonsterPathPosition(
    castle: RoleBoard,
    _monster: unknown,
    point: { baseX: number; baseY: number },
  ): number {
    return distanceAlong(activePathOf(castle), { x: point.baseX, y: point.baseY })
  }

  getPositionByDistance(castle: RoleBoard, distance: number): Place | null {
    // Turns a missing place into null, as the return type promises.
    return placeAt(activePathOf(castle), distance) ?? null
  }

  override destroy(): void {
    this.magicCircleRotationTimer = this.magicCircleSpeedUpTimer = 0
    super.destroy()
  }

  /** Fires the key's shots, and tells the other pages. */
  protected abstract cast(cast: Cast): void

  protected equip(container: RoleContainer): void {
    const image = this.createImage(this.circleSkin, 0, 0, this.normalScale)
    // The pivot is the middle of the image, so the circle turns about its own centre. For a
    // container at 400, 300 and an image measuring 200 by 160, the pivot is 100, 80, the circle
    // stands at 350, 220, its height is 80 and its base y is 140.
    const [pivotX, pivotY] = [image.width / 2, image.height / 2]
    const [x, y] = [container.x - pivotX / 2, container.y - pivotY]
    image.set({ x, y, pivotX, pivotY, zOrder: behindAll })
    const place = { magicCircleZ: pivotY, magicCircleBaseX: x, magicCircleBaseY: y - pivotY }
    this.magicCircle = this.gameInstance.gameBox.addChild(Object.assign(image, place))
    this.specialEffects.push(image)
    this.startMagicCircleRotation()
    this.attackAnimation = container.addChild(this.figure(this.row('hit-1'))).set({ visible: false })
  }

  private turnCircle(): void {
    // Once the circle has left the scene, the handler takes itself off the timer.
    if (!this.magicCircle?.parent) {
      timers.clear(this, this.turnCircle)
      this.magicCircleRotationTimer = 0
      return
    }
    // The remainder keeps the angle below 360: 358 plus 6 gives 4. A full turn takes 180 ticks at
    // speed 2 and 60 at speed 6.
    this.magicCircleRotation = (this.magicCircleRotation + this.magicCircleRotateSpeed) % 360
    this.magicCircle.rotation = this.magicCircleRotation
  }

  private pace(speed: number, scale: number): void {
    if (!this.magicCircle) return
    // Ends a scaling that is still under way, so that growing and shrinking do not compete. The
    // speed is a field of the role and the scale belongs to the image, hence two tweens of equal
    // length.
    clearTween(this.magicCircle)
    tween<MageRole>(this, { magicCircleRotateSpeed: speed }, 200, ease.sineOut)
    tween(this.magicCircle, { scaleX: scale, scaleY: scale }, 200, ease.sineOut)
  }
}
