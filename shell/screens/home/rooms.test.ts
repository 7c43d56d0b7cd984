import { expect, test, vi } from 'vitest'
import type { RoomEntry } from '#common/wire/roomEntry'
import { vorpexBsInfo } from '../../core/catalogue.ts'
import { learnServiceTime, serviceTime } from '../../core/serviceTime.ts'
import { listRooms } from './rooms.ts'

const room = (roomId: number): RoomEntry => ({
  roomId,
  title: String(roomId),
  vxTeacherId: '',
  joinCount: 0,
  studentCount: 0,
  grouopCount: 0,
  v: '',
})

const list = (roomIds: number[], day = '2026-07-01') => {
  const { rooms, contests } = listRooms(roomIds.map(room), vorpexBsInfo, Date.parse(`${day}T00:00+08:00`))
  return {
    rooms,
    ids: rooms.map(({ roomId }) => roomId),
    contests: contests.filter(({ show }) => show).map(({ matchId }) => matchId),
  }
}

test('contest rooms come first, all others in the order of the service', () => {
  expect(list([1002, 610, 1001, 654])).toMatchObject({ ids: [654, 610, 1002, 1001], contests: [297, 301] })
})

test.each([
  ['2026-08-14', true],
  ['2026-08-15', false],
])('on %s the room of a contest that starts on August 15 is early: %s', (day, hide) => {
  expect(list([654], day).rooms).toMatchObject([{ keyWord: 'Sundra超级算力杯', matchId: 301, hide }])
})

test('a contest’s room opens by the service’s time on a tablet that is a day late', async () => {
  const contest = { ...vorpexBsInfo[0], time: Date.now() + 24 * 3600_000 }
  const isEarly = () => listRooms([room(contest.rooms[0].id)], [contest], serviceTime()).rooms[0].hide
  expect(isEarly()).toBe(true)
  const date = new Date(contest.time + 60_000).toUTCString()
  vi.stubGlobal('window', { location: { href: '' } })
  vi.stubGlobal('fetch', async () => new Response('', { headers: { date } }))
  await learnServiceTime()
  expect(isEarly()).toBe(false)
})

test('the entry room opens its contest without being listed', () => {
  expect(list([711])).toMatchObject({ ids: [], contests: [300] })
})
