/*
 * Sets up a wall role as a stone thrower. A table gives each hit key its count and aim, and only
 * hit-4 goes for the highest hp. When a stone lands, the hook plays dust at the scale of that
 * salvo.
 */
import { drawn, type Point3 } from '../flight.ts'
import { type Machine, WallRole } from './kinds/WallRole.ts'
import { thrower } from './sheets/machines.ts'
import { figureRow } from './sheets/sheet.ts'

const dust = figureRow('dust', 'pkgames/role/storeCar/dust.ani')

/** Throws one to four stones, each at one monster. */
export class Role_Thrower extends WallRole {
  static override readonly sheet = thrower

  protected override readonly shots = [dust.url]

  protected readonly machine: Machine = {
    url: 'img/game/castle/stone.png',
    sound: 'storeSound',
    // From the cup at the end of the arm.
    lift: 65,
    salvos: {
      'hit-1': { count: 1, aim: 'near-enemy-center' },
      'hit-2': { count: 2, aim: 'near-enemy-center' },
      'hit-3': { count: 3, aim: 'near-enemy-center', scale: 1.5 },
      'hit-4': { count: 4, aim: 'highest-hp-enemy-center', scale: 2 },
    },
  }

  protected override showLanding(hitKey: string, point: Point3): void {
    // The landing point has a height, which drawn works into the flat x and y of the picture.
    const { x, y } = drawn(point)
    this.playBoomAnimation(dust, x, y, this.machine.salvos[hitKey]?.scale)
    this.sound('storeHitSound')
  }
}
