/*
 * Checks, against the app's own catalogue, how rooms are ordered, tied to contests and marked as
 * early.
 */
import { expect, test } from 'vitest'
import type { RoomEntry } from '#common/wire/roomEntry'
import { vorpexBsInfo } from '../../core/catalogue.ts'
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
  // The offset fixes midnight at UTC+8, whatever the machine's zone.
  const { rooms, contests } = listRooms(roomIds.map(room), vorpexBsInfo, Date.parse(`${day}T00:00+08:00`))
  return {
    rooms,
    ids: rooms.map(({ roomId }) => roomId),
    contests: contests.filter(({ show }) => show).map(({ matchId }) => matchId),
  }
}

test('contest rooms come first, all others in the order of the service', () => {
  // Rooms with the longer short title lead. 1002 and 1001 have none, and the stable sort keeps
  // them as given.
  expect(list([1002, 610, 1001, 654])).toMatchObject({ ids: [654, 610, 1002, 1001], contests: [297, 301] })
})

test.each([
  ['2026-08-14', true],
  ['2026-08-15', false],
])('on %s the room of a contest that starts on August 15 is early: %s', (day, hide) => {
  // `hide` ends at the very moment of the start, as `now < time` is then false.
  expect(list([654], day).rooms).toMatchObject([{ keyWord: 'Sundra超级算力杯', matchId: 301, hide }])
})

test('the entry room opens its contest without being listed', () => {
  expect(list([711])).toMatchObject({ ids: [], contests: [300] })
})
