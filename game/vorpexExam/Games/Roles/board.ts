import type { Point, Rect, Sprite } from '#stage'
import type { Sound } from '#stage/sound'
import type { BulletManager } from '../BulletManager.ts'
import type { Point3 } from '../flight.ts'
import type { RoleContainer } from './RoleContainer.ts'

export interface BoardMonster extends Sprite {
  id: number
  isDying: boolean
  enemyData: { tid: number; hp: number; speed: number }
}

/** The ground point of a role; the roles that leave their place write it as they move. */
export interface Footing {
  baseX: number
  baseY: number
}

export type EffectSound =
  `${'thunder' | 'hit' | 'hit2' | 'hit3' | 'store' | 'storeHit' | 'shoot' | 'boom' | 'iceball' | 'icemagic' | 'fire' | 'fire2' | 'fireboom'}Sound`

/** What the roles know of the castle board. */
export interface RoleBoard extends Readonly<Partial<Record<EffectSound, Sound | undefined>>> {
  readonly gameBox: Sprite
  readonly bulletManager: BulletManager
  readonly userRolePositions: { get(userId: number): Footing | undefined }
  readonly monsters: readonly BoardMonster[]
  readonly activePath: number
  readonly monstersPath: Readonly<Record<string, { total: number; path: readonly Point[] }>>

  findNearestMonster(container: RoleContainer): BoardMonster | null
  findRandomMonster(): BoardMonster | null
  findHighestHpMonster(): BoardMonster | null
  getMonsterPosition(monster: BoardMonster): Point
  getMonsterCenterPosition(monster: BoardMonster): Point3
  getMonsterSizeFromPKGames(enemyData: BoardMonster['enemyData']): Rect | null | undefined
  getMonsterSpawnPoint(): Point3
  getMonsterTraveledDistance(monster: BoardMonster): number
  getPositionByDistance(distance: number): Point | null | undefined
  calculateMonsterSpeed(monster: BoardMonster, base: number): number
}

/** A monster that a role holds may have died or left since. */
export const isAlive = (monster: BoardMonster): boolean =>
  monster.parent !== undefined && !monster.isDying && monster.enemyData.hp > 0

export const monsterById = (board: RoleBoard, id: number): BoardMonster | undefined =>
  board.monsters.find(monster => monster.id === id)

export const livingById = (board: RoleBoard, id: number): BoardMonster | undefined =>
  board.monsters.find(monster => monster.id === id && isAlive(monster))

export const activePathOf = (board: RoleBoard): readonly Point[] =>
  board.monstersPath[`path${board.activePath}`]?.path ?? []
