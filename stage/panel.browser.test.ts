/*
 * Checks on a real stage in the browser what a panel shows, measures and takes as a press. The
 * stage starts once and is emptied after each test, so each test builds its own panel with `rows`,
 * then reads pixels or sends pointer events in stage coordinates. The rows begin at 100, 200 and
 * 300 down the stage, so the panel's height decides where they are cut and how far they can
 * scroll.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { Box } from './box.ts'
import { Panel } from './panel.ts'
import { stage, startStage } from './stage.ts'
import { colorsAt, point } from './testing.ts'

beforeAll(() => startStage({ background: '#000000' }))
afterEach(() => stage.destroyChildren())

/** A panel at (100, 100) that holds red, green and blue rows of 200 × 100. */
function rows(height: number): Panel {
  const panel = stage.addChild(new Panel())
  panel.set({ x: 100, y: 100, width: 200, height })
  for (const [i, bgColor] of ['#ff0000', '#00ff00', '#0000ff'].entries()) {
    panel.addChild(new Box()).set({ y: i * 100, width: 200, height: 100, bgColor })
  }
  return panel
}

test('a panel clips to its size, also while that changes, and one 0 wide shows nothing', async () => {
  // At 150 high the panel ends at 250, in the middle of the green row: 240 shows green, 260 the
  // ground.
  const panel = rows(150)
  expect(await colorsAt([110, 240], [110, 260])).toEqual(['#00ff00', '#000000'])
  panel.height = 170
  panel.x = 80
  // The panel now covers 80 to 280 across and 100 to 270 down.
  expect(await colorsAt([90, 260], [290, 260], [90, 280])).toEqual(['#00ff00', '#000000', '#000000'])
  panel.width = 0
  expect(await colorsAt([90, 120])).toEqual(['#000000'])
  panel.clipping = false
  expect(await colorsAt([90, 120], [90, 380])).toEqual(['#ff0000', '#0000ff'])
})

test('bounds of a panel are its rectangle while it clips', () => {
  const panel = rows(150)
  panel.scaleX = 0.5
  expect(panel.measuredBounds()).toEqual({ x: 100, y: 100, width: 100, height: 150 })
  panel.clipping = false
  expect(panel.measuredBounds().height).toBe(300)
})

test('a drag scrolls between the ends, pulls past them by the overshoot, and is no tap', () => {
  const panel = rows(150)
  const taps: string[] = []
  for (const row of panel.children) row.on('click', row, () => taps.push(row.bgColor))
  panel.vScrollBarSkin = 'bar'
  const drag = (from: number, to: number) => {
    point('pointerdown', 150, from)
    for (const share of [0.5, 1]) point('pointermove', 150, from + (to - from) * share)
    point('pointerup', 150, to)
    return panel.scrolled
  }
  expect(drag(240, 100)).toBeGreaterThan(50)
  // Rows of 300 in a panel of 150 leave 150 to scroll; an overshoot of 50 makes that 200.
  expect(drag(240, 0)).toBe(150)
  if (panel.scroll) panel.scroll.overshoot = 50
  expect(drag(240, 0)).toBe(200)
  panel.mouseEnabled = false
  // Nothing is awaited since the last drag, so the panel still stands at 200.
  expect(drag(110, 240)).toBe(200)
  expect(taps).toEqual([])
})

test('a panel pulled past its lowest edge takes its time to return', async () => {
  const panel = rows(150)
  panel.vScrollBarSkin = 'bar'
  const { scroll } = panel
  if (!scroll) return
  scroll.overshoot = 50
  scroll.returnTime = 2000
  point('pointerdown', 150, 240)
  for (const y of [100, -200]) point('pointermove', 150, y)
  point('pointerup', 150, -200)
  await colorsAt()
  await colorsAt()
  // The pull ended up to 50 past the maximum of 150, and a return of 2000 ms is still under way.
  expect(scroll.value).toBeGreaterThan(scroll.max)
})

test('a restless finger still taps where nothing can scroll', () => {
  const panel = rows(300)
  panel.vScrollBarSkin = 'bar'
  const tapped = vi.fn()
  panel.on('click', panel, tapped)
  point('pointerdown', 150, 110)
  point('pointermove', 150, 150)
  point('pointerup', 150, 150)
  expect(tapped).toHaveBeenCalledTimes(1)
})

test('scrolled children are pressed and measured where they show', () => {
  const panel = rows(150)
  panel.vScrollBarSkin = 'bar'
  if (panel.scroll) panel.scroll.value = 150
  const blue = panel.children[2]
  // The blue row lies at 200 in the panel, so it shows at 100 + 200 - 150 = 150.
  expect(blue.toStage({ x: 0, y: 0 })).toEqual({ x: 100, y: 150 })
  const hits: string[] = []
  for (const row of panel.children) row.on('mousedown', row, () => hits.push(row.bgColor))
  point('pointerdown', 110, 160)
  point('pointerdown', 110, 260)
  expect(hits).toEqual(['#0000ff'])
})
