import { groundDistance, onGround, type Point3 } from '../flight.ts'
import { ahead } from './aiming.ts'
import { MeleeRole } from './kinds/MeleeRole.ts'
import type { Aim } from './kinds/QueueingRole.ts'
import type { LandingPoint, RoleContainer } from './RoleContainer.ts'
import { isOwn } from './reports.ts'
import { taoist } from './sheets/fighters.ts'
import { shot } from './shots.ts'

const thunder = 'hit-thunder'

/** Milliseconds from the start of the second skill to its bolt. */
const boltDelay = 500

/** Shows up in front of a monster and strikes it; his skills add one bolt, or a row of them. */
export class Role_Taoist extends MeleeRole {
  static override readonly sheet = taoist

  readonly teleportDistance = 200
  protected readonly blowSound = 'hit2Sound'

  protected override mustWait(key: string): boolean {
    return key !== thunder && super.mustWait(key)
  }

  protected dispatch(container: RoleContainer, key: string, landingPoint?: LandingPoint): void {
    const { point, targetId } = landingPoint
      ? this.takeAim(container, landingPoint)
      : this.aimAtFeet(container, key)
    if (key === thunder) {
      if (!isOwn(container)) this.strikeThunder(container, point)
      return
    }
    if (this.attackRow(key)) this.playSingleAttack(container, key, targetId, point)
    if (!isOwn(container)) return
    this.announce(container, key, { ...point, entityId: targetId })
    // The other pages hear of each bolt by itself.
    if (key === 'hit-2') this.after(boltDelay, () => this.strikeThunder(container, point))
    if (key === 'hit-3') this.thunderRow(container, point)
  }

  protected override showLanding(_hitKey: string, { x, y, z }: Point3): void {
    this.playBoomAnimation(this.row(thunder), x, y - z)
    // One clap rolls through a whole row.
    if (!this.gameInstance.thunderSound?.playing()) this.sound('thunderSound')
  }

  private aimAtFeet(container: RoleContainer, key: string): Aim {
    const board = this.gameInstance
    const monster = board.findNearestMonster(container)
    if (!monster) return this.takeAim(container)
    const feet = onGround(board.getMonsterPosition(monster))
    // A runner would be out from under the bolt: it falls where the blow stops him, the row where he passes.
    const later = ahead(board, monster, feet, boltDelay)
    const escapes = key !== 'hit-1' && groundDistance(feet, later) > (this.row(thunder).splashRadius ?? 0) / 2
    return { point: escapes ? later : feet, targetId: monster.id }
  }

  /** Eleven bolts from his side of the target to the far one; the sixth falls on it. */
  private thunderRow(container: RoleContainer, point: Point3): void {
    const side = (this.initialPosition?.x ?? container.x) > point.x ? 1 : -1
    for (let bolt = 1; bolt <= 11; bolt++)
      this.after(100 * bolt, () =>
        this.strikeThunder(container, { ...point, x: point.x + side * 100 * (6 - bolt) }),
      )
  }

  private strikeThunder(container: RoleContainer, point: Point3): void {
    this.announce(container, thunder, point)
    const spec = shot({ shootType: 'thunder', url: '' }, { x: 0, y: 0, z: 0 }, point)
    this.fireProjectileBullet(container, this.roleId, thunder, spec)
  }
}
