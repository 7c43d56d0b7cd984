import * as v from 'valibot'
import { numberOf } from '../read.ts'
import {
  always,
  fields,
  listOf,
  maybe,
  maybeFlag,
  maybeNumber,
  maybeText,
  number,
  type Read,
  record,
  text,
} from './lenient.ts'

/** Who stands where in the castle, and as what. */
export const roleChoice = fields({ userId: number, roleId: number, pointId: number })
export type RoleChoice = Read<typeof roleChoice>

/** A skill ("hit-1" …) that a student lets go at a point, or "cry". */
export const studentAction = record({
  userId: number,
  actionType: text,
  landingPoint: maybe(record({ x: number, y: number, z: number, entityId: maybeNumber })),
  /** "T": a developer's, which also plays on the student's own page. */
  localTest: maybeText,
})
export type StudentAction = Read<typeof studentAction>

const statusEffect = fields({
  type: text,
  /** Milliseconds. */
  duration: always(value => (value === undefined || value === null ? 500 : numberOf(value))),
  displacement: maybeNumber,
  /** "add": adds up with the same effect; else the longer one counts. */
  calType: maybeText,
})
export type StatusEffect = Read<typeof statusEffect>

export const entityHit = fields({ entityId: number, damage: number, statusEffects: listOf(statusEffect) })
export type EntityHit = Read<typeof entityHit>

/** What one landing of a student's attack did. */
export const attack = fields({ userId: number, hits: listOf(entityHit) })
export type Attack = Read<typeof attack>

const ids = maybe(v.array(number))

export const deaths = v.pipe(
  fields({ id: ids, idArr: ids }),
  v.transform(({ id, idArr }) => ({ id: id ?? idArr ?? [] })),
)
export type Deaths = Read<typeof deaths>

const monsterValues = {
  id: maybeNumber,
  /** Its kind; what is left out is as the catalogue has it. */
  tid: number,
  hp: maybeNumber,
  maxHp: maybeNumber,
  speed: maybeNumber,
  atk: maybeNumber,
  /** How far it has come. */
  distance: maybeNumber,
}

export const newMonster = fields(monsterValues)
export type NewMonster = Read<typeof newMonster>

export const wallBlow = fields({ id: maybeNumber, damage: number })
export type WallBlow = Read<typeof wallBlow>

export const monsterMove = fields({ id: number, distanceWithNoLock: number, currentSpeed: number })
export type MonsterMove = Read<typeof monsterMove>

/** A monster in the middle of a game. */
const monsterState = fields({
  ...monsterValues,
  hpWithNoLock: maybeNumber,
  distanceWithNoLock: maybeNumber,
  currentSpeed: maybeNumber,
  effects: listOf(fields({ type: text, remainingTime: number, displacement: maybeNumber })),
  arriveWall: maybeFlag,
})
export type MonsterState = Read<typeof monsterState>

/** The castle game as a returning student finds it. */
export const gameInfo = fields({
  /** "ROLE_SELECT", "RUNNING" or "FINISHED". */
  gameProcess: maybeText,
  pkRoundId: maybeNumber,
  /** Local date and time. */
  gameStartTime: maybeText,
  /** Seconds. */
  roleSelectWaitTime: maybeNumber,
  cityWallHp: maybeNumber,
  cityWallMaxHp: maybeNumber,
  gameUsers: listOf(roleChoice),
  settleMonsterInfoList: listOf(monsterState),
})
export type GameInfo = Partial<Read<typeof gameInfo>>

/** What a player has done: hit points taken, and milliseconds of statuses laid on. */
export const gameResult = fields({ userId: number, totalAtk: number, controlDuration: number })
export type GameResult = Read<typeof gameResult>
