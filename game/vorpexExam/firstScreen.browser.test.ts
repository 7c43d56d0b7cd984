/*
 * Checks which screen each mode opens, and which speeds hold at once and after the cloud has
 * answered. Empty boxes stand in for the screens; the message brings speed 5 and the mocked cloud
 * speed 6, so the number tells the source.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Box } from '#stage'
import { openFirstScreen } from './firstScreen.ts'
import { SApi } from './SApi/SApi.ts'
import { screens } from './screens.ts'
import { $_RANK, type PageMode } from './state/round.ts'
import { getSpeedConfig } from './state/speedConfig.ts'

const speeds = (value: number) => JSON.stringify({ mentalSpeedArr: [{ title: '中', active: true, value }] })
const message = { chapterName: ' ', html5Audio: 1, userId: '2001', speedConfig: speeds(5) }
const param = { chapterName: ' ', html5Audio: 1, userId: 2001 }

const cloud = vi.spyOn(SApi, 'get_shared_val')
beforeEach(() => {
  cloud.mockReset().mockResolvedValue({ val: speeds(6) })
  screens.readyRoom = vi.fn(() => new Box())
  screens.exam = vi.fn(() => new Box())
})

// The order matters, as the speeds outlive a test: "teach" applies none and expects the initial 4,
// which it wouldn't find after a row that loads 6.
test.each<[PageMode, string, 'exam' | 'readyRoom', speedAtOnce: number, cloudKeys: string[]]>([
  ['teach', '', 'exam', 4, []],
  ['pro', '297', 'readyRoom', 4, []],
  ['test', '', 'readyRoom', 5, ['user-speed-config']],
  ['pro', '12', 'readyRoom', 5, ['user-speed-config-12']],
])('mode "%s", contest "%s": opens the %s', async (mode, matchId, screen, speedAtOnce, keys) => {
  Object.assign($_RANK, { mode, matchId })
  openFirstScreen(message)
  const given = screen === 'exam' ? { ...param, speedConfig: message.speedConfig } : param
  expect(screens[screen]).toHaveBeenCalledExactlyOnceWith(given)
  expect(getSpeedConfig('mental')).toBe(speedAtOnce)
  expect(cloud.mock.calls.map(([{ key }]) => key)).toEqual(keys)
  // The cloud's answer is applied after `openFirstScreen` has returned, hence the polling.
  if (keys.length > 0) await expect.poll(() => getSpeedConfig('mental')).toBe(6)
})
