/*
 * Checks on a running stage that a chosen gear is written to the shared SpeedConfig, reported
 * once, and picked up by another box when that box is initialised.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { stage, startStage } from '#stage'
import { getSpeedConfig, SpeedConfig } from '../state/speedConfig.ts'
import { SpeedBox } from './SpeedBox.ts'

const chosen = (box: SpeedBox) => [box.btn_1, box.btn_2, box.btn_3, box.btn_4, box.btn_5].map(b => b.selected)

beforeAll(() => startStage({ background: '#0a1f34' }))
// SpeedConfig outlives the boxes, so the third memory gear is made active again for the next test.
afterEach(() => {
  stage.destroyChildren()
  for (const [k, gear] of SpeedConfig.memorySpeedArr.entries()) gear.active = k === 2
})

test('a gear chosen in one view holds in all of its kind, and is told once', () => {
  const onChange = vi.fn()
  const one = new SpeedBox('memory', onChange)
  const other = new SpeedBox('memory')
  one.btn_4.event('click')
  one.btn_4.event('click')
  expect([onChange.mock.calls.length, getSpeedConfig('memory')]).toEqual([1, 1.5])
  other.init('memory')
  expect([chosen(other), other.getSpeed().title]).toEqual([[false, false, false, true, false], '慢'])
})

// The height is 93 + 4 × 120 plus the fifth key's own 95; that key counts although it is hidden.
test('the voice has four gears; an upright box is as long as its gears', () => {
  const box = new SpeedBox('other', undefined, 'var')
  expect([box.btn_5.visible, box.width, box.height]).toEqual([false, 119, 668])
})
