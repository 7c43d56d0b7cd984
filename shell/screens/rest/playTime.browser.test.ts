import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type EffectScope, effectScope } from 'vue'
import { settings } from '#common/settings'
import { Api } from '../../core/api/index.ts'
import { usePlayTime } from './playTime.ts'

const asked = vi.spyOn(Api, 'checkAntiAddiction')
const answer = (err: number, sec = 0) => asked.mockResolvedValue({ err, sec, useMinute: 40, pauseMinute: 10 })
let scope: EffectScope
let playTime: ReturnType<typeof usePlayTime>

beforeEach(() => {
  vi.useFakeTimers()
  asked.mockClear()
  setActivePinia(createPinia())
  settings.devHostnames = []
  scope = effectScope()
  scope.run(() => {
    playTime = usePlayTime()
  })
})

afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})

test('a rest that is told twice counts down once, and one check follows it', async () => {
  answer(1, 3725)
  await vi.advanceTimersByTimeAsync(20_000)
  await playTime.check()
  expect([playTime.rest.show, playTime.unlockTime.value]).toEqual([true, '01:02:05'])
  answer(-1)
  vi.advanceTimersByTime(3724_000)
  expect([playTime.rest.show, playTime.unlockTime.value]).toEqual([true, '00:00:01'])
  await vi.advanceTimersByTimeAsync(1000 + 39_000)
  expect(playTime.rest.show).toBe(false)
  expect(asked).toHaveBeenCalledTimes(3)
})

test('two resumes within three minutes ask once', () => {
  answer(0)
  for (let i = 0; i < 2; i++) document.dispatchEvent(new Event('resume'))
  expect(asked).toHaveBeenCalledOnce()
})
