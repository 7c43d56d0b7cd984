import type { RoomDetail } from '#common/wire/room'
import { isUnderWay, type RoundStatus } from '#common/wire/room'
import { getLang } from '../lang.ts'
import { $_USER } from '../state/round.ts'
import { groupNameOf } from '../state/teams.ts'

/** A player as the waiting room shows it. */
export interface RoomMember {
  id: number
  /** Team, counted from 1. */
  group: number
  groupName: string
  name: string
  /** Points of all rounds. */
  score: number
  mobile: string
  /** Address of a picture; empty when there is none. */
  avatar: string
  /** Connected to the room. */
  ready: boolean
  /** Has pressed the ready button. */
  linkAndReady: boolean
  /** "T" for a robot of a practice. */
  robot?: string
}

/** From the teacher's setting it up to its close. */
export const isLive = (status: RoundStatus): boolean => isUnderWay(status) || status === 'INIT'

/** All members of the room, or only the players of its live round. */
export function readMembers({ stuPlayerVOS, pkRoundPlayerVOList, pkRoundStatus }: RoomDetail): RoomMember[] {
  const players = new Map(pkRoundPlayerVOList.map(player => [player.uuserId, player]))
  return stuPlayerVOS
    .filter(({ userId }) => players.has(userId) || !isLive(pkRoundStatus))
    .map(({ userId, online, group, groupName, name, score, mobile }) => {
      const player = players.get(userId)
      return {
        id: userId,
        avatar: '',
        group,
        groupName,
        name,
        score,
        mobile,
        ready: online === 1 || player?.online === 1,
        linkAndReady: isLive(pkRoundStatus) && player?.isReady === 1,
      }
    })
}

/** Equal for two lists that look the same. */
export const signatureOf = (members: readonly RoomMember[]): string =>
  members
    .map(({ id, ready, linkAndReady, score }) => [id, Number(ready), Number(linkAndReady), score].join('_'))
    .join('|')

/** The own player first, the others by their points. */
export const ordered = (players: readonly RoomMember[]): RoomMember[] =>
  players.toSorted((a, b) => Number(b.id === $_USER.id) - Number(a.id === $_USER.id) || b.score - a.score)

export const playersOf = (members: readonly RoomMember[], group: number): RoomMember[] =>
  ordered(members.filter(member => member.group === group))

/** The name that a team has given itself, or else that of its colour. */
export const nameOf = (players: readonly RoomMember[], group: number): string =>
  players.find(({ groupName }) => groupName.trim())?.groupName ?? groupNameOf(group, getLang)
