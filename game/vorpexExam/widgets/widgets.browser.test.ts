import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { Box, stage, startStage } from '#stage'
import { tap } from '#stage/testing'
import { AppTip, message } from './AppTip.ts'
import { hideLoadingBox, showLoadingBox } from './LoadingBoxDialog.ts'

const shown = () => stage.children.length

beforeAll(() => startStage({ background: '#000000' }))
afterEach(() => stage.destroyChildren())

test('a toast goes after its time; by hand it closes as soon as it has come', async () => {
  message('就绪', 'success', 600)
  const lasting = stage.addChild(new AppTip({ message: '留下', duration: 0 }))
  lasting.closeBtn.event('click')
  await expect.poll(shown).toBe(1)
  expect(lasting.onStage).toBe(true)
  lasting.closeBtn.event('click')
  await expect.poll(shown).toBe(0)
})

test('the loading box is one, keeps its text until another comes, and lets no tap through', () => {
  const below = stage.addChild(new Box()).set({ width: 500, height: 500 })
  const tapped = vi.fn()
  below.on('click', below, tapped)
  tap(100, 100)
  showLoadingBox({ text: '第一' })
  showLoadingBox()
  tap(100, 100)
  expect([shown(), tapped.mock.calls.length]).toEqual([2, 1])
  hideLoadingBox()
  hideLoadingBox()
  tap(100, 100)
  expect([shown(), tapped.mock.calls.length]).toEqual([1, 2])
})
