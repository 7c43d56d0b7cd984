/*
 * Checks how a room's raw details become the state of its round: the kind of game, the number of
 * teams, the time in seconds and the lives.
 */
import { expect, test } from 'vitest'
import { readRoomDetail } from '#common/wire/room'
import { roundOf } from './round.ts'

test.each([
  [{}, { contestType: 'individual', gameType: '' }, { groupCount: 0, time: 0, heart: 0 }],
  [{ groupCount: 2 }, { contestType: 'group', gameType: 'again' }, { groupCount: 2 }],
  [{ groupCount: 4 }, { contestType: 'team', gameType: 'boat' }, { groupCount: 4 }],
  [{ groupCount: 0, contestType: 'team', gameType: 'castle' }, { gameType: 'castle' }, {}],
  [{ contestType: 'individual', gameType: 'castle' }, { gameType: '' }, {}],
  [{ timeLimitMode: true, timeLimit: 3, lifeCount: 5 }, {}, { time: 180, heart: 5 }],
  [{ timeLimitMode: false, timeLimit: 3 }, {}, { time: 0 }],
])('settings %j', (settings, gameSettings, round) => {
  // The settings go in as JSON text, and toMatchObject compares just the fields that a row names.
  const detail = readRoomDetail({ gameSettings: JSON.stringify(settings) })
  expect(roundOf(detail)).toMatchObject({ ...round, gameSettings })
})

test('a room that does not tell when its round began changes nothing about that', () => {
  // The key must be absent, not undefined, or merging the result would overwrite a known start.
  expect(roundOf(readRoomDetail({}))).not.toHaveProperty('starttime')
  expect(roundOf(readRoomDetail({ roundStartat: 7 }))).toHaveProperty('starttime', 7)
})
