/*
 * Runs the listening settings against a stubbed cloud record and compares what is written back.
 * Each test starts with a new store and a readable record, and writes succeed unless the test
 * refuses them.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { Api } from '../../../core/api/index.ts'
import { fromLow, useListening } from './listening.ts'

vi.mock('../../../core/lib/failures.ts', () => ({ catchErrorMessage: vi.fn() }))
vi.mock('../../../core/lib/dialogs.ts', () => ({}))
vi.mock('../../../core/untilDone.ts', () => ({ useUntilDone: vi.fn() }))

const stored = { readPlus: 'F', read10: 'T', notUnit: 'F', inputOrder: { divideName: fromLow } }
const setData = vi.spyOn(Api.Common, 'setData')
const written = () => setData.mock.calls.map(([{ val }]) => JSON.parse(String(val)))

beforeEach(() => {
  setActivePinia(createPinia())
  vi.spyOn(Api.Common, 'getData').mockResolvedValue({ err: 0, val: JSON.stringify(stored) })
  setData.mockReset().mockResolvedValue({ err: 0 })
})

test('a double tap before the record is known writes once, and keeps what is stored', async () => {
  const listening = useListening()
  // The setter notes the value in `wanted` at once, so the second tap finds it there and is
  // dropped. The getter keeps showing the old value until the write is done.
  for (let i = 0; i < 2; i++) listening.audioIncludePlus = true
  expect(listening).toMatchObject({ audioIncludePlus: false, isAudioIncludePlusSetting: true })
  await vi.waitUntil(() => !listening.isAudioIncludePlusSetting)
  expect(listening.audioIncludePlus).toBe(true)
  expect(written()).toEqual([{ ...stored, readPlus: 'T' }])
})

test('a refused option is given up; a refused input order goes along with the next write', async () => {
  const listening = useListening()
  setData.mockRejectedValue('网络错误')
  listening.audioNotUnit = true
  await listening.setInputOrder({ multiplyName: fromLow })
  await vi.waitUntil(() => !listening.isNotUnitSetting)
  setData.mockResolvedValue({ err: 0 })
  // Without a change, this only writes again what is held.
  await listening.setInputOrder()
  // `notUnit` is back to F, since a failed option leaves `wanted`. `multiplyName` is there because
  // the order was changed before the refused write.
  expect(written().at(-1)).toEqual({ ...stored, inputOrder: { divideName: fromLow, multiplyName: fromLow } })
})
