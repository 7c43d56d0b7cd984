/*
 * Feeds raw room events straight into the `serverEvents` table, without a socket. Two fake screens
 * write into one shared list, so the order in which the waiting room and the exam hear of an event
 * can be checked along with the data. `$_gameInfo` is emptied before each test, but `$_RANK` is
 * not: a test that depends on one of its values sets it or sends the event that does.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { GApi } from '../GApi/GApi.ts'
import { $_RANK } from '../state/round.ts'
import { page } from '../Util/page.ts'
import { $_gameInfo, replaceGameInfo } from './castle.ts'
import { serverEvents } from './serverEvents.ts'

const post = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
let heard: unknown[][]
const listener = (name: string) => ({
  // `heard` is looked up at the time of the call, so the listeners write into the list that
  // `beforeEach` has just made.
  webSocketHandle: (...event: unknown[]) => void heard.push([name, ...event]),
})

beforeEach(() => {
  heard = []
  page.readyRoom = listener('room')
  page.exam = { ...listener('exam'), onBtnPrevNodeClick() {}, onBtnNextNodeClick() {} }
  replaceGameInfo({})
})

const take = (event: string, data?: unknown, times?: number) =>
  serverEvents[event](data, { event, data, times })

test('a new round is told to the waiting room first, its end to the exam', () => {
  take('SERVER_ROUND_HAS_CREATED')
  // The rows are read leniently: the text '2001' becomes a number, the null row is dropped, and
  // the missing `qwrong` and `lastU` become 0 and ''.
  take('SERVER_ROUND_CLOSED', [{ userId: '2001', qright: 3, score: 12, usetime: 900 }, null], 5000)
  const results = [{ userId: 2001, qright: 3, qwrong: 0, lastU: '', score: 12, usetime: 900 }]
  expect(heard).toEqual([
    ['room', 'handleRoundCreated'],
    ['exam', 'handleRoundCreated'],
    ['exam', 'handleRankFinish', results],
    ['room', 'handleRankFinish', results],
  ])
  expect($_RANK.endtime).toBe(5000)
})

test('a start keeps the start time when it brings none, and tells the shell', () => {
  Object.assign($_RANK, { starttime: 70 })
  take('SERVER_START_ROUND')
  expect([$_RANK.starttime, $_RANK.pkRoundStatus]).toEqual([70, 'RUNNING'])
  expect(post).toHaveBeenCalledWith('pkRoundStatusChange', 'RUNNING')
  expect(heard).toEqual([['room', 'handleGameStart']])
})

test('sound settings come as a text; anything else changes nothing', () => {
  take('SERVER_MUSIC_SETTING', '{"student":{"mute":true}}')
  // An object instead of a text, and then a text cut short: neither may replace the settings above
  // or reach the exam.
  take('SERVER_MUSIC_SETTING', { student: {} })
  take('SERVER_MUSIC_SETTING', '{"student":')
  expect($_RANK.musicSettings).toEqual({ student: { mute: true } })
  expect(heard).toHaveLength(1)
})

test('a returning student finds the castle as it is, without the monsters that are gone', () => {
  const monster = { id: 1, tid: 2, hp: 30, arriveWall: false }
  take('SERVER_GAME_INFO', {
    gameProcess: 'ROLE_SELECT',
    gameStartTime: '2024-05-06 07:08:09',
    gameUsers: [{ userId: 2001, roleId: 1, pointId: 3 }],
    settleMonsterInfoList: [monster, { ...monster, id: 2, hp: 0 }, { ...monster, id: 3, arriveWall: true }],
  })
  // The same `userId` again must replace the earlier choice, not add a second one.
  take('SERVER_GAME_SELECT_ROLE', { userId: 2001, roleId: 2, pointId: 4 })
  expect($_gameInfo.settleMonsterInfoList?.map(({ id }) => id)).toEqual([1])
  expect($_gameInfo.gameUsers).toEqual([{ userId: 2001, roleId: 2, pointId: 4 }])
  // A moment this long ago lies more than 26 hours back, so `localTime` adds no zone difference
  // and keeps the time as read.
  expect($_RANK.roleSelectStartTime).toBe(new Date(2024, 4, 6, 7, 8, 9).getTime())
  take('SERVER_GAME_INFO', null)
  expect($_gameInfo).toEqual({})
})

test.each([-8, 0, 5.5])('roles are chosen from the same moment on where clocks are %s hours apart', hours => {
  // In whole seconds, as the text carries no milliseconds. With 5.5 hours the text lies ahead of
  // the clock: about -5.5 h plus 80 s rounds down to -22 quarter hours, which leads back to
  // `start`.
  const start = 1000 * Math.floor(Date.now() / 1000) - 20_000
  const there = new Date(start + hours * 3_600_000)
  const text = `${there.getFullYear()}-${there.getMonth() + 1}-${there.getDate()} ${there.toTimeString()}`
  take('SERVER_GAME_INFO', { gameProcess: 'ROLE_SELECT', gameStartTime: text.slice(0, text.indexOf(' GMT')) })
  expect($_RANK.roleSelectStartTime).toBe(start)
})
