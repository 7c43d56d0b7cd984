import type { RoleRow } from '#common/castle/catalogue'
import type { MonsterPath, PathId } from '#common/castle/paths'
import type { MonsterStatusSet } from '#common/castle/statuses'
import type { Animation, Label, Point, Rect, Sprite } from '#stage'
import type { Sound } from '#stage/sound'

/** A point of the ground and a height above it; it is drawn at y - z. */
export interface Point3 extends Point {
  z: number
}

/** Where a role or a monster stands. */
export interface EntityPosition {
  baseX: number
  baseY: number
  /** Height above the ground, and how fast it grows. */
  offsetZ: number
  velocityZ: number
  /** From the base point to the drawn feet. */
  offsetX: number
  offsetY: number
}

export interface EnemyData {
  tid: number
  name: string
  avatar: string
  moveAni: string
  intro: string
  hp: number
  maxhp: number
  atk: number
  /** Scene pixels a second, without any status. */
  speed: number
  offsetZ: number
  initialDistance: number
}

/** A monster as the roles see it; its origin is at its feet. */
export interface MonsterNode extends Sprite {
  readonly id: number
  readonly enemyData: EnemyData
  /** Its body, from its feet. */
  readonly monsterBounds: Rect
  readonly isDying: boolean
  /** In the scene, not dying and with hit points left: worth aiming at. */
  readonly isAlive: boolean
}

/** The sounds that a board keeps for its roles, and their keys. */
export const effectSounds = {
  thunderSound: 'thunder',
  hit3Sound: 'hit3',
  storeSound: 'store',
  storeHitSound: 'storehit',
  shootSound: 'shoot',
  boomSound: 'boom',
  hitSound: 'hit',
  hit2Sound: 'hit2',
  iceballSound: 'iceball',
  icemagicSound: 'icemagic',
  fireSound: 'fire',
  fire2Sound: 'fire2',
  fireboomSound: 'fireboom',
} as const

export type EffectSound = keyof typeof effectSounds

/** The board as the roles see it. */
export interface Battlefield extends Partial<Record<EffectSound, Sound>> {
  /** The scene: roles, monsters and shots are its children, ordered by their ground y. */
  readonly gameBox: Sprite
  readonly activePath: PathId
  readonly monstersPath: Readonly<Record<`path${PathId}`, MonsterPath>>
  /** The oldest first; the dying are still among them. */
  readonly monsters: readonly MonsterNode[]
  readonly monsterIds: ReadonlyMap<MonsterNode, number>
  /** By user id; there from the moment that the role is placed. */
  readonly userRolePositions: ReadonlyMap<number, EntityPosition>

  findNearestMonster(roleContainer: { userId: number }): MonsterNode | null
  findRandomMonster(): MonsterNode | null
  findHighestHpMonster(): MonsterNode | null
  /** Its feet. */
  getMonsterPosition(monster: MonsterNode): Point
  /** The middle of its body: y is lifted already, and z tells by how much. */
  getMonsterCenterPosition(monster: MonsterNode): Point3
  getMonsterSpawnPoint(): Point3
  getMonsterTraveledDistance(monster: MonsterNode): number
  getMonsterStatus(monster: MonsterNode): MonsterStatusSet | null
  /** Its speed under the statuses of this moment. */
  calculateMonsterSpeed(monster: MonsterNode, base: number): number
  getPositionByDistance(distance: number): Point | undefined
  /** Plays one of the sounds, if the round's settings allow effects. */
  playEffect(sound: EffectSound): void
}

/** A role as the board sees it. */
export interface BoardRole {
  createRoleContainer(userId: number, pointId: number, x: number, y: number): RoleNode
  /** Without a landing point the role aims by itself. */
  playAttackAnimation(container: RoleNode, key: string, landingPoint?: Point3 & { entityId?: number }): void
  playSuccessAnimation?(container: RoleNode): void
  playErrorAnimation?(container: RoleNode, loop: boolean): void
  /** Of the traveler. */
  readonly clones?: readonly unknown[]
  updateClonesPosition?(container: RoleNode): void
  destroy(): void
}

/** What stands on a point for a student. */
export interface RoleNode extends Sprite {
  readonly userId: number
  readonly roleId: number
  readonly pointId: number
  readonly roleData: Pick<RoleRow, 'id'> & { haself?: boolean }
  roleInstance: BoardRole
  roleAnimation?: Animation
  mainAnimation?: Animation
  elfAnimation?: Animation
  /** Added by the board. */
  nameLabel?: Label
}
