/*
 * Checks how the room's reply becomes a list of members, and how that list is compared, sorted and
 * named.
 */
import { expect, test } from 'vitest'
import { readRoomDetail } from '#common/wire/room'
import { $_USER } from '../state/round.ts'
import { nameOf, playersOf, readMembers, signatureOf } from './members.ts'

const person = (userId: number, online = 0) => ({ userId, name: `P${userId}`, group: 1, score: 10, online })
const player = (uuserId: number, online: number, isReady: number) => ({ uuserId, online, isReady })

// Player 1 is online by the room's list and player 2 by the round's; either is enough. Player 3 is
// missing from the round, so a live one leaves her out. Once the round is over, everybody is
// listed and nobody counts as having pressed the button.
test.each([
  [
    'INIT',
    [
      [1, true, true],
      [2, true, false],
    ],
  ],
  [
    'FINISHED',
    [
      [1, true, false],
      [2, true, false],
      [3, false, false],
    ],
  ],
  [
    'DESTORY',
    [
      [1, true, false],
      [2, true, false],
      [3, false, false],
    ],
  ],
])('who is there in a round with status "%s"', (pkRoundStatus, expected) => {
  const detail = readRoomDetail({
    pkRoundStatus,
    stuPlayerVOS: [person(1, 1), person(2), person(3)],
    pkRoundPlayerVOList: [player(2, 1, 0), player(1, 0, 1)],
  })
  const members = readMembers(detail)
  expect(members.map(({ id, ready, linkAndReady }) => [id, ready, linkAndReady])).toEqual(expected)
})

const member = (id: number, more: object = {}) => ({
  id,
  group: 1,
  groupName: '',
  name: '',
  score: 0,
  mobile: '',
  avatar: '',
  ready: false,
  linkAndReady: false,
  ...more,
})

// A set drops duplicates, so its size shows that no two signatures are equal.
test('the signature tells of every visible change', () => {
  const changes = [{}, { ready: true }, { linkAndReady: true }, { score: 5 }]
  const signatures = changes.map(change => signatureOf([member(1, change), member(2)]))
  expect(new Set(signatures).size).toBe(changes.length)
  expect(signatures[0]).toBe('1_0_0_0|2_0_0_0')
})

// The own player has 0 points and still leads; 1 and 3 tie at 5 and stay in that order.
test('a team begins with the own player, then come the best; equals keep their order', () => {
  $_USER.id = 4
  const members = [
    member(1, { score: 5 }),
    member(2, { score: 9 }),
    member(3, { score: 5 }),
    member(4),
    member(5, { group: 2 }),
  ]
  expect(playersOf(members, 1).map(({ id }) => id)).toEqual([4, 2, 1, 3])
})

// Blank names are passed over, but a chosen one keeps its spaces. Without any, the team's number
// decides.
test.each([
  [['', '  ', ' 飞虎 '], 3, ' 飞虎 '],
  [['', ' '], 3, '绿队'],
  [[], 10, '深蓝队'],
  [[], 11, '蓝队'],
])('the names %j call team %i "%s"', (names, group, expected) => {
  expect(
    nameOf(
      names.map((groupName, id) => member(id, { groupName })),
      group,
    ),
  ).toBe(expected)
})
