/*
 * Plays castle rounds in a real Room on a ManualClock, so that minutes of fighting pass at once,
 * with a seeded random behind them. startRound seats the members, enters those who are not
 * simulated and starts the round; the tests then send requests through `ask`, advance the clock
 * and compare what a line has heard or how the battle stands. The last test leaves the room out
 * and drives a Battle directly.
 */
import { expect, test } from 'vitest'
import { castle } from '#common/castle/catalogue'
import { ManualClock } from '../clock.ts'
import { rooms } from '../data/rooms.ts'
import { normalPace } from '../pace.ts'
import { seeded } from '../random.ts'
import type { Line, RoomEvent } from '../rooms/Lines.ts'
import { Room } from '../rooms/Room.ts'
import { type Payload, requests } from '../rooms/requests.ts'
import { Battle } from './Battle.ts'

const [, slime] = castle.enemy

/** A castle round that has just started; the ids from 3001 on are simulated. */
function startRound(members: number[]) {
  const clock = new ManualClock()
  const plan = { ...(rooms.find(({ id }) => id === 1011) ?? rooms[0]), members }
  const world = { clock, pace: normalPace, random: seeded(3), addCredit() {}, nextRoundId: () => 1 }
  const room = new Room(plan, { ...world, isSimulated: id => id > 3000 })
  clock.advance(0)
  const join = (userId: number) => {
    const heard: RoomEvent[] = []
    const line: Line = { userId, role: 'student', send: event => void heard.push(event) }
    room.enter(line)
    // The payload is spread last, so a test can put another userId over the line's own.
    const ask = (event: string, payload: Payload) =>
      requests[event](room, line, { userId, round: 1, pkRoundId: 1, ...payload })
    return {
      heard,
      ask,
      told: (name: string) => heard.filter(({ event }) => event === name).map(({ data }) => data),
    }
  }
  // Simulated members get no line here; with a single real member `second` is undefined.
  const [first, second] = members.filter(id => id < 3000).map(join)
  room.command('start')
  return { clock, room, join, first, second }
}

test('a point takes one student and a fitting role; the fight begins soon after the last choice', () => {
  const { clock, first, second } = startRound([2001, 2002])
  // Gives a function instead of choosing at once, since toThrow must make the call itself.
  const choose = (who: typeof first, roleId: number, pointId: number) => () =>
    who.ask('GAME_SELECT_ROLE', { roleId, pointId })
  choose(first, 1, 4)()
  for (const [roleId, pointId] of [
    [2, 4],
    [3, 1],
    [1, 5],
    [8, 5],
    [3, 21],
  ])
    expect(choose(second, roleId, pointId)).toThrow()
  // Moving to point 20 frees point 4, so the second student's role 2 on point 4, refused above,
  // now goes through.
  choose(first, 5, 20)()
  clock.advance(10_000)
  choose(second, 2, 4)()
  // One millisecond short of two seconds after the last choice nothing has begun, although the
  // first student chose ten seconds earlier.
  clock.advance(1999)
  expect(first.told('SERVER_GAME_START')).toEqual([])
  clock.advance(30_000)
  expect(first.told('SERVER_GAME_START')).toEqual([{}])
  expect(choose(second, 1, 1)).toThrow()
})

test('nobody acts for another or heals a monster, and who comes back hears first how things stand', () => {
  const { clock, first, join } = startRound([2001])
  expect(() => first.ask('GAME_SELECT_ROLE', { userId: 2002, roleId: 1, pointId: 2 })).toThrow()
  first.ask('GAME_SELECT_ROLE', { roleId: 1, pointId: 1 })
  clock.advance(5500)
  expect(() =>
    first.ask('GAME_STUDENT_ACTION', { originData: { userId: 2002, actionType: 'cry' } }),
  ).toThrow()
  expect(() => first.ask('GAME_ENTITY_HIT', { hits: [{ entityId: 1, damage: -5 }] })).toThrow()
  first.ask('GAME_ENTITY_HIT', {
    hits: [{ entityId: 1, damage: 1, statusEffects: [{ type: 'cold', duration: 900 }] }],
  })
  // Of the 900 ms of cold 100 pass here, which leaves the 800 expected below.
  clock.advance(100)
  expect(join(2001).heard[0]).toMatchObject({
    event: 'SERVER_GAME_INFO',
    data: {
      gameProcess: 'RUNNING',
      cityWallHp: 100,
      gameUsers: [{ userId: 2001, roleId: 1, pointId: 1 }],
      settleMonsterInfoList: [{ id: 1, effects: [{ type: 'cold', remainingTime: 800 }] }],
    },
  })
})

test('a wall that nobody defends falls, and ends the round with the results before the close', () => {
  const { clock, room, first } = startRound([2001])
  // The loop has no limit of its own: a round that never finished would hang the test here.
  while (room.round?.status !== 'FINISHED') clock.advance(1000)
  expect(clock.now() - (room.round?.startedAt ?? 0)).toBeLessThan(295_000)
  expect(first.heard.slice(-3).map(({ event }) => event)).toEqual([
    'SERVER_ROUND_WILL_BE_CLOSED',
    'SERVER_GAME_OVER',
    'SERVER_ROUND_CLOSED',
  ])
})

test('classmates take roles and hold the wall, with monsters to aim at all the way', () => {
  const { clock, room, first } = startRound([2001, 3001, 3002, 3003, 3004])
  clock.advance(15_000)
  expect(first.told('SERVER_GAME_SELECT_ROLE')).toHaveLength(4)
  clock.advance(25_000)
  for (let second = 40; second < 240; second += 10) {
    expect(room.castle?.battle.monsters.length).toBeGreaterThan(3)
    clock.advance(10_000)
  }
  // The one false is 2001, who neither takes a role nor hits anything in this test.
  expect(room.castle?.battle.results.map(({ totalAtk }) => totalAtk > 100)).toEqual([
    false,
    true,
    true,
    true,
    true,
  ])
})

test('a hit counts as far as the monster had hit points, lays nothing on the dead, and is told once', () => {
  const told: unknown[] = []
  const battle = new Battle([1], 1000, (...event) => told.push(event))
  battle.spawn(slime)
  const hit = {
    entityId: 1,
    damage: 7,
    statusEffects: [{ type: 'pushback', duration: 250, displacement: 15 }],
  }
  battle.advance(1000)
  battle.hit(1, [hit])
  battle.advance(1000)
  // 20 walked in the first second, 15 lost to the push, then 15 more: the push takes 250 ms of the
  // next second, and 750 ms at 20 a second remain.
  expect(battle.moves).toEqual([{ id: 1, distanceWithNoLock: 20 - 15 + 15, currentSpeed: 20 }])
  // The first 7 left 3 of the slime's 10 hit points. Of these hits one counts 3 and the others
  // nothing, so totalAtk is 7 + 3 and controlDuration stays at the first push's 250.
  battle.hit(1, [hit, hit])
  battle.hit(1, [hit])
  expect(told.slice(2)).toEqual([
    ['SERVER_GAME_ENTITY_HIT', { userId: 1, hits: [hit] }],
    ['SERVER_GAME_ENTITY_DEATH', { id: [1] }],
  ])
  expect(battle.results).toEqual([{ userId: 1, totalAtk: 10, controlDuration: 250 }])
})
