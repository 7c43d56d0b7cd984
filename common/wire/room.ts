import * as v from 'valibot'
import { numberOf, parseJson } from '../read.ts'
import {
  fields,
  listOf,
  maybeNumber,
  maybeOneOf,
  number,
  type Read,
  readList,
  record,
  text,
} from './lenient.ts'

/** "DESTORY" is how the service spells a round that the teacher ended; the empty text: there is none. */
const roundStatus = v.fallback(
  v.picklist(['', 'INIT', 'RUNNING', 'WILL_BE_CLOSED', 'FINISHED', 'DESTORY']),
  '',
)
export type RoundStatus = Read<typeof roundStatus>

/** From the round's start to its close. */
export const isUnderWay = (status: RoundStatus | undefined): boolean =>
  status === 'RUNNING' || status === 'WILL_BE_CLOSED'

/** A member of the room. */
const roomPlayer = record({
  userId: number,
  /** Team, counted from 1. */
  group: number,
  groupName: text,
  name: text,
  /** Points of all rounds. */
  score: number,
  mobile: text,
  /** 1: connected. */
  online: number,
})

/** How a player stands in a round. */
const standing = {
  score: number,
  qright: number,
  qwrong: number,
  /** The last answer. */
  lastU: text,
}

/** A player of the current round. Some services name the id `userId`. */
const roundPlayer = v.pipe(
  record({
    uuserId: maybeNumber,
    userId: maybeNumber,
    online: number,
    /** 1: ready. */
    isReady: number,
    ...standing,
    /** Questions answered. */
    qtotal: number,
    /** JSON text of the answers given. */
    results: text,
  }),
  v.transform(player => ({ ...player, uuserId: numberOf(player.uuserId ?? player.userId) })),
)
export type RoundPlayer = Read<typeof roundPlayer>

/** A room as the service tells it; the settings and questions in it are JSON texts. */
const roomDetail = record({
  /** The lowest version that the room admits. */
  appVersion: text,
  title: text,
  /** Milliseconds on the service's clock; 0: not told. */
  roundStartat: number,
  servertime: number,
  pkRoundStatus: roundStatus,
  pkRound: number,
  pkRoundId: number,
  stuPlayerVOS: listOf(roomPlayer),
  pkRoundPlayerVOList: listOf(roundPlayer),
  musicSettings: text,
  gameSettings: text,
  questions: text,
  otherSettings: text,
})
export type RoomDetail = Read<typeof roomDetail>

export const readRoomDetail = (payload: Record<string, unknown>): RoomDetail => v.parse(roomDetail, payload)

/** A row of the live ranking; the first is in front. `i` is the question that was answered last. */
export const rankPushEntry = fields({ userId: number, ...standing, i: number })
export type RankPushEntry = Read<typeof rankPushEntry>

/** A row of the final ranking, with the milliseconds that the player took. */
export const roundResultEntry = fields({ userId: number, ...standing, usetime: maybeNumber })
export type RoundResultEntry = Read<typeof roundResultEntry>

/** Right or wrong. */
export type Verdict = 'T' | 'F'

/** One answer as a page reports it and as the room keeps it. */
const answer = fields({
  a: v.fallback(v.picklist(['T', 'F']), 'F'),
  /** The question's place in the page's list. */
  i: number,
  /** What was answered. */
  u: text,
  /** When, on the service's clock. */
  t: number,
  /** The student has nothing more to answer. */
  isEnd: maybeOneOf(['T']),
  /** Lives left. */
  hp: maybeNumber,
})
export type Answer = Read<typeof answer>

/** From the JSON text of a player's answers; none when it can't be read. */
export const readResults = (text: string): Answer[] => readList(answer, parseJson(text))

/** What the room is told of an answer. */
export interface SaveAnswerPayload extends Answer {
  pkRoomId: number
  pkRound: number
  pkRoundId: number
}
