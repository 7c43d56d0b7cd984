/*
 * Runs whole rooms on a hand-driven clock and checks what their pages hear and what the round's
 * record holds. Each test enters a room of `rooms` by its id, connects pages with `join` and moves
 * time forward with `clock.advance`, which sets off the steps and the classmates' errands that
 * have come due. Events land in one shared list, so two connected pages add the same event twice.
 * The random source is seeded with the room's id, which makes runs repeatable.
 */
import { expect, it } from 'vitest'
import type { Answer } from '#common/wire/room'
import { ManualClock } from '../clock.ts'
import { isSimulated } from '../data/people.ts'
import { rooms } from '../data/rooms.ts'
import { normalPace } from '../pace.ts'
import { seeded } from '../random.ts'
import type { Line, RoomEvent } from './Lines.ts'
import { Room } from './Room.ts'

const second = 1000

function enter(roomId: number) {
  const clock = new ManualClock()
  const credit = new Map<number, number>()
  const plan = rooms.find(({ id }) => id === roomId)
  if (!plan) throw new Error(`no room ${roomId}`)
  let roundId = 0
  const room = new Room(plan, {
    clock,
    isSimulated,
    pace: normalPace,
    random: seeded(roomId),
    addCredit: (id, points) => credit.set(id, (credit.get(id) ?? 0) + points),
    nextRoundId: () => ++roundId,
  })
  // A step already due still waits for the clock, so the first round, where the room makes one by
  // itself, appears only here.
  clock.advance(0)

  /** Every event with the status that the room had when the page heard of it. */
  const heard: (RoomEvent & { status?: string })[] = []
  const join = (userId: number, role: Line['role'] = 'student'): Line => {
    // The status is taken at the moment of sending, which shows whether the record had changed
    // before the event went out.
    const line: Line = { userId, role, send: event => heard.push({ ...event, status: room.round?.status }) }
    room.enter(line)
    return line
  }
  const named = (event: string) => heard.filter(other => other.event === event)
  const statusAt = (event: string) => named(event).at(-1)?.status
  return { clock, credit, room, join, named, statusAt }
}

const answer = (i: number, more: Partial<Answer> = {}): Answer => ({ a: 'T', i, u: '1', t: 0, ...more })

it('plays a timed round from the first person to the next round', () => {
  const { clock, credit, room, join, named, statusAt } = enter(1001)
  expect(room.round).toMatchObject({ status: 'INIT', number: 1 })
  expect(room.round?.players).toHaveLength(24)
  clock.advance(600 * second)
  expect(room.online.size).toBe(0)

  join(2001)
  clock.advance(normalPace.gather)
  // The 22 classmates and 2001; the round's remaining member is not connected and does not hold up
  // the start later on.
  expect(room.online.size).toBe(23)
  expect(room.round?.players.filter(({ ready }) => ready)).toHaveLength(22)
  clock.advance(60 * second)
  expect(room.round?.status).toBe('INIT')

  room.setReady(2001, true)
  clock.advance(normalPace.ready)
  expect(statusAt('SERVER_START_ROUND')).toBe('RUNNING')
  expect(named('SERVER_START_ROUND')[0].times).toBe(room.round?.startedAt)

  clock.advance(60 * second)
  // All 60 come at one instant of the clock, so they try the spacing of the ranking pushes as well
  // as the refill.
  for (let i = 0; i < 60; i++) room.answer(2001, answer(i))
  clock.advance(second)
  const pushes = named('SERVER_PUSH_ROOM_RANK')
  expect(pushes.length).toBeGreaterThan(20)
  expect(pushes.every(({ times }, index) => !index || times - pushes[index - 1].times >= 250)).toBe(true)
  expect(pushes.at(-1)?.data).toHaveLength(24)
  expect(pushes.at(-1)?.data).toHaveProperty('[0]', expect.objectContaining({ userId: 2001, qright: 60 }))
  // 60 answered and at least 5 left, the number below which the room adds a block.
  expect(room.round?.players[0].list.length).toBeGreaterThanOrEqual(65)
  expect(named('SERVER_CREATE_QUESTIONS_SUCCESS').length).toBeGreaterThan(0)

  // 60 + 1 + 114 makes 175 seconds since the start, when the warning has been given; 5 more make
  // the full 180.
  clock.advance(114 * second)
  expect(statusAt('SERVER_ROUND_WILL_BE_CLOSED')).toBe('WILL_BE_CLOSED')
  clock.advance(5 * second)
  expect(statusAt('SERVER_ROUND_CLOSED')).toBe('FINISHED')
  const [{ times, data }] = named('SERVER_ROUND_CLOSED')
  expect(times).toBe((room.round?.startedAt ?? 0) + 180 * second)
  expect(data).toHaveLength(24)
  expect(credit.get(2001)).toBe(room.round?.players[0].score)

  // Time alone brings no new round: the room waits until a student has left the end screen.
  clock.advance(600 * second)
  expect(room.round?.number).toBe(1)
  room.looked(2001)
  clock.advance(normalPace.pause)
  expect(statusAt('SERVER_ROUND_HAS_CREATED')).toBe('INIT')
  expect(room.round).toMatchObject({ id: 2, number: 2 })
  clock.advance(normalPace.gather)
  expect(room.round?.players.filter(({ ready }) => ready)).toHaveLength(22)
})

it('ends an untimed round when every connected student is done, whatever the classmates do', () => {
  const { clock, room, join } = enter(1002)
  join(2001)
  // Hides the constant of the same name, so the advance below is given in plain milliseconds.
  const second = join(2002)
  clock.advance(normalPace.gather)
  for (const id of [2001, 2002]) room.setReady(id, true)
  clock.advance(normalPace.ready)
  room.answer(2001, answer(0, { a: 'F', hp: 0 }))
  clock.advance(10_000)
  // 2002 is still connected and not done; once that page leaves, 2001 is the only student who
  // counts.
  expect(room.round?.status).toBe('RUNNING')
  room.leave(second)
  clock.advance(normalPace.warning)
  expect(room.round?.status).toBe('FINISHED')
})

it('lets classmates play every template to its end', () => {
  const { clock, room, join } = enter(1020)
  join(2001)
  clock.advance(normalPace.gather)
  room.setReady(2001, true)
  clock.advance(600 * second)
  const [, , third, fourth] = room.round?.players ?? []
  for (const player of [third, fourth]) {
    expect(player.finished).toBe(true)
    // Three questions of the table and the pair are answered on one screen each.
    expect(player.answers).toHaveLength(37 - 2 - 1)
  }
})

it('keeps marks through a short break, and forgets a hall that everybody has left', () => {
  const { clock, room, join, named } = enter(1001)
  const line = join(2001)
  clock.advance(2 * second)
  room.setReady(2001, true)
  room.leave(line)
  clock.advance(2 * second)
  join(2001)
  expect(room.round?.players[0].ready).toBe(true)
  // A page is removed before its leaving is told, so with no other page connected nobody hears of
  // it.
  expect(named('SERVER_PLAYER_LEAVE_ROOM')).toHaveLength(0)

  const again = enter(1001)
  again.room.leave(again.join(2001))
  again.clock.advance(normalPace.absence)
  expect(again.room.online.size).toBe(0)
  expect(again.room.round?.players.some(({ ready }) => ready)).toBe(false)
})

it('a page that takes the place of another one of the same student does not make him leave', () => {
  const { room, join, named } = enter(1001)
  const older = join(2001)
  join(2001)
  room.leave(older)
  expect(room.online.has(2001)).toBe(true)
  expect(named('SERVER_PLAYER_LEAVE_ROOM')).toHaveLength(0)
})

it('leaves the round to a teacher who is there', () => {
  const { clock, room, join, statusAt } = enter(1021)
  clock.advance(600 * second)
  expect(room.round).toBeUndefined()
  join(2003, 'teacher')
  join(2001)
  room.command('create')
  clock.advance(normalPace.gather)
  room.setReady(2001, true)
  // Everybody connected is ready, but in this room the start waits for the teacher's command.
  clock.advance(60 * second)
  expect(room.round?.status).toBe('INIT')
  room.command('start')
  expect(() => room.command('create')).toThrow()
  room.command('destroy')
  expect(statusAt('SERVER_ROUND_CLOSED')).toBe('DESTORY')
  clock.advance(600 * second)
  expect(room.round?.number).toBe(1)
})

it('closes a round in levels when the last level is over, and classmates keep to the levels', () => {
  const { clock, room, join, named } = enter(1003)
  join(2001)
  room.command('start')
  clock.advance(200 * second)
  const start = room.round?.startedAt ?? 0
  expect(named('SERVER_ROUND_CLOSED')[0].times - start).toBe(134_500)
  const answers = room.round?.players.flatMap(player => player.answers) ?? []
  // Places 0 to 59 belong to the first level, the rest come later; `i < 60` is worked out before
  // it is compared with `isFirst`.
  const [first, later] = [true, false].map(isFirst =>
    answers.filter(({ i }) => i < 60 === isFirst).map(({ t }) => t - start),
  )
  expect(Math.max(...first)).toBeLessThanOrEqual(63_000)
  expect(Math.min(...later)).toBeGreaterThan(74_500)
  // Without answers `Math.min` gives Infinity and the check above would pass; between 63000 and
  // 74500 nobody may answer.
  expect(later.length).toBeGreaterThan(100)
})
