/*
 * Mounts a bare screen that only runs `useGameFrame`, then watches the turns asked of the phone
 * and the state shown while a game loads. Each test gets fake timers, a new `phone` stub and an
 * empty `locks`, which records the requested orientations in order.
 */
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { type App, createApp } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { app } from '../../core/app.ts'
import { router } from '../../core/router.ts'
import { type GameFrame, turnToLandscape, useGameFrame } from './gameFrame.ts'

let screen: App
let frame: GameFrame
let locks: string[]
// Set once for all tests; the memory history leaves the address of the test page alone.
router.original = createRouter({ history: createMemoryHistory(), routes: [] })
setActivePinia(createPinia())

beforeEach(() => {
  vi.useFakeTimers()
  locks = []
  const orientation = {
    type: 'landscape-secondary',
    // Changes the stub's own type and records it in one go, so that code reading the orientation
    // afterwards sees the turn as done.
    lock: (type: string) => locks.push(Object.assign(orientation, { type }).type),
  }
  vi.stubGlobal('phone', { orientation })
  // `setup` runs during the mount, so `frame` is ready when a test begins.
  screen = createApp({
    setup() {
      frame = useGameFrame(() => 'CN')
      return () => null
    },
  })
  screen.mount(document.createElement('div'))
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test.each([
  ['android', ['portrait']],
  ['ios', ['landscape', 'portrait']],
] as const)('on %s an upright game turns the screen by %j', async (platform, turns) => {
  app.platform = platform
  await frame.openGame('sum24/index.html', 'sum24', true)
  // The type remembered is the one from before the game, not one of the locks made since.
  expect([frame.gameStyle, frame.screenOrientationType]).toEqual([1, 'landscape-secondary'])
  turnToLandscape()
  turnToLandscape()
  // The second call adds nothing: a single landscape follows the turns made at the opening.
  expect(locks).toEqual([...turns, 'landscape'])
})

test('a game that doesn’t load keeps its texts turning, and can be loaded again and again', async () => {
  await frame.openGame('maze/index.html', 'maze', true)
  const address = frame.gameIframeSrc
  const after = (ms: number) => {
    vi.advanceTimersByTime(ms)
    return [frame.loadingTexts[frame.loadingTextIndex], frame.isReloadEnabled]
  }
  // The clock runs on between the two calls: 4999 ms and then 1 more make the 5000 at which
  // reloading is enabled.
  expect([after(4999), after(1)]).toEqual([
    ['敌军还有30秒抵达战场', false],
    ['敌军还有30秒抵达战场', true],
  ])
  frame.reloadTap()
  // Digits are appended to the same address, so that it differs from the one before.
  expect(frame.gameIframeSrc.replace(address, '')).toMatch(/^&\d+$/)
  expect([after(4999), after(1)]).toEqual([
    ['妈妈说，心急吃不了热豆腐', false],
    ['妈妈说，心急吃不了热豆腐', true],
  ])
  frame.gamesLoaded()
  // Once the game has loaded, even 9000 ms bring neither another text nor the reload button.
  expect(after(9000)).toEqual(['妈妈说，心急吃不了热豆腐', false])
})

test('a screen that is left while its game opens turns nothing', async () => {
  // Not awaited yet, so that the screen is gone before the opening has finished.
  const opened = frame.openGame('sum24/index.html', 'sum24', true)
  screen.unmount()
  await opened
  expect([locks, frame.isLoading]).toEqual([[], false])
})
