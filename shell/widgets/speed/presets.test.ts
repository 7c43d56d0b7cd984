/*
 * Checks the arithmetic and the order rules of the speed presets, and how stored lists are merged
 * into the default ones. Rows run from the fastest to the slowest, so times must not shrink down a
 * column.
 */
import { expect, test } from 'vitest'
import {
  defaultPresets,
  misorderedColumn,
  type SpeedPresets,
  steppedTime,
  steppedVoice,
  withFixedPause,
  withStored,
} from './presets.ts'

// The sums would be 0.30000000000000004, -0.05 and 99.05 in the first three cases: one is rounded,
// the others are held at 0.01 and 99.
test.each([
  [0.2, 0.1, 0.3],
  [0.05, -0.1, 0.01],
  [98.95, 0.1, 99],
  [0.11, -0.01, 0.1],
])('%d s and a step of %d give %d s', (seconds, step, expected) => {
  expect(steppedTime(seconds, step)).toBe(expected)
})

test.each([
  ['medium', 'faster', 'fast'],
  ['x-fast', 'faster', 'x-fast'],
  ['slow', 'slower', 'x-slow'],
  ['x-slow', 'slower', 'x-slow'],
  ['unknown', 'slower', 'medium'],
] as const)('a %s voice turned %s is %s', (voice, direction, expected) => {
  expect(steppedVoice(voice, direction)).toBe(expected)
})

const changed = (list: keyof SpeedPresets, index: number, values: object): SpeedPresets => {
  const presets = defaultPresets()
  // Writes into the presets themselves, so the cases rely on `defaultPresets` handing out new
  // ones.
  Object.assign(presets[list][index], values)
  return presets
}

// Only a smaller value than in the row above is a mistake. 'quick' counts as -1 and fails even in
// the first row, which is compared with 0.
test.each([
  ['equal neighbours', changed('memorySpeedArr', 1, { value: 0.4 }), undefined],
  ['fast below very fast', changed('listenSpeedArr', 0, { value: 0.9 }), '听心算/听珠算'],
  ['a shorter pause', changed('lightSpeedArr', 4, { value2: 1 }), '闪电算-间隔时长'],
  ['a faster voice', changed('listenSpeedArr', 4, { value2: 'fast' }), '听心算/听珠算-语速'],
  ['an unknown voice', changed('listenSpeedArr', 0, { value2: 'quick' }), '听心算/听珠算-语速'],
])('order of the speeds: %s', (_what, presets, column) => {
  expect(misorderedColumn(presets, false)).toBe(column)
})

test('a contest with a fixed pause has nothing to order there', () => {
  const presets = withFixedPause(changed('lightSpeedArr', 4, { value2: 1 }))
  expect(presets.lightSpeedArr.map(({ value2 }) => value2)).toEqual([0.01, 0.01, 0.01, 0.01, 0.01])
  expect(misorderedColumn(changed('lightSpeedArr', 4, { value2: 1 }), true)).toBeUndefined()
})

test('stored lists replace the others whole, with fields of their own', () => {
  const row = { title: '快', active: true, value: 3, note: 'later version' }
  // 'broken' is no list, so the default one stays.
  const presets = withStored(defaultPresets(), { memorySpeedArr: [row], lightSpeedArr: 'broken' })
  expect(presets).toEqual({ ...defaultPresets(), memorySpeedArr: [row] })
})
