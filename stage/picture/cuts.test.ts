/*
 * Checks the cutting of pictures as plain arithmetic on rectangles, without a stage or a renderer.
 */
import { expect, test } from 'vitest'
import { readEdges } from '../edges.ts'
import { sliced, tiled } from './cuts.ts'

const bar = { x: 0, y: 0, width: 650, height: 42 }

test.each([
  [
    'wider: the end keeps its size, the rest stretches',
    1000,
    [
      [0, 968],
      [968, 32],
    ],
  ],
  ['narrower than the end: only the end, squeezed', 10, [[0, 10]]],
  ['nothing left', 0, []],
])('a bar sliced "0,32,0,0" %s', (_, width, columns) => {
  // At 1000 wide the middle gets 1000 - 32 = 968; at 10 the end shrinks to 10 and the empty middle
  // is dropped.
  const parts = sliced(bar, readEdges('0,32,0,0'), { width, height: 42 })
  expect(parts.map(({ to }) => [to.x, to.width])).toEqual(columns)
})

test('a tiled picture that has moved very far covers the whole row without gap or overlap', () => {
  // The shift comes down to a first copy at -99.5, so four copies of 300 reach past 1000.
  const row = tiled({ width: 300, height: 100 }, -99_999_999.5, { width: 1000, height: 100 })
  let edge = 0
  for (const { from, to } of row) {
    expect(to.x).toBeCloseTo(edge)
    expect(from.width).toBeCloseTo(to.width)
    edge = to.x + to.width
  }
  expect(edge).toBeCloseTo(1000)
  expect(row.length).toBeLessThanOrEqual(5)
})

test('a ground without end is cut into a bearable number of parts', () => {
  // Copies stop after 1000 tiles, at 100,000, instead of running to nearly a million.
  const ground = tiled({ width: 100, height: 100 }, 0, { width: 99_999_999, height: 100 })
  expect(ground.length).toBeLessThan(2000)
})
