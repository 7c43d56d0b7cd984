/*
 * Lets a fighter strike again while its own figure is still out or on its way home.
 * playSingleAttack then builds a double in a container of its own beside the monster, which
 * dashes, strikes and is destroyed without touching the role's queue or position. Each double is
 * kept in attackAnimations from its start to finishIndependentAttack, so that destroy can end
 * those still playing.
 */
import { type Animation, type Point, Sprite, timers } from '#stage'
import { onGround, type Point3 } from '../../flight.ts'
import type { BoardMonster } from '../board.ts'
import { monsterById, nobody } from '../board.ts'
import { face, stand } from '../figures.ts'
import type { RoleContainer } from '../RoleContainer.ts'
import { followDepth, MeleeRole } from './MeleeRole.ts'
import { beside, dashEnd, dashTime, strikeFrames } from './strike.ts'

/** A strike with a figure of its own. */
export interface IndependentStrike {
  animation: Animation
  tempContainer: Sprite
  roleContainer: RoleContainer
  /**
   * Undefined when the id matches no monster; the double then stays where it appears and its blow
   * lands at the given point, if there is one.
   */
  targetMonster: BoardMonster | undefined
  /** The monster's feet when the strike began. */
  monsterCenter: Point
  frameCheckHandler: () => void
  zOrderUpdater: (this: Sprite) => void
}

/** A fighter whose strike, when its own figure is busy, is played by a double beside the monster. */
export abstract class SideStrikeRole extends MeleeRole {
  readonly attackAnimations: IndependentStrike[] = []

  override playSingleAttack(container: RoleContainer, key: string, targetId: number, point?: Point3): void {
    if (!point && (targetId === nobody || targetId === 0)) return
    if (this.isAttacking || this.isReturning)
      this.createIndependentAttackAnimation(container, key, targetId, point)
    else super.playSingleAttack(container, key, targetId, point)
  }

  createIndependentAttackAnimation(
    container: RoleContainer,
    key: string,
    targetId: number,
    point?: Point3,
  ): void {
    const board = this.gameInstance
    const footing = this.footingOrStop(container)
    if (!footing || !container.parent) return
    const targetMonster = monsterById(board, targetId)
    const monsterCenter = targetMonster
      ? board.getMonsterPosition(targetMonster)
      : board.getMonsterSpawnPoint()
    // The role itself may be away on a strike, so the side is chosen from its remembered start and
    // only failing that from its present ground point.
    const spot = beside(monsterCenter, this.originalPosition?.x ?? footing.baseX, this.teleportDistance)
    const tempContainer = container.parent.addChild(new Sprite())
    const animation = tempContainer.addChild(this.figure(this.row('hit-1')))
    stand(tempContainer, spot)
    face(animation, !spot.needFlip)
    // Begins at frame 7, past the fade-out, which leaves four frames until the blow at 11.
    animation.play(strikeFrames.fadeIn, false)

    let hasStruck = false
    // Strikes once, at frame 11 or later, or as soon as the animation has stopped. It names
    // strike, which is declared below, and so may be called only after that.
    const frameCheckHandler = (): void => {
      if (hasStruck || (animation.isPlaying && animation.index < strikeFrames.blow)) return
      hasStruck = true
      timers.clear(this, frameCheckHandler)
      this.handleIndependentDamage(strike, targetId, point, key)
    }
    const strike: IndependentStrike = {
      animation,
      tempContainer,
      roleContainer: container,
      targetMonster,
      monsterCenter,
      frameCheckHandler,
      zOrderUpdater: followDepth,
    }
    this.attackAnimations.push(strike)
    timers.everyTick(this, frameCheckHandler)
    animation.once('complete', this, () => {
      // A late frame can jump from before the blow to the end, so the check runs once more before
      // the double is removed.
      frameCheckHandler()
      this.finishIndependentAttack(strike)
    })
    this.startIndependentDash(strike, board)
  }

  startIndependentDash(
    { targetMonster, tempContainer, monsterCenter, animation }: IndependentStrike,
    _board?: unknown,
  ): void {
    if (targetMonster) this.dash(tempContainer, dashEnd(tempContainer, monsterCenter), dashTime(animation))
  }

  handleIndependentDamage(
    strike: IndependentStrike,
    _targetId: number,
    point: Point3 | undefined,
    key: string,
  ): void {
    // Lands where the monster stood when the double was made, unlike the role's own blow, which
    // looks the monster up again.
    const landing = strike.targetMonster ? onGround(strike.monsterCenter) : point
    if (landing) this.land(strike.roleContainer, landing, key)
  }

  /**
   * Serves both a strike that has ended and one that is cut short. With the check cleared, a
   * double cut before its blow deals no damage.
   */
  finishIndependentAttack(strike: IndependentStrike): void {
    timers.clear(this, strike.frameCheckHandler)
    strike.tempContainer.destroy()
    const index = this.attackAnimations.indexOf(strike)
    if (index >= 0) this.attackAnimations.splice(index, 1)
  }

  override destroy(): void {
    this.clearSideStrikes()
    // Free, but with nothing left to start.
    this.attackStorage.length = 0
    this.isAttacking = false
    super.destroy()
  }

  protected clearSideStrikes(): void {
    // Walks over a copy, because each finish takes its strike out of the list.
    for (const strike of [...this.attackAnimations]) this.finishIndependentAttack(strike)
  }
}
