/*
 * Runs the one shared stage in a real browser page and checks how it fits the window, paces and
 * skips its frames, passes on page events and recovers from a lost graphics context. It can be
 * started only once, so all tests use the same stage and window, and those that depend on a width
 * set it first. Drawing and resizing follow in their own time, which is why results are mostly
 * polled.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { Box } from './box.ts'
import { stage, startStage } from './stage.ts'
import { colorsAt } from './testing.ts'
import { Label } from './text.ts'
import { timers } from './timers.ts'

beforeAll(() => startStage({ background: '#000000', stats: true }))
afterAll(() => page.viewport(1920, 1080))

// The width is the window's shape at 1080 units high: 1024 / 768 × 1080 = 1440, and 844 / 390 ×
// 1080 = 2337.2, rounded to 2337.
test.each([
  [1920, 1080, 1920],
  [1024, 768, 1440],
  [844, 390, 2337],
])('a screen of %i × %i gives a stage 1080 high and %i wide', async (wide, high, width) => {
  const title = stage.addChild(new Box())
  title.width = 200
  title.right = 10
  const resized = vi.fn()
  stage.once('resize', title, resized)
  await page.viewport(wide, high)
  await expect.poll(() => stage.width).toBe(width)
  // The device size equals the window's only at a device pixel ratio of 1, which this test relies
  // on.
  expect([stage.height, stage.deviceWidth, stage.deviceHeight]).toEqual([1080, wide, high])
  expect(title.x).toBe(width - 210)
  title.destroy()
})

test('a stage that keeps its shape is scaled into any window, and taps still hit', async () => {
  await page.viewport(1920, 1080)
  await expect.poll(() => stage.width).toBe(1920)
  // Set only after the width has become 1920, because the stage keeps whatever width it has at the
  // next resize.
  stage.keepsShape = true
  const key = stage.addChild(new Box()).set({ x: 1820, y: 980, width: 100, height: 100 })
  const pressed = vi.fn()
  key.on('click', key, pressed)
  const canvas = document.querySelector('canvas') as HTMLCanvasElement
  // The 16:9 picture is centred in each window: 1024 wide makes it 576 high, and the 192 pixels
  // left over are halved to 96 above and below.
  for (const [wide, high, left, top, width, height] of [
    [1024, 768, 0, 96, 1024, 576],
    [844, 390, 75, 0, 693, 390],
    [390, 844, 0, 312, 390, 219],
    [960, 540, 0, 0, 960, 540],
  ]) {
    await page.viewport(wide, high)
    await expect.poll(() => canvas.getBoundingClientRect()).toMatchObject({ left, top, width, height })
    expect(stage.width).toBe(1920)
    // This is 1862 across and 1026 down in stage units, inside the key, which spans 1820 to 1920
    // and 980 to 1080.
    const [clientX, clientY] = [left + 0.97 * width, top + 0.95 * height]
    for (const type of ['pointerdown', 'pointerup'])
      canvas.dispatchEvent(new PointerEvent(type, { pointerId: 1, clientX, clientY, button: 0 }))
  }
  expect(pressed).toHaveBeenCalledTimes(4)
  await page.viewport(390, 844)
  stage.keepsShape = false
  // As for the phone that is about to be turned.
  await expect.poll(() => stage.width).toBe(2337)
  key.destroy()
  await page.viewport(1920, 1080)
  await expect.poll(() => stage.width).toBe(1920)
})

test('a frame handler runs before drawing, at most 60 times a second', async () => {
  let ticks = 0
  const owner = {}
  timers.everyTick(owner, () => ticks++)
  const start = performance.now()
  await expect.poll(() => ticks).toBeGreaterThan(20)
  timers.clearAll(owner)
  // 60 ticks a second, and one more because the first may come right at the start: 21 ticks need
  // at least 333 ms.
  expect(ticks).toBeLessThanOrEqual(((performance.now() - start) * 60) / 1000 + 1)
})

test('a still screen is not drawn again', async () => {
  const draws = vi.spyOn(WebGL2RenderingContext.prototype, 'drawElements')
  const frames = async (count: number) => {
    draws.mockClear()
    // Several frames are awaited because the stage need not draw in each one the browser offers.
    for (let i = 0; i < count; i++) await new Promise(requestAnimationFrame)
    return draws.mock.calls.length
  }
  const box = stage.addChild(new Box())
  box.set({ width: 10, height: 10, bgColor: '#ff0000' })
  expect(await frames(3)).toBeGreaterThan(0)
  expect(await frames(5)).toBe(0)
  box.x++
  expect(await frames(3)).toBeGreaterThan(0)
})

test('the stage tells when its page is hidden and shown again', () => {
  const told: string[] = []
  for (const type of ['hidden', 'shown'] as const) stage.once(type, told, () => told.push(type))
  for (const isHidden of [true, false]) {
    // Handlers run within `dispatchEvent`, so the pretended value is needed only until it returns.
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(isHidden)
    document.dispatchEvent(new Event('visibilitychange'))
    hidden.mockRestore()
  }
  expect(told).toEqual(['hidden', 'shown'])
})

test('after the graphics card was taken away, everything shows again, kept pictures included', async () => {
  const card = stage.addChild(new Box()).set({ width: 100, height: 100 })
  const inside = card.addChild(new Box()).set({ width: 100, height: 100, bgColor: '#ff0000' })
  card.cacheAs = 'bitmap'
  // Covers the right half in green and leaves the left red, so the two points read below show both
  // the background and the drawing of the kept picture.
  inside.draw.rect(50, 0, 50, 100, '#00ff00')
  // More texts than the graphics card takes at once: each of its places for pictures is in use.
  const texts = Array.from({ length: 40 }, (_, i) =>
    stage.addChild(new Label().set({ x: 40 * i, y: 200, fontSize: 40, color: '#ffffff', text: '█' })),
  )
  for (let i = 0; i < 15; i++) await new Promise(requestAnimationFrame)
  const canvas = document.querySelector('canvas')
  // Asking again for the same kind of context returns the one the renderer already draws with.
  const context = canvas?.getContext('webgl2')
  const loss = context?.getExtension('WEBGL_lose_context')
  const told = new Promise(done => canvas?.addEventListener('webglcontextlost', done, { once: true }))
  loss?.loseContext()
  await told
  // It can't come back while the page is still being told.
  await new Promise(done => setTimeout(done))
  loss?.restoreContext()
  await expect.poll(() => context?.isContextLost()).toBe(false)
  // Polled because the restored context only marks the stage as outdated; the kept picture is made
  // anew in a later frame.
  await expect.poll(() => colorsAt([20, 50], [80, 50])).toEqual(['#ff0000', '#00ff00'])
  const colors = await colorsAt(...texts.map(({ x }) => [x + 10, 220] as const))
  // The set folds 40 equal colours into one, so a single text that came back as a black box would
  // add a second entry.
  expect(new Set(colors)).toEqual(new Set(['#ffffff']))
})
