/*
 * Runs the strike of a single clone from its spot to a monster and back. The steps fade the clone
 * out, set it down near the monster, dash it in and land the blow, after which it glides home and
 * turns idle. They share nothing but the clone's record, which holds home, target and the busy
 * flag until the clone is back. Most steps first check that the clone is still in the scene,
 * because the clones can be cleared in mid-strike.
 */
import { log } from '#common/log'
import { ease } from '#stage'
import { clearTween } from '../../../Util/tween.ts'
import { onGround, type Point3 } from '../../flight.ts'
import type { Footing } from '../board.ts'
import { livingById, type RoleBoard } from '../board.ts'
import { face, perform, putAway, stand } from '../figures.ts'
import type { RoleContainer } from '../RoleContainer.ts'
import { type CloneRecord, CloningRole } from './CloningRole.ts'
import {
  advance,
  beside,
  dashEnd,
  dashTime,
  framesTime,
  onto,
  returnTime,
  type StrikeProgress,
  type StrikeSteps,
} from './strike.ts'

/** A clone's strike is like its master's, and runs beside it whatever the master does. */
export abstract class CloneStrikeRole extends CloningRole {
  /** Strikes the monster of the id, or any other when that is gone. */
  cloneAttack(
    clone: CloneRecord,
    container: RoleContainer,
    targetId: number,
    point: Point3,
    index: number,
  ): void {
    const board = this.gameInstance
    const footing = this.footingOrStop(container)
    if (!footing || clone.isAttacking) return
    // A clone may still be fading in; this ends the fade and shows it in full before the strike
    // starts its own tweens.
    this.steady(clone)
    const monster = livingById(board, targetId) ?? this.findRandomMonster()
    if (!monster) return
    // The key counts from one: the clone at index 0 announces hit-2-1, the one at index 2 hit-2-3.
    const key = `hit-2-${index + 1}`
    // Taken before any step moves the clone, since both the side of approach and the way back are
    // read from it.
    clone.originalPosition = { x: clone.container.x, y: clone.container.y }
    clone.currentTargetMonster = monster
    clone.isAttacking = true
    this.announce(container, key, { ...point, entityId: targetId })
    clone.normalAnimation.visible = false
    perform(clone.attackAnimation)
    // The pending steps must come before the finish, which stops the container's tween and starts
    // the way home.
    this.followStrike(clone.attackAnimation, this.cloneSteps(clone, board), progress => {
      this.executeAllPendingCloneActions(clone, board, footing, targetId, point, key, progress)
      this.cloneAttackFinish(clone)
    })
  }

  executeAllPendingCloneActions(
    clone: CloneRecord,
    board: RoleBoard,
    _footing: Footing,
    _targetId: number,
    _point: Point3,
    _key: string,
    progress: StrikeProgress,
  ): void {
    // A new set of steps serves as well as the first one, as they keep their state in the clone's
    // record.
    advance(progress, this.cloneSteps(clone, board))
  }

  cloneFadeOutForTeleport(clone: CloneRecord, board: RoleBoard): void {
    if (!clone.container.parent) return
    this.move(clone.attackAnimation, { alpha: 0 }, framesTime(clone.attackAnimation, 4))
    this.clonePrepareTeleportTarget(clone, board)
  }

  clonePrepareTeleportTarget(
    { container, currentTargetMonster, originalPosition }: CloneRecord,
    board: RoleBoard,
  ): void {
    // Without a monster no teleport target is written.
    if (!container.parent || !currentTargetMonster) return
    const monster = board.getMonsterPosition(currentTargetMonster)
    const { x } = originalPosition ?? container
    // The side is judged from the clone's home. With home and monster at the same x there is no
    // side to choose, so it lands on the monster.
    container.teleportTarget = x === monster.x ? onto(monster) : beside(monster, x, this.teleportDistance)
  }

  cloneFadeInAtTarget(clone: CloneRecord, board: RoleBoard): void {
    const { container, normalAnimation, attackAnimation: figure } = clone
    if (!container.parent || !container.teleportTarget) return
    stand(container, container.teleportTarget)
    if (figure.destroyed || normalAnimation.destroyed) {
      log.warn('[行者分身] 设置翻转时出错，可能动画已被销毁')
      return
    }
    for (const each of [normalAnimation, figure]) face(each, !container.teleportTarget.needFlip)
    // The fade-out may still be running on this figure and would pull against the fade-in.
    clearTween(figure)
    this.move(figure.set({ alpha: 0 }), { alpha: 1 }, framesTime(figure, 2))
    this.cloneStartDashToMonster(clone, board)
  }

  cloneStartDashToMonster(
    { container, currentTargetMonster, attackAnimation }: CloneRecord,
    board: RoleBoard,
  ): void {
    if (!container.parent || !currentTargetMonster) return
    // The monster's position is read again here, because it may have walked on since the teleport
    // spot was chosen.
    const end = dashEnd(container, board.getMonsterPosition(currentTargetMonster))
    // The closing call sets the drawing order to the y that was reached.
    this.move(container, end, dashTime(attackAnimation), ease.linear, () => stand(container, end))
  }

  /** Every clone lands the first one's key. */
  cloneDealDamageAtFrame({ container, currentTargetMonster }: CloneRecord, board: RoleBoard): void {
    // The blow goes through the role's own container, so without one there is neither sound nor
    // hit.
    if (!container.parent || !currentTargetMonster || !this.roleContainer) return
    this.sound(this.blowSound)
    this.land(this.roleContainer, onGround(board.getMonsterPosition(currentTargetMonster)), 'hit-2-1')
  }

  /**
   * The clone stays marked as attacking until it arrives, which keeps the position update and the
   * next volley off it on the way. Without a stored home it turns idle on the spot.
   */
  cloneAttackFinish(clone: CloneRecord): void {
    const { container, originalPosition: home } = clone
    const arrive = (): void => {
      container.zOrder = container.y
      putAway(clone.attackAnimation)
      perform(clone.normalAnimation, true)
      clone.isAttacking = false
      clone.currentTargetMonster = clone.originalPosition = undefined
    }
    // Stops a dash that is still running, or two tweens would move the container at once.
    clearTween(container)
    if (home) this.move(container, home, returnTime, ease.sineOut, arrive)
    else arrive()
  }

  /** Each idle clone picks a monster of its own. */
  protected cloneVolley(container: RoleContainer): void {
    for (const [index, clone] of this.clones.entries()) {
      // A busy clone yields false and is passed over; so is an idle one when there is no monster
      // to find.
      const monster = !clone.isAttacking && this.findRandomMonster()
      if (monster)
        this.cloneAttack(
          clone,
          container,
          monster.id,
          onGround(this.gameInstance.getMonsterPosition(monster)),
          index,
        )
    }
  }

  private cloneSteps(clone: CloneRecord, board: RoleBoard): StrikeSteps {
    return {
      fadeOut: () => this.cloneFadeOutForTeleport(clone, board),
      fadeIn: () => this.cloneFadeInAtTarget(clone, board),
      blow: () => this.cloneDealDamageAtFrame(clone, board),
    }
  }
}
