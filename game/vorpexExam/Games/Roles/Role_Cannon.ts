/*
 * Sets up a wall role as a cannon: a table gives each hit key its number of shots and its aim, and
 * the landing hook draws the explosion at the scale of the same entry.
 */
import type { Point3 } from '../flight.ts'
import { type Machine, WallRole } from './kinds/WallRole.ts'
import { cannon } from './sheets/machines.ts'

/** Fires bombs that hit all round where they land; the largest hits the whole board. */
export class Role_Cannon extends WallRole {
  static override readonly sheet = cannon

  protected readonly machine: Machine = {
    url: 'img/game/castle/bomb.png',
    sound: 'shootSound',
    salvos: {
      'hit-1': { count: 1, aim: 'near-enemy-bottom' },
      'hit-2': { count: 2, aim: 'near-enemy-bottom' },
      'hit-3': { count: 1, aim: 'near-enemy-bottom', scale: 4, fixed: { x: 1082, y: 598, z: 0 } },
    },
  }

  protected override showLanding(hitKey: string, { x, y }: Point3): void {
    // Only hit-3 has a scale; for other keys undefined is passed on.
    this.playBoomAnimation(this.row('boom'), x, y, this.machine.salvos[hitKey]?.scale)
    this.sound('boomSound')
  }
}
