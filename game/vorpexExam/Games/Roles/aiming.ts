import { onGround, type Point3 } from '../flight.ts'
import type { BoardMonster, RoleBoard } from './board.ts'
import type { RoleContainer } from './RoleContainer.ts'
import { type Body, lead } from './reach.ts'

export type AimMode =
  'near-enemy-bottom' | 'near-enemy-center' | 'random-enemy-bottom' | 'highest-hp-enemy-center'

/** Milliseconds from now until an attack is at a point. */
export type Arrival = (point: Point3) => number

export interface MonsterBody extends Body {
  monster: BoardMonster
}

/** The point of the mode's monster, as it will stand when the attack arrives; without any, the cave's mouth. */
export function aim(board: RoleBoard, container: RoleContainer, mode: AimMode, arrival?: Arrival): Point3 {
  const monster = pick(board, container, mode)
  if (!monster) return board.getMonsterSpawnPoint()
  const point = mode.endsWith('center')
    ? board.getMonsterCenterPosition(monster)
    : onGround(board.getMonsterPosition(monster))
  return arrival ? lead(ms => ahead(board, monster, point, ms), arrival) : point
}

/** Where a point of a monster is after some milliseconds, if it walks on as it does now. */
export function ahead(board: RoleBoard, monster: BoardMonster, point: Point3, ms: number): Point3 {
  const way = (board.calculateMonsterSpeed(monster, monster.enemyData.speed) * ms) / 1000
  const then = way > 0 && board.getPositionByDistance(board.getMonsterTraveledDistance(monster) + way)
  if (!then) return point
  const now = board.getMonsterPosition(monster)
  return { x: point.x + then.x - now.x, y: point.y + then.y - now.y, z: point.z }
}

export function bodyOf(board: RoleBoard, monster: BoardMonster): MonsterBody {
  const { x, y } = board.getMonsterPosition(monster)
  const { width, height } = monster.monsterBounds
  return { monster, x, y, width, height }
}

export const livingBodies = (board: RoleBoard): MonsterBody[] =>
  board.monsters.filter(monster => monster.isAlive).map(monster => bodyOf(board, monster))

function pick(board: RoleBoard, container: RoleContainer, mode: AimMode): BoardMonster | null {
  if (mode === 'random-enemy-bottom') return board.findRandomMonster()
  return mode === 'highest-hp-enemy-center'
    ? board.findHighestHpMonster()
    : board.findNearestMonster(container)
}
