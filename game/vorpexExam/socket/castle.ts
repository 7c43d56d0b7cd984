import { enemyRow } from '#common/castle/catalogue'
import { log } from '#common/log'
import { sessionData } from '#common/storage'
import type {
  Attack,
  GameInfo,
  MonsterMove,
  MonsterState,
  NewMonster,
  RoleChoice,
  WallBlow,
} from '#common/wire/castle'
import { $_RANK } from '../state/round.ts'
import { startRoleSelectAt } from '../state/roundChanges.ts'
import { getDateTimeCurrent } from '../state/serverTime.ts'

/**
 * The castle game as far as the service has told of it; empty when there is none. It follows the game's events, since
 * a board is made only when its pictures have come, and must not miss what happened meanwhile.
 */
export const $_gameInfo: GameInfo = {}

export function replaceGameInfo(next: GameInfo): void {
  for (const key of Object.keys($_gameInfo)) Reflect.deleteProperty($_gameInfo, key)
  Object.assign($_gameInfo, next)
}

const usualWait = 30

/** Seconds that the students have to choose their roles. */
export const roleSelectWait = (): number =>
  $_gameInfo.roleSelectWaitTime || $_RANK.gameSettings.roleSelectWaitTime || usualWait

/** Time zones are so many milliseconds apart, or a multiple of it, and never more than these. */
const zoneStep = 15 * 60_000
const farthestZones = 26 * 3_600_000
/** So far the two clocks may differ. */
const tolerance = 60_000

/** Milliseconds of a local "year-month-day hours:minutes:seconds" of a moment ago; nothing when it can't be read. */
export function localTime(text: string, tag = '[WebSocketManager]'): number | undefined {
  // With dashes some web views read a date as one of Greenwich, or not at all.
  const time = new Date(text.replaceAll('-', '/')).getTime()
  if (Number.isNaN(time)) {
    log.error(`${tag} 解析 gameStartTime 失败:`, text)
    return undefined
  }
  // The text names no zone, and the service's may be another than this device's.
  const zones = Math.floor((getDateTimeCurrent() - time + tolerance) / zoneStep) * zoneStep
  return Math.abs(zones) > farthestZones ? time : time + zones
}

const monsters = (): MonsterState[] => $_gameInfo.settleMonsterInfoList ?? []
const monster = (id: number) => monsters().find(each => each.id === id)

function keepMonsters(isKept: (monster: MonsterState) => unknown): void {
  $_gameInfo.settleMonsterInfoList &&= monsters().filter(isKept)
}

/** Takes over the whole state, without the monsters that are gone. */
export function restoreGame(info: GameInfo = {}): void {
  replaceGameInfo(info)
  keepMonsters(({ hp, arriveWall }) => hp && !arriveWall)
  if (info.gameProcess === 'ROLE_SELECT' && info.gameStartTime)
    startRoleSelectAt(localTime(info.gameStartTime) ?? $_RANK.roleSelectStartTime)
}

/** The start came before the room's detail, and was noted under the round that the page knew then. */
export function joinStartedGame(): void {
  $_gameInfo.pkRoundId = $_RANK.roundId
  startRoleSelectAt($_RANK.starttime)
}

/** A student takes a place, or changes it. */
export function chooseRole(choice: RoleChoice): void {
  const users = $_gameInfo.gameUsers ?? []
  const index = users.findIndex(({ userId }) => userId === choice.userId)
  users[index < 0 ? users.length : index] = choice
  $_gameInfo.gameUsers = users
}

export function beginGame(first: NewMonster | undefined): void {
  if ($_gameInfo.gameProcess !== 'RUNNING')
    sessionData.set('castleStart', `${$_RANK.roundId} ${getDateTimeCurrent() - $_RANK.starttime}`)
  $_gameInfo.gameProcess = 'RUNNING'
  if (first?.id) addMonster(first)
}

/** Milliseconds from the round's start to the choice's end, which the service tells only at that moment. */
export function choiceTime(): number | undefined {
  const [roundId, time] = (sessionData.get('castleStart') ?? '').split(' ').map(Number)
  return roundId === $_RANK.roundId ? time : undefined
}

export function addMonster(values: NewMonster): void {
  const hp = values.hp ?? enemyRow(values.tid)?.hp
  $_gameInfo.settleMonsterInfoList = [
    ...monsters(),
    { ...values, hp, maxHp: values.maxHp ?? hp, effects: [] },
  ]
}

export function hurtMonsters({ hits }: Attack): void {
  for (const { entityId, damage } of hits) {
    const victim = monster(entityId)
    if (victim?.hp) victim.hp = Math.max(0, victim.hp - damage)
  }
}

export const dropMonsters = (ids: readonly (number | undefined)[]): void =>
  keepMonsters(({ id }) => !ids.includes(id))

export function hurtWall({ id, damage }: WallBlow): void {
  dropMonsters([id])
  $_gameInfo.cityWallHp = Math.max(0, ($_gameInfo.cityWallHp ?? 100) - damage)
}

export function moveMonsters(moves: readonly MonsterMove[]): void {
  for (const move of moves) Object.assign(monster(move.id) ?? {}, move)
}
