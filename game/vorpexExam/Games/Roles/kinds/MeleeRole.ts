/*
 * Plays the strike of a role that jumps to its monster and back. playSingleAttack marks the role
 * busy and hands three steps to followStrike, which calls them as the figure reaches frames 3, 7
 * and 11: fade out and choose the spot, appear and dash, deal the blow. When the figure ends or
 * stalls, the steps still open are caught up, the role slides home, and restoreNormalState
 * releases the waiting keys. The steps share currentTargetMonster and teleportTarget, which the
 * fade-out has to set before the other two read them.
 */
import { ease, type Point, type Sprite, timers } from '#stage'
import { clearTween } from '../../../Util/tween.ts'
import type { EffectSound } from '../../castle/contract.ts'
import { groundDistance, onGround, type Point3 } from '../../flight.ts'
import type { BoardMonster, Footing } from '../board.ts'
import { monsterById, nobody } from '../board.ts'
import { face, putAway, resize, stand } from '../figures.ts'
import type { RoleContainer } from '../RoleContainer.ts'
import { QueueingRole } from './QueueingRole.ts'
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
  type TeleportTarget,
} from './strike.ts'

export type StrikeStage = 'strike' | 'side' | 'teleport' | 'wrong'

export const baseOf = ({ baseX, baseY }: Footing): Point => ({ x: baseX, y: baseY })

/** Puts a role down, for the eye and for those who aim from its ground point. */
export function settle(container: RoleContainer, footing: Footing, point: Point): void {
  stand(container, point)
  footing.baseX = point.x
  footing.baseY = point.y
}

/**
 * Runs as a timer callback with the sprite as its this. It is one shared function and not a
 * closure, so that dash can clear the very callback that it has set.
 */
export function followDepth(this: Sprite): void {
  this.zOrder = this.y
}

/** Fades, shows up beside its monster, dashes in, strikes, and hurries home. */
export abstract class MeleeRole extends QueueingRole {
  isFlipped = false
  /**
   * Chosen at the fade-out and kept until the role is home. While it is undefined, a strike goes
   * by its point alone.
   */
  currentTargetMonster: BoardMonster | undefined
  teleportTarget: TeleportTarget | undefined
  /** How far from its monster it shows up, unless the key's row says. */
  abstract readonly teleportDistance: number
  protected abstract readonly blowSound: EffectSound
  /** How much of it is left when it has faded. */
  protected readonly faint: number = 0.2

  setFlipped(flipped: boolean): void {
    if (flipped === this.isFlipped) return
    this.isFlipped = flipped
    if (this.elfAnimation) face(this.elfAnimation, !flipped, this.row('normal').scale)
    if (this.attackAnimation) face(this.attackAnimation, !flipped, this.row('hit-1').scale)
  }

  /**
   * A key without an attack row is played as hit-1. With neither a target nor a point it returns
   * before the role is marked busy, so no release is owed.
   */
  playSingleAttack(container: RoleContainer, hitKey: string, targetId: number, point?: Point3): void {
    if (!this.attackAnimation || (targetId === nobody && !point)) return
    const key = this.attackRow(hitKey) ? hitKey : 'hit-1'
    container.currentHitType = key
    this.rememberStart(container)
    this.dropMood(container)
    this.pose(container)
    this.startAttack(container)
    this.followStrike(this.attackAnimation, this.steps(container, targetId, point, key), progress => {
      this.executeAllPendingActions(container, targetId, point, key, progress)
      this.trace('strike', '攻击动画完成，准备返回')
      this.attackFinish(container)
    })
  }

  /**
   * Passes no frame on, which makes every open step due. If the figure stalls at frame 8, the two
   * fades have run and only the blow is made up for.
   */
  executeAllPendingActions(
    container: RoleContainer,
    targetId: number,
    point: Point3 | undefined,
    key: string,
    progress: StrikeProgress,
  ): void {
    advance(progress, this.steps(container, targetId, point, key))
  }

  fadeOutForTeleport(container: RoleContainer, targetId: number, point?: Point3, key = 'hit-1'): void {
    const figure = this.attackAnimation
    if (!figure || !this.footingOrStop(container)) return
    if (!this.originalPosition) this.rememberStart(container)
    // Four frames lie between the fade-out at frame 3 and the fade-in at frame 7; at 50 ms a frame
    // that is 200 ms.
    this.move(figure, { alpha: this.faint }, framesTime(figure, 4))
    this.prepareTeleportTarget(container, this.gameInstance, targetId, point, key)
  }

  prepareTeleportTarget(
    container: RoleContainer,
    board = this.gameInstance,
    targetId = nobody,
    point?: Point3,
    key = 'hit-1',
  ): void {
    const footing = this.footingOrStop(container)
    if (!footing) return
    this.currentTargetMonster = monsterById(board, targetId)
    // If no monster is found, the point itself stays the spot, and the role strikes there without
    // a dash.
    this.teleportTarget = point && onto(point)
    if (!this.currentTargetMonster) return
    const monster = board.getMonsterPosition(this.currentTargetMonster)
    // The side is taken from where the role stood before the strike. From x 765 to a monster at
    // 1064 with a gap of 100, it shows up at 964 and faces right.
    const start = this.originalPosition ?? baseOf(footing)
    const gap = this.attackRow(key)?.teleportDistance ?? this.teleportDistance
    this.teleportTarget = groundDistance(start, monster) > 0 ? beside(monster, start.x, gap) : onto(monster)
    const places = ['角色原始X', start.x, '怪物X', monster.x]
    this.trace('side', ...places, '差值', start.x - monster.x)
    this.trace('teleport', ...places, '瞬移到', this.teleportTarget.x, this.teleportTarget.needFlip)
  }

  fadeInAtTarget(container: RoleContainer): void {
    const { attackAnimation: figure, teleportTarget: spot } = this
    const footing = this.footingOrStop(container)
    if (footing && !spot) this.stopAttack(container)
    if (!footing || !spot || !figure) return
    this.turn(spot.needFlip)
    // After a late frame the fade-out is still under way, and its end would undo what follows.
    clearTween(figure)
    clearTween(container)
    // The footing has to move before the dash begins, because the dash reckons its way from there.
    settle(container.set({ visible: true, alpha: 1 }), footing, spot)
    this.hideIdle()
    this.move(figure.set({ visible: true, alpha: this.faint }), { alpha: 1 }, framesTime(figure, 2))
    this.startDashToMonster(container, this.gameInstance)
  }

  startDashToMonster(container: RoleContainer, board = this.gameInstance): void {
    const { attackAnimation: figure, currentTargetMonster: monster } = this
    const footing = monster && this.footingOrStop(container)
    if (!figure || !monster || !footing) return
    // The end is fixed here, so the dash does not follow a monster that walks on.
    const end = dashEnd(baseOf(footing), board.getMonsterPosition(monster))
    this.dash(container, end, dashTime(figure), () => settle(container, footing, end))
  }

  dealDamageAtFrame(
    container: RoleContainer,
    _targetId: number,
    point: Point3 | undefined,
    key: string,
  ): void {
    const monster = this.currentTargetMonster
    this.sound(this.blowSound)
    // The monster's place is read anew at the blow, not taken from the teleport or the dash.
    const landing = monster ? onGround(this.gameInstance.getMonsterPosition(monster)) : point
    if (landing) this.land(container, landing, key)
  }

  attackFinish(container: RoleContainer): void {
    // With its end, or a dash that began late would fetch the role back from home.
    clearTween(container)
    container.visible = true
    for (const node of [container, this.attackAnimation, this.elfAnimation]) node?.set({ alpha: 1 })
    const home = this.initialPosition ?? this.originalPosition
    const footing = this.footing(container)
    const arrive = (): void => {
      if (home && footing) settle(container, footing, home)
      // This must be false before the next line, which may start a waiting key at once;
      // SideStrikeRole would take a role that is still returning for busy and send a double.
      this.isReturning = false
      this.restoreNormalState(container)
    }
    // isAttacking also stays true until the role is home, so by the default rule keys that come on
    // the way still wait.
    this.isReturning = true
    if (home && footing)
      this.move<Sprite>(container, { x: home.x, y: home.y }, returnTime, ease.sineOut, arrive)
    else arrive()
  }

  restoreNormalState(container: RoleContainer): void {
    container.set({ visible: true, alpha: 1 })
    this.turn(false)
    this.stowStrikeFigure()
    if (this.elfAnimation) resize(this.elfAnimation, this.row('normal').scale ?? 1)
    this.showIdle()
    this.trace('strike', 'normal动画已恢复并播放')
    // Releasing may start the next strike within this call, so the idle look has to be restored
    // first, or it would be laid over the new strike.
    this.stopAttack(container)
    // A next strike that has just begun loses nothing here, as it picks its monster only at its
    // own fade-out.
    this.currentTargetMonster = undefined
  }

  protected stowStrikeFigure(): void {
    const figure = this.attackAnimation
    if (!figure) return
    clearTween(figure)
    putAway(figure.set({ alpha: 1 }))
    resize(figure, this.row('hit-1').scale ?? 1)
  }

  protected dash(node: Sprite, { x, y }: Point, time: number, done?: () => void): void {
    timers.everyTick(node, followDepth)
    this.move(node, { x, y }, time, ease.linear, () => {
      timers.clear(node, followDepth)
      // Sets the depth for the end point itself, whatever y the last tick saw.
      node.zOrder = y
      done?.()
    })
  }

  protected land(container: RoleContainer, { x, y, z }: Point3, key: string): void {
    this.handleBulletLanding(container, this.roleId, container.roleData, x, y, z, key)
  }

  protected override moodEnded(): void {
    super.moodEnded()
    this.trace('wrong', 'normal动画已恢复并播放')
  }

  /** For a role that logs the steps of its strikes. */
  protected trace(_stage: StrikeStage, ..._values: unknown[]): void {}

  /**
   * The two setters count in opposite senses: left means flipped, but a facing direction of false.
   */
  private turn(left: boolean): void {
    this.setFlipped(left)
    this.setFacingDirection(!left)
  }

  private steps(
    container: RoleContainer,
    targetId: number,
    point: Point3 | undefined,
    key: string,
  ): StrikeSteps {
    return {
      fadeOut: () => this.fadeOutForTeleport(container, targetId, point, key),
      fadeIn: () => this.fadeInAtTarget(container),
      blow: () => this.dealDamageAtFrame(container, targetId, point, key),
    }
  }
}
