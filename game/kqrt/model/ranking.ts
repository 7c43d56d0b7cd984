/** The rankings of a contest, as the service sends them and as the panels show them. */

import * as v from 'valibot'
import { isRecord, numberOf, recordOf, textOf } from '#common/read'
import { fields, maybe, number, type Read, record, text } from '#common/wire/lenient'

/** A player's line in the live ranking. */
export interface RankRow {
  /** The player's user id. */
  id: number
  /** 1 is the first. */
  rank: number
  right: number
  wrong: number
  name: string
  /** Empty for none. */
  avatar: string
  action: readonly unknown[]
  score: number
  group: number
  isSelf: boolean
  groupName: string
}

const unplaced = 9999

/** Read without a schema: some hundred records come every second, and must not cost a frame. */
export function rankRows(
  payload: unknown,
  own: { userId: number; groupId: number; groupName: string },
): RankRow[] {
  const { records } = recordOf(payload)
  return (Array.isArray(records) ? records : []).filter(isRecord).map(player => ({
    id: numberOf(player.userId),
    rank: numberOf(player.rank) || unplaced,
    right: numberOf(player.qright),
    wrong: numberOf(player.qwrong),
    name: textOf(player.realname),
    avatar: textOf(player.avatarUrl),
    action: [],
    score: numberOf(player.score),
    group: own.groupId,
    isSelf: numberOf(player.userId) === own.userId,
    groupName: own.groupName,
  }))
}

const rankedPlayer = record({
  userId: number,
  teamName: text,
  realname: text,
  avatarUrl: text,
  score: number,
  isSelf: maybe(v.boolean()),
})
export type RankedPlayer = Read<typeof rankedPlayer>

const rankedTeam = record({ teamName: text, score: number })
export type RankedTeam = Read<typeof rankedTeam>

/** Each stands in for a list that the service has left out. */
const nobody = {
  isSelf: true,
  playerId: -1,
  rank: 1,
  realname: '',
  avatarUrl: '',
  sex: '',
  qright: 0,
  qcount: 0,
  score: 0,
  accuracy: 0,
  birthday: '',
  replyId: -1,
  teamId: '',
  teamName: '',
  userId: -1,
  regSchoolId: -1,
  regSchoolName: '',
}
const noTeam = { teamId: -1, score: 0, rank: 1, award: 1, awardName: '', teamName: '' }

export const teamRanking = fields({
  playerVOList: v.nullish(v.array(rankedPlayer), [nobody]),
  teamScoreDTOList: v.nullish(v.array(rankedTeam), [noTeam]),
})

export interface TeamMember {
  /** Empty for none. */
  img: string
  score: number
  name: string
}

export interface TeamRankRow {
  teamName: string
  totalScore: number
  arr: TeamMember[]
  /** The team of this device's player. */
  self: boolean
}

export const emptyTeamRow = ({ teamName, score }: RankedTeam): TeamRankRow => ({
  teamName,
  totalScore: score,
  arr: [],
  self: false,
})

/** The teams with their players, the best first. */
export const withMembers = (teams: readonly TeamRankRow[], players: readonly RankedPlayer[]): TeamRankRow[] =>
  teams
    .map(team => {
      const own = players.filter(({ teamName }) => teamName === team.teamName)
      const arr = own.map(({ avatarUrl, score, realname }) => ({ img: avatarUrl, score, name: realname }))
      return { ...team, arr, self: own.some(({ isSelf }) => isSelf) }
    })
    .sort((a, b) => b.totalScore - a.totalScore)
