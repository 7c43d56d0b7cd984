/** What the competition views are told about the other players, and how it is laid out. */

import * as v from 'valibot'
import { parseJson } from '#common/read'
import { fields, json, maybe, number, type Read, read, readList, text } from '#common/wire/lenient'
import type { TeamPlayer } from '../../model/records.ts'

const pkRankEntry = fields({
  realname: text,
  avatarUrl: text,
  exam: maybe(fields({ views: json(fields({ isOut: text })) })),
})
export type PKRankEntry = Read<typeof pkRankEntry>

/** The players who are still in, in their order; nothing when `stored` is no list. */
export const playersStillIn = (stored: unknown): PKRankEntry[] | undefined =>
  Array.isArray(stored)
    ? readList(pkRankEntry, stored).filter(({ exam }) => exam?.views?.isOut !== 'T')
    : undefined

/** The side of a portrait and the gap below it, so that all fit the column. */
export const portraitSizes = (count: number, height: number) => ({
  side: Math.min(50, (0.8 * height) / count),
  gap: Math.min(20, (0.2 * height) / count),
})

export interface TeamPlayerRecord {
  /** `replyJsonNow` lists the latest replies, as JSON text. */
  player: { UUserId: number; groupName: string; score: number; replyJsonNow: string }
  isSelf?: boolean
}

export interface TeamScoreRow {
  name: string
  score: number
  /** The portraits of its members. */
  playerList?: string[]
  isSelf?: boolean
}

export const defaultPortrait = 'ui/defend-castle/normal3.png'

const playerOf = ({ player }: TeamPlayerRecord, players: readonly TeamPlayer[]) =>
  players.find(({ userId }) => userId === player.UUserId)

/** Tells each team its members. The last of them says whether it is the student's own. */
export function addMembers(
  teams: readonly TeamScoreRow[],
  records: readonly TeamPlayerRecord[],
  players: readonly TeamPlayer[],
): void {
  for (const record of records) {
    const member = playerOf(record, players)
    const team = teams.find(({ name }) => name === record.player.groupName)
    if (!member || !team) continue
    team.playerList = [...(team.playerList ?? []), member.avatarUrl || defaultPortrait]
    team.isSelf = record.isSelf ?? false
  }
}

export const cardGap = 30

/** The cards shrink where they don't all fit the free height. */
export const cardScale = (count: number, cardHeight: number, free: number): number =>
  count > Math.floor((free + cardGap) / (cardHeight + cardGap))
    ? Math.min(1, (free / count - cardGap) / cardHeight)
    : 1

const latestReplies = v.array(fields({ score: number, usetime: number }))

/** Every player's result for one question. */
export function resultText(
  questionNumber: number,
  records: readonly TeamPlayerRecord[],
  players: readonly TeamPlayer[],
): string {
  const lines = records.map((record, k) => {
    const member = playerOf(record, players)
    const { score = 0, usetime = 0 } = read(latestReplies, parseJson(record.player.replyJsonNow))?.[0] ?? {}
    const result = `排名：${k + 1}；分数：${score}；总分：${record.player.score}；用时：${usetime / 1000}`
    return member ? `${member.realname}\n${result}\n` : ''
  })
  return `题号：${questionNumber}\n${lines.join('')}`
}
