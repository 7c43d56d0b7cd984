/*
 * Turns socket messages into calls on a room or its castle game. Each handler in the table is
 * wrapped for one role, so the sender's role is checked before anything in the payload is read.
 * Where a message names a round, that is compared with the current one next, and then the fields
 * are checked. A failed check throws `Refused` before the room or castle is called, so a refused
 * message changes nothing.
 */
import { isRecord } from '#common/read'
import { attack, roleChoice, studentAction } from '#common/wire/castle'
import { read, type Schema } from '#common/wire/lenient'
import type { Answer } from '#common/wire/room'
import type { CastleGame } from '../castle/CastleGame.ts'
import { Refused } from '../refused.ts'
import type { Line } from './Lines.ts'
import type { Room } from './Room.ts'
import { everySound } from './types.ts'

/** The fields of a socket request, as unsure as whatever comes from outside. */
export type Payload = Readonly<Record<string, unknown>>

type Request = (room: Room, line: Line, payload: Payload) => void

/**
 * Takes and returns the same signature, so the table holds wrapped handlers like plain ones.
 */
const forStudent =
  (request: Request): Request =>
  (room, line, payload) => {
    if (line.role !== 'student') throw new Refused('老师不参加答题')
    request(room, line, payload)
  }

const forTeacher =
  (request: Request): Request =>
  (room, line, payload) => {
    if (line.role !== 'teacher') throw new Refused('只有老师可以这样操作')
    request(room, line, payload)
  }

/**
 * Keeps a late message from acting on the round that followed. The text '3' matches 3; a missing
 * field becomes NaN and matches nothing, and without a current round everything is refused.
 */
function mustBe(given: unknown, current: number | undefined): void {
  if (Number(given) !== current) throw new Refused('这一轮已经结束')
}

function castleOf({ castle }: Room): CastleGame {
  if (!castle) throw new Refused('这一轮已经结束')
  return castle
}

/** Nobody speaks for another. */
function own<Deed extends { userId: number }>(deed: Deed, { userId }: Line): Deed {
  // The sender is known from the line; the id inside the payload only has to agree with it.
  if (deed.userId !== userId) throw new Refused('没有权限')
  return deed
}

function formed<Value>(schema: Schema<Value>, given: unknown): Value {
  const value = read(schema, given)
  // Any falsy result counts as a failure, so a schema whose valid value may be 0 or '' does not
  // fit here.
  if (!value) throw new Refused('请求格式错误')
  return value
}

/** What a page may ask of the room that it is connected to. */
export const requests: Record<string, Request> = {
  PLAYER_READY: forStudent((room, { userId }, { round }) => {
    mustBe(round, room.round?.number)
    room.setReady(userId, true)
  }),
  PLAYER_CANCEL_READY: forStudent((room, { userId }, { round }) => {
    mustBe(round, room.round?.number)
    room.setReady(userId, false)
  }),
  SAVE_ANSWER: forStudent((room, { userId }, payload) => {
    mustBe(payload.pkRoundId, room.round?.id)
    room.answer(userId, answerFrom(payload))
  }),

  GAME_SELECT_ROLE: forStudent((room, line, payload) => {
    // The role choice is read from the payload itself, the action below from its `originData`.
    mustBe(payload.round, room.round?.number)
    castleOf(room).choose(own(formed(roleChoice, payload), line))
  }),
  GAME_STUDENT_ACTION: forStudent((room, line, { originData }) =>
    castleOf(room).act(own(formed(studentAction, originData), line)),
  ),
  GAME_ENTITY_HIT: forStudent((room, { userId }, payload) => {
    mustBe(payload.pkRoundId, room.round?.id)
    const { hits } = formed(attack, payload)
    // One flat list of numbers: damage 5 with an effect of duration 1000 and displacement −2 gives
    // [5, 1000, −2].
    const amounts = hits.flatMap(({ damage, statusEffects }) => [
      damage,
      ...statusEffects.flatMap(({ duration, displacement = 0 }) => [duration, displacement]),
    ])
    // A single negative amount refuses the whole message, so no part of an attack is applied.
    if (amounts.some(amount => amount < 0)) throw new Refused('请求格式错误')
    castleOf(room).hit(userId, hits)
  }),

  CREATE_ROUND: forTeacher(room => room.command('create')),
  FORCE_START_PK: forTeacher((room, _, { pkRoundId }) => {
    mustBe(pkRoundId, room.round?.id)
    room.command('start')
  }),
  DESTORY_ROUND: forTeacher((room, _, { round }) => {
    mustBe(round, room.round?.number)
    room.command('destroy')
  }),
  MUSIC_SETTING: forTeacher((room, _, { musicSettings }) => room.setMusic(musicFrom(musicSettings))),
}

/**
 * Places run from 0 to 999. As `takeAnswer` books a place once, this also limits how many answers
 * a player can pile up in a round.
 */
const mostQuestions = 1000
const longestAnswer = 10_000

function answerFrom({ a, i, u, t, isEnd, hp }: Payload): Answer {
  const isPlace = typeof i === 'number' && Number.isInteger(i) && i >= 0 && i < mostQuestions
  const isText = typeof u === 'string' && u.length <= longestAnswer
  if ((a !== 'T' && a !== 'F') || !isPlace || !isText) throw new Refused('答案格式错误')
  // Copies known fields only, so extras from the page never reach the stored answer. `isEnd` and
  // `hp` stay absent unless valid; an unusable time becomes 0.
  return {
    a,
    i,
    u,
    t: typeof t === 'number' ? t : 0,
    ...(isEnd === 'T' && { isEnd }),
    ...(typeof hp === 'number' && { hp }),
  }
}

/** The known switches, each as given or else on as at the start. */
function musicFrom(given: unknown): typeof everySound {
  const sides = isRecord(given) ? given : {}
  const side = <T extends Record<string, boolean>>(preset: T, switches: unknown): T => {
    const wanted = isRecord(switches) ? switches : {}
    // Walks the preset's names, so unknown switches are dropped. A given false is kept; only null
    // or a missing value falls back to the preset.
    const entries = Object.entries(preset).map(([name, value]) => [name, wanted[name] ?? value])
    if (entries.some(([, value]) => typeof value !== 'boolean')) throw new Refused('声音设置格式错误')
    return Object.fromEntries(entries)
  }
  return {
    teacher: side(everySound.teacher, sides.teacher),
    student: side(everySound.student, sides.student),
  }
}
