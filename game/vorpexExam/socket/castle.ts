import { log } from '#common/log'
import { isRecord, listOf, numberOf, textOf } from '#common/read'
import { $_RANK } from '../state/round.ts'
import { startRoleSelectAt } from '../state/roundChanges.ts'

type Fields = Readonly<Record<string, unknown>>

/** Who stands where in the castle, and as what. */
export interface RoleChoice {
  userId: number
  roleId: number
  pointId: number
}

/** A skill ("hit-1" …) that a student lets go at a point, or "cry". */
export interface StudentAction {
  userId: number
  actionType: string
  landingPoint?: { x: number; y: number; z: number; entityId?: number }
}

export interface StatusEffect {
  type: string
  /** Milliseconds. */
  duration: number
  displacement?: number
  /** "add": adds up with the same effect; else the longer one counts. */
  calType?: string
}

export interface EntityHit {
  /** Who attacks. */
  userId: number
  hits: { entityId: number; damage: number; statusEffects: StatusEffect[] }[]
}

export interface Monster {
  id: number
  /** Its kind. */
  tid: number
  hp: number
  maxHp: number
  speed: number
  atk: number
  /** How far it has come. */
  distance: number
}

export interface MonsterMove {
  id: number
  distanceWithNoLock: number
  currentSpeed: number
}

/** A monster in the middle of a game. */
export interface MonsterState extends Monster, MonsterMove {
  hpWithNoLock: number
  effects: { type: string; remainingTime: number; displacement: number }[]
}

/** The castle game as a returning student finds it; empty when there is none. */
export interface GameInfo {
  gameProcess?: string
  pkRoundId?: number
  /** Date and time on this device's clock. */
  gameStartTime?: string
  /** Seconds. */
  roleSelectWaitTime?: number
  cityWallHp?: number
  cityWallMaxHp?: number
  gameUsers?: RoleChoice[]
  settleMonsterInfoList?: MonsterState[]
}

export const $_gameInfo: GameInfo = {}

export function replaceGameInfo(next: GameInfo): void {
  for (const key of Object.keys($_gameInfo)) Reflect.deleteProperty($_gameInfo, key)
  Object.assign($_gameInfo, next)
}

export const readRoleChoice = ({ userId, roleId, pointId }: Fields): RoleChoice => ({
  userId: numberOf(userId),
  roleId: numberOf(roleId),
  pointId: numberOf(pointId),
})

export function readStudentAction({ userId, actionType, landingPoint }: Fields): StudentAction {
  const action = { userId: numberOf(userId), actionType: textOf(actionType) }
  if (!isRecord(landingPoint)) return action
  const { x, y, z, entityId } = landingPoint
  const place = { x: numberOf(x), y: numberOf(y), z: numberOf(z) }
  return {
    ...action,
    landingPoint: entityId === undefined ? place : { ...place, entityId: numberOf(entityId) },
  }
}

export const readEntityHit = ({ userId, hits }: Fields): EntityHit => ({
  userId: numberOf(userId),
  hits: listOf(hits, ({ entityId, damage, statusEffects }) => ({
    entityId: numberOf(entityId),
    damage: numberOf(damage),
    statusEffects: listOf(statusEffects, ({ type, duration, displacement, calType }) => ({
      type: textOf(type),
      duration: numberOf(duration),
      displacement: numberOf(displacement),
      calType: textOf(calType),
    })),
  })),
})

export function readDeaths({ id, idArr }: Fields): number[] {
  const ids = id ?? idArr
  return Array.isArray(ids) ? ids.map(numberOf) : []
}

export const readMonster = ({ id, tid, hp, maxHp, speed, atk, distance }: Fields): Monster => ({
  id: numberOf(id),
  tid: numberOf(tid),
  hp: numberOf(hp),
  maxHp: numberOf(maxHp),
  speed: numberOf(speed),
  atk: numberOf(atk),
  distance: numberOf(distance),
})

export const readMove = ({ id, distanceWithNoLock, currentSpeed }: Fields): MonsterMove => ({
  id: numberOf(id),
  distanceWithNoLock: numberOf(distanceWithNoLock),
  currentSpeed: numberOf(currentSpeed),
})

const readMonsterState = (monster: Fields): MonsterState => ({
  ...readMonster(monster),
  ...readMove(monster),
  hpWithNoLock: numberOf(monster.hpWithNoLock),
  effects: listOf(monster.effects, ({ type, remainingTime, displacement }) => ({
    type: textOf(type),
    remainingTime: numberOf(remainingTime),
    displacement: numberOf(displacement),
  })),
})

/** Takes over the whole state, without the monsters that are gone. */
export function restoreGame(data: unknown): void {
  replaceGameInfo({})
  if (!isRecord(data)) return
  const monsters = data.settleMonsterInfoList
  const left = Array.isArray(monsters)
    ? monsters.filter(monster => isRecord(monster) && monster.hp && !monster.arriveWall)
    : []
  replaceGameInfo({
    gameProcess: textOf(data.gameProcess),
    pkRoundId: numberOf(data.pkRoundId),
    gameStartTime: textOf(data.gameStartTime),
    roleSelectWaitTime: numberOf(data.roleSelectWaitTime),
    cityWallHp: numberOf(data.cityWallHp),
    cityWallMaxHp: numberOf(data.cityWallMaxHp),
    gameUsers: listOf(data.gameUsers, readRoleChoice),
    settleMonsterInfoList: listOf(left, readMonsterState),
  })
  if ($_gameInfo.gameProcess === 'ROLE_SELECT' && $_gameInfo.gameStartTime) {
    startRoleSelectAt(localTime($_gameInfo.gameStartTime) ?? $_RANK.roleSelectStartTime)
  }
}

/** Milliseconds of a local "year-month-day hours:minutes:seconds"; nothing when it can't be read. */
export function localTime(text: string): number | undefined {
  // With dashes some web views read a date as one of Greenwich, or not at all.
  const time = new Date(text.replaceAll('-', '/')).getTime()
  if (!Number.isNaN(time)) return time
  log.error('[WebSocketManager] 解析 gameStartTime 失败:', text)
  return undefined
}

/** A student takes a place, or changes it. */
export function chooseRole(choice: RoleChoice): void {
  $_gameInfo.gameUsers ??= []
  const known = $_gameInfo.gameUsers.find(({ userId }) => userId === choice.userId)
  if (known) Object.assign(known, choice)
  else $_gameInfo.gameUsers.push(choice)
}

export function beginGame(data: unknown): void {
  $_gameInfo.gameProcess = 'RUNNING'
  const first = listOf([data], readMonsterState).filter(({ id }) => id)
  $_gameInfo.settleMonsterInfoList = [...($_gameInfo.settleMonsterInfoList ?? []), ...first]
}
