/*
 * Runs toasts, dialogs, the loading box, the keypad and the frame monitor on a stage in a browser,
 * mostly through `Lib`. All tests share the one stage, which is emptied after each, so counts of
 * its children start from nothing. Time is held and moved on with `pass`, which lets timers and
 * tweens be checked at set moments.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { log } from '#common/log'
import { Box, type Sprite, stage, startStage } from '#stage'
import { holdTime, tap } from '#stage/testing'
import { Lib } from '../Lib.ts'
import { KeyboardOptimizer } from '../Util/KeyboardOptimizer.ts'
import { FrameRateMonitor, ObjectPool } from '../Util/ObjectPool.ts'
import { AppTip } from './AppTip.ts'
import { hideLoadingBox, showLoadingBox } from './LoadingBoxDialog.ts'

const shown = () => stage.children.length
const pass = holdTime()

function tapOn(node: Sprite): void {
  const { x, y } = node.toStage({ x: node.width / 2, y: node.height / 2 })
  tap(x, y)
}

beforeAll(() => {
  // Relative addresses such as `img/icon_info.png` resolve against this base, so it comes before
  // the stage starts.
  document.head.append(Object.assign(document.createElement('base'), { href: '/game/vorpexExam/' }))
  return startStage({ background: '#000000', renderScale: 0.1 })
})
afterEach(() => stage.destroyChildren())

test('a toast goes after its time; by hand it closes as soon as it has come', async () => {
  const onClose = vi.fn()
  // The 100 ms are raised to the 300 ms of the slide, since a moving toast can't be closed.
  Lib.message('就绪', 'success', 100)
  const lasting = stage.addChild(new AppTip({ message: '留下', duration: 0, showClose: true, onClose }))
  // Ignored, as the toast is still sliding in.
  lasting.closeBtn.event('click')
  await pass(5000)
  expect(stage.children).toEqual([lasting])
  // The second click falls into the slide out that the first began, so `onClose` is heard once, on
  // the toast for want of a `scope`.
  for (let i = 0; i < 2; i++) lasting.closeBtn.event('click')
  await pass(300)
  expect([shown(), onClose.mock.contexts]).toEqual([0, [lasting]])
})

test('a later overlay lies on top, whichever have closed meanwhile', () => {
  for (const text of ['一', '二', '三']) Lib.info(text)
  const [first, second, third] = stage.children
  // With two gone, an order taken from the number of children could put the box below the third
  // toast.
  for (const early of [first, second]) early.destroy()
  showLoadingBox()
  expect(Lib.zOrder).toBe(1002)
  expect(stage.children.at(-1)?.zOrder).toBeGreaterThanOrEqual(third.zOrder)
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

// Each row gives the target, the options, the callbacks heard and whether the dialog is gone. A
// tap on `content` must not count as one on the mask.
test.each([
  ['sureBtn', {}, ['confirm'], true],
  ['cancelBtn', { stopAutoDestory: true }, ['cancel'], false],
  ['content', {}, [], false],
  ['mask', {}, [], true],
  ['mask', { clickMask: false }, [], false],
] as const)('a tap on %s of a question with %o', async (target, options, calls, isClosed) => {
  const heard: string[] = []
  const dialog = await Lib.confirm({
    confirmCallback: () => heard.push('confirm'),
    cancelCallback: () => heard.push('cancel'),
    title: '',
    styleSetting: { content: { fontSize: 20 }, nothing: {}, title: 5 },
    ...options,
  })
  // The empty title leaves the layout's text; styles for an unknown node, or that are no record,
  // are passed over.
  expect([dialog.title.text, dialog.content.fontSize]).toEqual(['提 示', 20])
  if (target === 'mask') tap(10, 10)
  else tapOn(dialog[target])
  expect([heard, dialog.destroyed]).toEqual([calls, isClosed])
})

test('the input dialog leaves closing to whoever saves', async () => {
  const dialog = await Lib.inputConfirm({
    inputText: '口算',
    confirmCallback: asking => asking.setTips(`${asking.contentInput.text}已存在`),
  })
  tapOn(dialog.saveBtn)
  expect([dialog.tips.text, dialog.tips.visible, dialog.destroyed]).toEqual(['口算已存在', true, false])
})

test('an optimised keypad keeps its keys in place, shows a press, and drops a bounce', async () => {
  const keypad = stage.addChild(new Box())
  const key = keypad.addChild(ObjectPool.buttons.take()).set({ x: 100, width: 100, height: 100 })
  const typed = vi.fn()
  key.on('mousedown', key, new KeyboardOptimizer(keypad).throttle(typed))
  for (const pause of [0, 50, 50]) {
    // Taps come at 0, 0 and 50 ms: the second is dropped, the third counts. They land 5 units
    // inside the key's corner, so a key that shifted right or down when pressed would be missed.
    tap(105, 5)
    await pass(pause)
  }
  expect([typed.mock.calls.length, key.scaleX]).toEqual([2, 1.1])
  ObjectPool.buttons.give(key)
  expect([ObjectPool.buttons.take(), key.scaleX, key.parent]).toEqual([key, 1, undefined])
})

test('too few frames are told of once a second, until the monitor is stopped', async () => {
  const warned = vi.spyOn(log, 'warn').mockImplementation(() => {})
  const monitor = new FrameRateMonitor()
  monitor.start()
  // Held time passes in steps of 50 ms.
  await pass(2000)
  monitor.stop()
  await pass(2000)
  // Steps of 50 ms make 20 frames a second: two reports before the stop, none after.
  expect(
    warned.mock.calls.filter(([text]) => String(text).includes('FrameRate')).map(([, rate]) => rate),
  ).toEqual([20, 20])
  warned.mockRestore()
})
