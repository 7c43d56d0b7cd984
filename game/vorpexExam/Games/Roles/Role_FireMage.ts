/*
 * Plays the fire mage's skills. For each cast it settles on a target, fires what the key asks for
 * and announces the attack. Meteors take their own path: the attacker's page chooses a random
 * monster for each and announces it, while a replay drops a single meteor on the point it was
 * given.
 */
import type { Point3 } from '../flight.ts'
import { type Cast, MageRole } from './kinds/MageRole.ts'
import type { RoleContainer } from './RoleContainer.ts'
import { isOwn } from './reports.ts'
import { fireMage } from './sheets/mages.ts'
import { aimedAt, type ShotLook, shot } from './shots.ts'

const flying = {
  shootType: 'straight',
  url: 'pkgames/role/fireMage/fireball.ani',
  speed: 800,
  enableRotation: false,
} as const
const fireball = { ...flying, scale: 0.5 }
const meteor = { ...flying, scale: 0.6 }
const ring: ShotLook = {
  shootType: 'area',
  url: 'img/game/role/fireMage/ball_2.png',
  enableRotation: false,
  scale: 0.3333,
  maxScale: 1.8333,
  totalDuration: 200,
  fadeOutDuration: 150,
}

/** A fireball, a ring of fire round the circle, or a rain of meteors. */
export class Role_FireMage extends MageRole {
  static override readonly sheet = fireMage

  /** The height from which a meteor falls. */
  readonly skill3startZ = 1000
  protected readonly circleSkin = 'img/game/role/fireMage/magic-circle-fire.png'
  protected override readonly shots = [flying.url]

  protected cast({ container, key, start, landingPoint }: Cast): void {
    const spec = shot(key === 'hit-2' ? ring : fireball, start)
    // Covers both hit-3, the whole rain, and hit-3-2, the key under which a single meteor is
    // fired.
    const isMeteor = key.startsWith('hit-3')
    // A given landing point wins, so a replay strikes where the attacker's page aimed.
    const target =
      landingPoint ??
      this.getTargetPoint(
        container,
        this.roleId,
        'near-enemy-bottom',
        spec,
        isMeteor ? this.fallTime : undefined,
      )
    // The attacker's page picks each meteor's monster; the others get one report for each.
    if (isMeteor && (key === 'hit-3-2' || !isOwn(container))) {
      // Leaves before the announcement below, so a replayed meteor isn't announced again from
      // here.
      this.dropMeteor(container, target)
      return
    }
    if (key === 'hit-1') {
      this.sound('fireSound')
      this.fireProjectileBullet(container, this.roleId, key, aimedAt(spec, target), point =>
        this.explode(point, 1),
      )
    }
    if (key === 'hit-2')
      this.fireProjectileBullet(container, this.roleId, key, aimedAt(spec, target), () =>
        this.sound('fire2Sound'),
      )
    if (key === 'hit-3') this.volley(10, () => this.callMeteor(container))
    this.announce(container, key, target)
  }

  /**
   * Milliseconds of a meteor's fall: 1000 * 1000 / 800 = 1250. As an arrow function it keeps its
   * this when it is handed to getTargetPoint.
   */
  private readonly fallTime = (): number => (1000 * this.skill3startZ) / meteor.speed

  private callMeteor(container: RoleContainer): void {
    this.sound('fireSound')
    const target = this.getTargetPoint(
      container,
      this.roleId,
      'random-enemy-bottom',
      undefined,
      this.fallTime,
    )
    this.announce(container, 'hit-3', target)
    this.dropMeteor(container, target)
  }

  private dropMeteor(container: RoleContainer, target: Point3): void {
    // Start and target share x and y, so the meteor comes straight down: for a target at z 0 it
    // starts at z 1000.
    const spec = shot(meteor, { ...target, z: target.z + this.skill3startZ }, target)
    this.fireProjectileBullet(container, this.roleId, 'hit-3-2', spec, point => this.explode(point, 1.35))
  }

  private explode({ x, y }: Point3, scale: number): void {
    this.playBoomAnimation(this.row('boom'), x, y, scale)
    this.sound('fireboomSound')
  }
}
