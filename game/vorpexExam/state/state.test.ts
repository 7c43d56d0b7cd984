/*
 * These tests check the address reader, the speed tables and the calibrated clock of the round,
 * each through its exported functions. The speed test works on the module's one SpeedConfig and
 * doesn't put it back, so its steps depend on their order: defaults first, then a stored
 * configuration, then the contest's tables.
 */
import { expect, test, vi } from 'vitest'
import { readAddress } from './address.ts'
import { getDateTimeCurrent, TimeCalibration } from './serverTime.ts'
import { applySpeedConfig, getSpeedConfig, SpeedConfig, useContestSpeeds } from './speedConfig.ts'

test('an address gives its keys as they stand there', () => {
  expect(readAddress('?roomId=1001&role=student&demokey=p-133-99&empty=&flag')).toEqual({
    roomId: '1001',
    role: 'student',
    demokey: 'p-133-99',
    empty: '',
    flag: '',
  })
  expect(readAddress('')).toEqual({})
})

test('the active gear tells the speed; stored tables replace only what they hold, and in place', () => {
  const { listenSpeedArr, otherSpeedArr } = SpeedConfig
  // These three read the defaults, so they must come before the first call that replaces a table.
  expect(getSpeedConfig('light', 'value2')).toBe(1)
  expect(getSpeedConfig('memory', 'value2')).toBeUndefined()
  expect(getSpeedConfig('other')).toBe('medium')

  // The value is text on purpose: numberOf turns '1.5' into the number 1.5 that is expected below.
  const gear = { title: '慢', active: true, value: '1.5', value2: 'slow' }
  // otherSpeedArr isn't among the tables that applySpeedConfig takes over, so the empty list given
  // here leaves its 4 gears alone.
  applySpeedConfig(JSON.stringify({ listenSpeedArr: [gear, null], otherSpeedArr: [] }))
  // This JSON is cut off: the parse error is caught inside, and the memory speed stays 1.
  applySpeedConfig('{ "memorySpeedArr": [')
  // toBe compares identity, so this fails if a table is ever exchanged for a new array instead of
  // being refilled.
  expect(SpeedConfig.listenSpeedArr).toBe(listenSpeedArr)
  expect([getSpeedConfig('listen'), getSpeedConfig('listen', 'value2')]).toEqual([1.5, 'slow'])
  expect([otherSpeedArr.length, getSpeedConfig('memory')]).toEqual([4, 1])

  useContestSpeeds()
  expect([getSpeedConfig('listen'), getSpeedConfig('listen', 'value2'), getSpeedConfig('light')]).toEqual([
    0.6,
    'fast',
    0.8,
  ])
})

test("the round's clock follows the service's, whatever becomes of the device's", () => {
  vi.useFakeTimers()
  TimeCalibration.calibrateServerTime(1_004_000)
  vi.advanceTimersByTime(500)
  // The device's clock goes back ten minutes between two half seconds, yet the result must be
  // 1,004,000 + 500 + 500 = 1,005,000.
  vi.setSystemTime(Date.now() - 600_000)
  vi.advanceTimersByTime(500)
  expect(getDateTimeCurrent()).toBe(1_005_000)
  TimeCalibration.calibrateServerTime(1_011_000)
  expect(getDateTimeCurrent()).toBe(1_011_000)
  vi.useRealTimers()
})
