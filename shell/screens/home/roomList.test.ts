/*
 * Checks when the polled room list asks the service for its time. `openHome` loads the modules
 * afresh under fake timers and runs `useRoomList` in a scope of its own; the tests then move the
 * time on through the polls.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { vorpexBsInfo } from '../../core/catalogue.ts'

const { time, rooms } = vorpexBsInfo[0]
const day = 24 * 3600_000
/**
 * Vitest lifts `vi.mock` above the imports, so what its factories use must be hoisted too.
 */
const Vorpex = vi.hoisted(() => ({ getStudentSimplePkRoomList: vi.fn(), getPkRoomDetail: vi.fn() }))
vi.mock('../../core/api/index.ts', () => ({ Api: { Vorpex } }))
vi.mock('../../core/store/index.ts', () => ({ useUser: () => ({ userId: 2001 }) }))
vi.mock('../../core/lib/failures.ts', () => ({ failureText: String }))

let home = effectScope()

/** The home screen on a device whose clock is wrong by so much, at a moment of the service's time. */
async function openHome(now: number, error: number) {
  vi.useFakeTimers()
  vi.resetModules()
  // Imported after the reset, so that the modules loaded below share this spied clock.
  const { clock } = await import('#common/clock')
  vi.spyOn(clock, 'now').mockReturnValue(now + error)
  const { serviceTime } = await import('../../core/serviceTime.ts')
  const { useRoomList } = await import('./roomList.ts')
  Vorpex.getStudentSimplePkRoomList.mockResolvedValue({ payload: [{ roomId: rooms[0].id }] })
  Vorpex.getPkRoomDetail
    .mockReset()
    .mockRejectedValueOnce('网络错误')
    .mockResolvedValue({ payload: { servertime: now } })
  home = effectScope()
  home.run(() => useRoomList(ref(true)))
  return serviceTime
}

afterEach(() => {
  // Stopping the scope clears the polling interval.
  home.stop()
  vi.useRealTimers()
})

test.each([
  ['late', -day],
  ['early', day],
])('contests begin by the service’s time on a tablet that is a day %s', async (_, error) => {
  const serviceTime = await openHome(time, error)
  await vi.advanceTimersByTimeAsync(4000)
  // Only the first poll has run, and its question failed: the device's time still counts.
  expect(serviceTime()).toBe(time + error)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(serviceTime()).toBe(time)
  expect(Vorpex.getPkRoomDetail).toHaveBeenCalledTimes(2)
})

test('of a contest that has long begun nothing is asked', async () => {
  // Two days of allowance still leave 28 days since the start, so no room is in doubt.
  await openHome(time + 30 * day, 0)
  await vi.advanceTimersByTimeAsync(6000)
  expect(Vorpex.getStudentSimplePkRoomList).toHaveBeenCalled()
  expect(Vorpex.getPkRoomDetail).not.toHaveBeenCalled()
})
