import { log } from '#common/log'
import { type Animation, timers } from '#stage'
import { tween } from '../../../Util/tween.ts'
import type { Point3 } from '../../flight.ts'
import type { BoardMonster } from '../board.ts'
import { nobody } from '../board.ts'
import type { LandingPoint, RoleContainer } from '../RoleContainer.ts'
import { FigureRole } from './FigureRole.ts'
import { advance, newProgress, type StrikeProgress, type StrikeSteps, stallLimit } from './strike.ts'

export interface Aim {
  point: Point3
  targetId: number
}

/** A role that does one thing at a time, paced by its figure's frames; the keys that come meanwhile wait. */
export abstract class QueueingRole extends FigureRole {
  isAttacking = false
  isReturning = false
  /** The waiting keys, the oldest first. They aim anew when their turn comes. */
  readonly attackStorage: string[] = []
  /** Every move, fade and growth goes through this. */
  protected readonly move = tween

  startAttack(_container?: RoleContainer): void {
    this.isAttacking = true
  }

  stopAttack(container: RoleContainer): void {
    this.isAttacking = false
    // A clone's key leaves the role free: the one behind it must not wait for a release that never comes.
    while (!this.isAttacking && !this.destroyed && this.attackStorage.length > 0)
      this.playAttackAnimation(container, this.attackStorage.shift())
  }

  playAttackAnimation(container: RoleContainer, key = 'hit-1', landingPoint?: LandingPoint): void {
    if (this.destroyed) return
    if (this.mustWait(key)) {
      this.attackStorage.push(key)
      return
    }
    try {
      this.dispatch(container, key, landingPoint)
    } catch (error) {
      this.failed(container, error)
    }
  }

  /** A wrong answer in the middle of an attack is not shown, now or later. */
  override playErrorAnimation(container: RoleContainer, loop = false): void {
    if (this.isFreeToCry) super.playErrorAnimation(container, loop)
  }

  findRandomMonster(_container?: RoleContainer, board = this.gameInstance): BoardMonster | null {
    return board.findRandomMonster()
  }

  protected abstract dispatch(container: RoleContainer, key: string, landingPoint?: LandingPoint): void

  protected mustWait(_key: string): boolean {
    return this.isAttacking
  }

  protected get isFreeToCry(): boolean {
    return !this.isAttacking && !this.isReturning
  }

  protected failed(container: RoleContainer, error: unknown): void {
    log.error(error)
    this.stopAttack(container)
  }

  /** The role's ground point. A step that finds none gives its attack up. */
  protected footingOrStop(container: RoleContainer) {
    const footing = this.footing(container)
    if (!footing) this.stopAttack(container)
    return footing
  }

  /** That of the page which attacked, else the nearest monster. */
  protected takeAim(container: RoleContainer, landingPoint?: LandingPoint): Aim {
    if (landingPoint) {
      const { x, y, z, entityId = nobody } = landingPoint
      return { point: { x, y, z }, targetId: Math.max(entityId, nobody) }
    }
    return {
      point: this.getTargetPoint2(container, this.roleId, 'near-enemy-center', 200),
      targetId: this.gameInstance.findNearestMonster(container)?.id ?? nobody,
    }
  }

  /** A figure that is still sorry for the last answer would be seen beside the one that attacks. */
  protected dropMood(container: RoleContainer): void {
    container.tempErrorAnimation?.destroy()
    container.tempErrorAnimation = undefined
  }

  /** Runs a strike's steps as its figure reaches their frames, and `finish` when it ends or stalls. */
  protected followStrike(
    figure: Animation,
    steps: StrikeSteps,
    finish: (progress: StrikeProgress) => void,
  ): void {
    const progress = newProgress()
    let before = -1
    const isInScene = () => figure.parent?.parent !== undefined
    const end = (): void => {
      timers.clear(this, check)
      figure.off('complete', this, end)
      if (!isInScene()) return
      figure.stop()
      finish(progress)
      figure.index = 0
    }
    const check = (): void => {
      if (figure.index === before) progress.errCount++
      before = figure.index
      if (!isInScene() || this.hasStalled(figure, progress)) end()
      else advance(progress, steps, figure.index)
    }
    timers.everyTick(this, check)
    figure.once('complete', this, end)
  }

  protected hasStalled(_figure: Animation, { errCount }: StrikeProgress): boolean {
    return errCount >= stallLimit
  }
}
