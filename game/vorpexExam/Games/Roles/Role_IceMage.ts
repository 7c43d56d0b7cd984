import type { Point3 } from '../flight.ts'
import { type Cast, MageRole } from './kinds/MageRole.ts'
import type { RoleContainer } from './RoleContainer.ts'
import { iceMage } from './sheets/mages.ts'
import { arrivalOf, type ShotLook, shot } from './shots.ts'

const crystal: ShotLook = {
  shootType: 'straight',
  url: 'img/game/castle/ice_ball.png',
  scale: 0.6,
  enableRotation: true,
}
const ball: ShotLook = {
  shootType: 'projectile',
  url: 'img/game/role/IceMage/ball_2.png',
  scale: 0.8,
  enableRotation: true,
}
const frost = (maxScale: number): ShotLook => ({
  shootType: 'area',
  url: 'img/game/role/IceMage/ball_3.png',
  enableRotation: true,
  scale: 0.5,
  maxScale,
  totalDuration: 200,
  fadeOutDuration: 150,
})

const looks: Record<string, ShotLook | undefined> = { 'hit-2': ball, 'hit-3': frost(10) }

/** The crystals leave the circle's rim in turn: right, top, bottom, left. */
const rim = [
  { x: 30, z: 0 },
  { x: 0, z: 30 },
  { x: 0, z: -30 },
  { x: -30, z: 0 },
]

/** The first crystals slow their monster down, so the aim is that of an early one. */
const crystalLead = 200

/** Ten crystals, a ball that bursts, or two waves of frost over the board; all of them chill. */
export class Role_IceMage extends MageRole {
  static override readonly sheet = iceMage

  protected readonly circleSkin = 'img/game/castle/magic-circle-ice.png'

  protected cast({ container, key, start, landingPoint }: Cast): void {
    // The burst of a ball is no attack of its own: every page makes it when its ball lands.
    if (key === 'hit-2-2') return
    const spec = shot(looks[key] ?? crystal, start)
    const arrival = arrivalOf(spec, key === 'hit-1' ? crystalLead : 0)
    const target =
      landingPoint ?? this.getTargetPoint(container, this.roleId, 'near-enemy-center', spec, arrival)
    if (key === 'hit-1') this.volley(10, index => this.fireCrystal(container, start, target, index))
    if (key === 'hit-2') {
      const burst = (point: Point3) => this.freeze(container, 'hit-2-2', frost(1.5), point, 1)
      this.fireProjectileBullet(container, this.roleId, key, shot(ball, start, target), burst)
    }
    if (key === 'hit-3') this.freeze(container, key, spec, start, 2)
    this.announce(container, key, target)
  }

  private fireCrystal(container: RoleContainer, { x, y, z }: Point3, target: Point3, index: number): void {
    const shift = rim[index % rim.length]
    const spec = shot(crystal, { x: x + shift.x, y, z: z + shift.z }, target)
    this.fireProjectileBullet(container, this.roleId, 'hit-1', spec, () => this.sound('iceballSound'))
  }

  private freeze(container: RoleContainer, key: string, look: ShotLook, point: Point3, waves: number): void {
    this.fireProjectileBullet(container, this.roleId, key, shot(look, point), () => {
      this.sound('icemagicSound')
      if (waves > 1) this.freeze(container, key, look, point, waves - 1)
    })
  }
}
