/*
 * Checks that presets are kept on the device only if the student who asked is still signed in when
 * the mocked cloud answers.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { persistentData } from '#common/storage'
import { Api } from '../../core/api/index.ts'
import { useUser } from '../../core/store/index.ts'
import { defaultPresets } from './presets.ts'
import { copySpeedPresets, ownPresets, saveSpeedPresets } from './storage.ts'

test.each([
  ['copied', () => copySpeedPresets()],
  ['saved', () => saveSpeedPresets(ownPresets, defaultPresets())],
])('speeds that are %s late don’t become those of the next student', async (_case, run) => {
  setActivePinia(createPinia())
  vi.spyOn(Api.Common, 'getData').mockResolvedValue({ val: '{"listenSpeedArr":[]}' })
  vi.spyOn(Api.Common, 'setData').mockResolvedValue({ err: 0 })
  for (const [next, isKept] of [
    [2002, false],
    [2001, true],
  ] as const) {
    persistentData.remove('speedConfig')
    useUser().set({ userId: 2001 })
    // Awaited only after the id has changed: by then `run` has noted student 2001 and is waiting
    // for the reply. With 2002 nothing may be stored.
    const done = run()
    useUser().set({ userId: next })
    await done
    expect(persistentData.get('speedConfig') !== null).toBe(isKept)
  }
})
