import type { EffectSound } from '../../castle/contract.ts'
import type { Point3 } from '../../flight.ts'
import type { AimMode } from '../aiming.ts'
import { BaseRole } from '../BaseRole.ts'
import type { LandingPoint, RoleContainer } from '../RoleContainer.ts'
import type { AttackRow } from '../sheets/sheet.ts'
import { aimedAt, arrivalOf, shot, volleyGap } from '../shots.ts'

/** What a machine throws for one key. */
export interface Salvo {
  count: number
  aim: AimMode
  scale?: number
  /** It lands here, wherever the machine aims. */
  fixed?: Point3
}

export interface Machine {
  /** The picture of what it throws. */
  url: string
  sound: EffectSound
  /** How far above the key's launch point the throw leaves. */
  lift?: number
  salvos: Readonly<Record<string, Salvo | undefined>>
}

/** A machine on the wall, with the companion beside it. */
export abstract class WallRole extends BaseRole {
  protected abstract readonly machine: Machine

  playAttackAnimation(container: RoleContainer, hitKey = 'hit-1', landingPoint?: LandingPoint): void {
    const { url, sound, lift, salvos } = this.machine
    const [row, salvo] = [this.attackRow(hitKey), salvos[hitKey]]
    const start = this.getStartPoint(container, this.roleId, hitKey, lift)
    if (!this.mainAnimation || !row || !salvo || !start) return
    this.swing(container, row)
    const spec = shot({ shootType: 'projectile', url, scale: salvo.scale }, start)
    // All shots go to one point: where the monster is when the middle one lands.
    const arrival = arrivalOf(spec, ((salvo.count - 1) * volleyGap) / 2)
    const target = landingPoint ?? this.getTargetPoint(container, this.roleId, salvo.aim, spec, arrival)
    this.sound(sound)
    this.volley(salvo.count, () =>
      this.fireProjectileBullet(container, this.roleId, hitKey, aimedAt(spec, salvo.fixed ?? target)),
    )
    this.announce(container, hitKey, target)
  }

  override playSuccessAnimation(container: RoleContainer): void {
    this.showMood(container, 'success')
  }

  performAttack(container: RoleContainer, _target?: unknown): void {
    this.playAttackAnimation(container)
  }

  protected equip(container: RoleContainer): void {
    this.mainAnimation = container.roleAnimation = container.addChildAt(this.figure(this.row('hit-1')), 0)
    this.mainAnimation.stop()
    container.canShoot = true
  }

  private swing(container: RoleContainer, row: AttackRow): void {
    this.rest(container)
    container.originalAnimation = this.mainAnimation
    if (this.mainAnimation) this.mainAnimation.visible = false
    container.tempHitAnimation = container.addChild(this.figure(row))
    container.tempHitAnimation.once('complete', this, this.rest, [container])
  }

  private rest(container: RoleContainer): void {
    container.tempHitAnimation?.destroy()
    if (container.originalAnimation) container.originalAnimation.visible = true
    container.tempHitAnimation = container.originalAnimation = undefined
  }
}
