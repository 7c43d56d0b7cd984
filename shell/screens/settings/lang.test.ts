/*
 * Checks that a language enters the store only after its cloud write has succeeded. The stub
 * refuses the first write and accepts the later ones, so the order of the calls matters.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { Api } from '../../core/api/index.ts'
import { useUserUses } from '../../core/store/index.ts'
import { saveLangType } from './lang.ts'

vi.mock('../../core/lib/dialogs.ts', () => ({ toast: vi.fn() }))

test('a language counts once the cloud has it; a choice made meanwhile is refused', async () => {
  setActivePinia(createPinia())
  const setData = vi
    .spyOn(Api.Common, 'setData')
    .mockRejectedValueOnce('网络错误')
    .mockResolvedValue({ err: 0 })
  await saveLangType('JA')
  expect(useUserUses().getUserUse).toBeUndefined()
  // The first call sets its guard before it awaits anything, so the second returns without
  // writing.
  await Promise.all([saveLangType('RUS'), saveLangType('EN')])
  expect(useUserUses().getLangType).toBe('RUS')
  expect(setData).toHaveBeenLastCalledWith({ key: 'user-language-config', val: '{"langnvstudent":"RUS"}' })
})
