/** Every way in which `$_RANK` changes. Times are in milliseconds on the service's clock. */
import type { QuestionBlock } from '#common/wire/questions'
import type { RoundStatus } from '#common/wire/room'
import type { MusicSettings } from '#common/wire/settings'
import { fillRanking } from './ranking.ts'
import { $_RANK, $_USER, type RoundRecord, StudentGameResultInfo } from './round.ts'

function change(members: Partial<RoundRecord>): void {
  Object.assign($_RANK, members)
}

// The room

/** What a room's detail or a practice's preset says about the round to come. */
export const setUpRound = (rules: Partial<RoundRecord>): void => change(rules)

/** Whether the room is loaded for the first time, and the teacher's round doesn't exist yet. */
export function takeFirstLoad(): boolean {
  const isFirst = !$_RANK.roundInited
  change({ roundInited: true })
  return isFirst
}

export const setRoundStatus = (pkRoundStatus: RoundStatus): void => change({ pkRoundStatus })

export const setMusic = (musicSettings: MusicSettings): void => change({ musicSettings })

export const setServerClock = (lastServerTime: number, lastLocalTime: number): void =>
  change({ timeOffset: lastServerTime - lastLocalTime, lastServerTime, lastLocalTime })

// The round

export const startRoundAt = (starttime: number): void => change({ starttime })

export const startRoleSelectAt = (roleSelectStartTime: number): void => change({ roleSelectStartTime })

export const appendBlocks = (blocks: readonly QuestionBlock[]): void =>
  change({ questions: [...$_RANK.questions, ...blocks] })

/** The own player's latest answer, or else the round's end. */
export const finishOwnAt = (userEndtime: number): void => change({ userEndtime })

export const recountRankingAt = (lastModifyTime: number): void => change({ lastModifyTime })

export const endRoundAt = (endtime: number): void => change({ endtime })

// After the round

/** Adds to the own player's points, in place of those that the round has given before; the next waiting room shows them. */
export function winPoints(vScore: number, before = 0): void {
  change({ vScore })
  $_USER.score += vScore - before
}

/** The points won in the last round, once. */
export function takeWonPoints(): number {
  const { vScore } = $_RANK
  change({ vScore: 0 })
  return vScore
}

export function leaveRound(): void {
  change({ starttime: 0, endtime: 0, userEndtime: 0, lastModifyTime: 0, roleSelectStartTime: 0 })
  StudentGameResultInfo.length = 0
  fillRanking([])
}
