import type { MonsterPath } from '#common/castle/paths'
import type { Point, Rect, Sprite } from '#stage'
import type { Sound } from '#stage/sound'
import type { BulletManager } from '../BulletManager.ts'
import type { EffectSound } from '../castle/contract.ts'
import type { Point3 } from '../flight.ts'
import type { RoleContainer } from './RoleContainer.ts'

export interface BoardMonster extends Sprite {
  id: number
  /** In the scene, not dying and with hit points left: one that a role holds may have gone since. */
  readonly isAlive: boolean
  readonly monsterBounds: Rect
  readonly position: Readonly<Footing>
  readonly enemyData: { speed: number }
}

/** The ground point of a role; the roles that leave their place write it as they move. */
export interface Footing {
  baseX: number
  baseY: number
}

/** What the roles know of the castle board. */
export interface RoleBoard extends Readonly<Partial<Record<EffectSound, Sound | undefined>>> {
  readonly gameBox: Sprite
  readonly bulletManager: BulletManager
  readonly userRolePositions: { get(userId: number): Footing | undefined }
  readonly monsters: readonly BoardMonster[]
  readonly activePath: number
  readonly monstersPath: Readonly<Record<string, MonsterPath>>

  findNearestMonster(container: RoleContainer): BoardMonster | null
  findRandomMonster(): BoardMonster | null
  findHighestHpMonster(): BoardMonster | null
  getMonsterPosition(monster: BoardMonster): Point
  getMonsterCenterPosition(monster: BoardMonster): Point3
  getMonsterSpawnPoint(): Point3
  getMonsterTraveledDistance(monster: BoardMonster): number
  getPositionByDistance(distance: number): Point | null | undefined
  calculateMonsterSpeed(monster: BoardMonster, base: number): number
  playEffect(sound: EffectSound): void
}

/** The target id of an attack that has no monster. */
export const nobody = -1

export const monsterById = (board: RoleBoard, id: number): BoardMonster | undefined =>
  board.monsters.find(monster => monster.id === id)

export const livingById = (board: RoleBoard, id: number): BoardMonster | undefined =>
  board.monsters.find(monster => monster.id === id && monster.isAlive)

export const activePathOf = (board: RoleBoard): MonsterPath => board.monstersPath[`path${board.activePath}`]
