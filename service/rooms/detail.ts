/*
 * Translates a room into the two shapes that pages receive: a short list entry and the full
 * detail. Both read the room's plan and its set of connected users and change nothing. The detail
 * lists people twice: all members of the plan with their team and credit, then the players of the
 * current round with their results. Before the first round the second list is empty and the
 * round's numbers are 0. The team follows from the position among the members, so reordering the
 * plan moves people between teams.
 */
import type { RoomDetail } from '#common/wire/room'
import type { RoomEntry } from '#common/wire/roomEntry'
import type { Member } from '../classroom/SchoolClass.ts'
import type { Room } from './Room.ts'

/**
 * Connection and readiness go out as numbers, not booleans. For `teamOf` below, two teams give
 * positions 0, 1, 2 the teams 1, 2, 1.
 */
const flag = (value: boolean): 0 | 1 => (value ? 1 : 0)

/** The team of the member at this position, counted from 1; rooms without teams have one. */
export const teamOf = (position: number, teams = 0): number => (teams > 1 ? (position % teams) + 1 : 1)

/** The room as its list entry on the home screen. */
export const roomSummary = ({ plan, online }: Room): RoomEntry => ({
  roomId: plan.id,
  title: plan.title,
  vxTeacherId: String(plan.teacherId),
  joinCount: online.size,
  studentCount: plan.members.length,
  grouopCount: plan.kind.game.groupCount ?? 0,
  v: plan.listVersion ?? '',
})

/** The whole room; settings, questions and answers travel as JSON texts inside it. */
export const roomDetail = (
  { plan, round, music, online }: Room,
  people: { member(id: number): Member; credit(id: number): number },
  now: number,
): RoomDetail => ({
  appVersion: plan.roomVersion ?? '',
  title: plan.title,
  roundStartat: round?.startedAt ?? 0,
  servertime: now,
  pkRoundStatus: round?.status ?? '',
  pkRound: round?.number ?? 0,
  pkRoundId: round?.id ?? 0,
  stuPlayerVOS: plan.members.map((userId, position) => ({
    userId,
    group: teamOf(position, plan.kind.game.groupCount),
    groupName: '',
    name: people.member(userId).name,
    score: people.credit(userId),
    mobile: people.member(userId).mobile,
    online: flag(online.has(userId)),
  })),
  pkRoundPlayerVOList: (round?.players ?? []).map(player => ({
    uuserId: player.userId,
    online: flag(online.has(player.userId)),
    isReady: flag(player.ready),
    score: player.score,
    qright: player.right,
    qwrong: player.wrong,
    lastU: player.answers.at(-1)?.u ?? '',
    qtotal: player.answers.length,
    results: JSON.stringify(player.answers),
  })),
  questions: JSON.stringify(round?.blocks ?? []),
  gameSettings: JSON.stringify(plan.kind.game),
  musicSettings: JSON.stringify(music),
  otherSettings: '{}',
})
