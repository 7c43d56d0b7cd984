/*
 * Fires a fan of piercing shots at one target after a short wind-up. An attack finds its row and
 * start point, picks the target with an estimate of the shot's travel time, announces it, then
 * turns and plays the attack figure while the delayed shots wait. The figure's completion ends the
 * pose. Left and right are judged from the home position that the base class stores.
 */
import { method } from '../../Util/method.ts'
import type { Point3 } from '../flight.ts'
import { face } from './figures.ts'
import { FigureRole } from './kinds/FigureRole.ts'
import type { LandingPoint, RoleContainer } from './RoleContainer.ts'
import { windElf } from './sheets/fighters.ts'
import { arrivalOf, type ShotLook, shot } from './shots.ts'

/** The butterflies of each key, by their degrees from the aimed line. */
const swarms: Record<string, { url: string; fan: readonly number[] }> = {
  'hit-1': { url: 'pkgames/role/windElf/fly1.ani', fan: [0] },
  'hit-2': { url: 'pkgames/role/windElf/fly2.ani', fan: [0, -10, 10] },
  'hit-3': { url: 'pkgames/role/windElf/fly3.ani', fan: [0, -40, -20, 20, 40] },
}

/** Milliseconds until the flute points. */
const windUp = 200

/** Stays at her place and sends butterflies through the monsters. */
export class Role_WindElf extends FigureRole {
  static override readonly sheet = windElf

  protected override readonly shots = Object.values(swarms).map(({ url }) => url)

  playAttackAnimation(container: RoleContainer, key = 'hit-1', landingPoint?: LandingPoint): void {
    const row = this.attackRow(key)
    const start = this.getStartPoint(container, this.roleId, key, 0)
    if (!row || !start || !this.attackAnimation) return
    const { url, fan } = swarms[key]
    const look: ShotLook = { shootType: 'through', url, speed: 400, enableRotation: false }
    // For a target on the left the start is mirrored by twice the offset: a start x of 300 with an
    // offset of 20 becomes 260.
    const fluteTip = (target: Point3): Point3 =>
      this.isLeft(target) ? { ...start, x: start.x - 2 * (row.bulletOffsetX ?? 0) } : start
    // The tip depends on the side of the point, so each candidate point gets a shot of its own.
    const arrival = (point: Point3): number => arrivalOf(shot(look, fluteTip(point)), windUp)(point)
    const target =
      landingPoint ??
      this.getTargetPoint(container, this.roleId, 'near-enemy-center', shot(look, start), arrival)
    const tip = fluteTip(target)
    // Tip and target are fixed before the wait, so the shots go where the announcement said even
    // if the monster has moved on. The turned point takes the target's z again.
    this.after(windUp, () => {
      for (const angle of fan) {
        const turned = { ...method.findEquidistantPoint(tip, target, angle), z: target.z }
        this.fireProjectileBullet(container, this.roleId, key, shot(look, tip, turned), () =>
          this.sound('hit3Sound'),
        )
      }
    })
    this.announce(container, key, target)
    face(this.attackAnimation.once('complete', this, this.attackFinish), !this.isLeft(target))
    this.pose(container)
  }

  /** The pose alone. */
  playSingleAttack(container: RoleContainer, _key?: string, _targetId?: number, _point?: Point3): void {
    this.rememberStart(container)
    this.pose(container)
  }

  attackFinish(): void {
    this.endPose()
  }

  /**
   * Strictly left: an equal x, or a home that is not yet known, counts as right.
   */
  private isLeft({ x }: Point3): boolean {
    return this.initialPosition !== undefined && this.initialPosition.x > x
  }
}
