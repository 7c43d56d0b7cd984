/*
 * Checks in a real browser how texts are measured, painted and repainted, by the pixels that reach
 * the stage. One stage serves all tests and is emptied after each, so that nothing left over
 * counts in the next one's rows. Most tests place labels, wait for a snapshot and compare extents,
 * the left and right end of what shows between two heights. Sizes are read without waiting for a
 * frame, as measuring needs no painting.
 */
import lateFile from '@fontsource/fredoka/files/fredoka-latin-400-normal.woff2?url'
import { afterEach, beforeAll, expect, test } from 'vitest'
import { Box } from './box.ts'
import { snapshot } from './snapshot.ts'
import { stage, startStage } from './stage.ts'
import { colorsAt } from './testing.ts'
import { Label } from './text.ts'

beforeAll(() => startStage({ background: '#000000' }))
afterEach(() => stage.destroyChildren())

/**
 * The defaults come first, so a test can override the font and the colour.
 */
function label(properties: Partial<Label>): Label {
  return stage.addChild(new Label()).set({ font: 'Arial', color: '#ffffff', ...properties })
}

test('spaces at the end of a line keep their width and move a right-aligned line to the left', async () => {
  const text = label({ fontSize: 100, align: 'right', text: '12' })
  const bare = text.width
  text.text = '12  \n12'
  const spaces = text.width - bare
  expect(spaces).toBeGreaterThan(40)
  const seen = await snapshot()
  const upper = seen.extent(0, 100)
  const lower = seen.extent(120, 220)
  // Both lines hold the same digits, so the left and the right end must move by the same amount,
  // the width of the two spaces.
  expect(lower.map((x, i) => x - upper[i]).map(Math.round)).toEqual([Math.round(spaces), Math.round(spaces)])
})

test('a shared caption outlives the node that painted it, and a changed one leaves the others alone', async () => {
  const captions = [0, 100, 200].map(y => label({ fontSize: 60, y, text: 'Score' }))
  // This has to come before the first snapshot, as a text is painted only when a frame reaches it.
  for (const { lettering } of captions) lettering.expectCopies()
  const whole = (await snapshot()).extent(0, 90)
  captions[0].destroy()
  captions[1].text = 'S'
  const seen = await snapshot()
  expect(seen.extent(200, 290)).toEqual(whole)
  expect(seen.extent(100, 190)[1]).toBeLessThan(whole[1] / 2)
})

test('a number that keeps changing looks like one that stands still', async () => {
  const style = { fontSize: 60, width: 300, align: 'center' } as const
  const clock = label({ ...style, text: '0' })
  label({ ...style, y: 100, text: '10:47' })
  // Three changes in one style make a text restless enough for ready figures; the snapshots
  // between them give it the sharpness that figures need as well.
  for (const text of ['10:49', '10:48', '10:47']) {
    clock.text = text
    await snapshot()
  }
  const seen = await snapshot()
  const [moving, still] = [seen.extent(0, 90), seen.extent(100, 190)]
  // Figures are rounded to whole pixels one by one, so an end may be off by one.
  expect(Math.abs(moving[0] - still[0])).toBeLessThanOrEqual(1)
  expect(Math.abs(moving[1] - still[1])).toBeLessThanOrEqual(1)
  clock.color = '#000000'
  // Black on black leaves nothing to see, and an empty extent runs from the stage's width back to
  // 0.
  expect((await snapshot()).extent(0, 90)).toEqual([stage.width, 0])
  // Letters have no ready figures, so the text is painted again and must lose the black tint.
  clock.set({ text: 'over', color: '#ffffff' })
  expect((await snapshot()).extent(0, 90)[0]).toBeLessThan(150)
})

test('the wrapped height is known in the same step; a set width of 0 gives the text its own again', () => {
  const text = label({ fontSize: 50, wordWrap: true, text: '12\u00a0+\u00a0345' })
  const { width, height } = text
  // At 0.6 of its width the text needs two lines.
  text.width = width * 0.6
  expect(text.height).toBeCloseTo(height * 2)
  text.width = 0
  expect([text.width, text.height]).toEqual([width, height])
})

test('a text that grows inside a kept bitmap shows whole', async () => {
  const box = stage.addChild(new Box()).set({ cacheAs: 'bitmap' })
  const text = box.addChild(label({ fontSize: 50, text: '1' }))
  for (let i = 0; i < 15; i++) await snapshot()
  text.text = 'twelve'
  await snapshot()
  // The word's ink must reach almost to its new width; a bitmap still measured for the single
  // figure would cut it off.
  expect((await snapshot()).extent(0, 60)[1]).toBeGreaterThan(text.width - 10)
})

test('a text enlarged after it was painted gets sharp again', async () => {
  const text = label({ fontSize: 20, text: 'l' })
  await snapshot()
  text.scaleX = text.scaleY = 4
  // Size 20 at scale 4 covers the same pixels as size 80 at scale 1, so the ends must agree
  // exactly.
  const enlarged = (await snapshot()).extent(0, 90)
  text.set({ fontSize: 80, scaleX: 1, scaleY: 1 })
  expect((await snapshot()).extent(0, 90)).toEqual(enlarged)
})

test('a label without text is a bar, and gone at width 0', async () => {
  const bar = label({ bgColor: '#00ff00', width: 100, height: 20 })
  expect(await colorsAt([50, 10])).toEqual(['#00ff00'])
  // Width 0 falls back to the text's own width, which is 0 here.
  bar.width = 0
  expect(await colorsAt([0, 10], [50, 10])).toEqual(['#000000', '#000000'])
})

test('texts made before their font arrived are measured anew', async () => {
  const face = new FontFace('late', `url(${lateFile})`)
  document.fonts.add(face)
  const text = label({ font: 'late', fontSize: 100, text: '123 mmm' })
  const before = text.width
  // Nothing sets the text again: the font's arrival alone must bring the new width.
  await expect.poll(() => text.width).not.toBe(before)
  expect(face.status).toBe('loaded')
})

test('a text in the place of one that is gone shows nothing of it, and leaves its neighbour alone', async () => {
  const [gone, , dot] = ['W', 'M', ' .'].map((text, k) => label({ fontSize: 60, y: 100 * k, text }))
  const before = await snapshot()
  gone.destroy()
  // A repaint takes a free cell before it gives back its own, so pictures can move into cells that
  // held other letters.
  for (const text of ['W', '  .', ' .']) {
    dot.text = text
    await snapshot()
  }
  label({ fontSize: 60, y: 300, text: 'M' })
  const seen = await snapshot()
  // The new M is compared with the old one, 200 units further up.
  expect([seen.extent(100, 190), seen.extent(200, 290), seen.extent(300, 390)]).toEqual([
    before.extent(100, 190),
    before.extent(200, 290),
    before.extent(100, 190),
  ])
})
