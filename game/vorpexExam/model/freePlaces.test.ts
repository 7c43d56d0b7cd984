/*
 * Checks with plain rectangles how buttons, lines and the keypad give way to what already stands
 * on the screen. Nothing is drawn: each case passes boxes in and compares the place that comes
 * out. Expected places include the gap of 5 that is kept to a neighbour.
 */
import { expect, test } from 'vitest'
import { freeBottom, freePlace, freeTop, freeUntil, lowerKeypad } from './freePlaces.ts'

const screen = { width: 1920, height: 1080 }
const badge = { x: 860, y: 50, width: 200, height: 82 }
const sea = { x: 0, y: 0, width: 1920, height: 120 }
const button = { width: 242, height: 73 }

// Below the badge is y 50 + 82 + 5 = 137. From (839, 120) that is 17 away, while the nearest way
// aside is 226. From (1000, 60) going right by 65 beats going down by 77. With the sea too, y 125
// would clear the sea but still meet the badge, so 137 wins.
test.each([
  ['stays where nothing is', { x: 400, y: 115 }, [badge], { x: 400, y: 115 }],
  ['stays even if it touches', { x: 1060, y: 50 }, [badge], { x: 1060, y: 50 }],
  ['goes the shortest way', { x: 839, y: 120 }, [badge], { x: 839, y: 137 }],
  ['goes aside, if that is nearer', { x: 1000, y: 60 }, [badge], { x: 1065, y: 60 }],
  ['doesn’t go under a second thing', { x: 839, y: 100 }, [badge, sea], { x: 839, y: 137 }],
  ['stays on the screen', { x: 1600, y: 30 }, [{ ...sea, x: 1500, width: 420 }], { x: 1600, y: 125 }],
  [
    'stays where it belongs if there is no room at all',
    { x: 5, y: 7 },
    [{ x: 0, y: 0, ...screen }],
    { x: 5, y: 7 },
  ],
])('a button %s', (_, wish, taken, place) => {
  expect(freePlace({ ...wish, ...button }, taken, screen)).toEqual(place)
})

test('room at the top and at the bottom counts only what stands there, and a line ends at the first thing in it', () => {
  // The badge begins exactly at 860, so a range that ends there doesn't count it.
  expect([freeTop([badge, sea], 0, 700), freeTop([badge], 0, 860), freeTop([badge], 700, 1000)]).toEqual([
    125, 0, 137,
  ])
  const plate = { ...button, x: 130, y: 967 }
  const taken = [badge, plate]
  expect([freeTop(taken, 0, 700), freeBottom(taken, 0, 700), freeBottom(taken, 700, 1920)]).toEqual([
    0,
    962,
    Number.POSITIVE_INFINITY,
  ])
  // The sea covers this line as well, but begins left of x 130 and so doesn't end it.
  const line = { x: 130, y: 58, height: 38 }
  expect([freeUntil([badge, sea], line, 1920), freeUntil([badge], { ...line, y: 140 }, 1920)]).toEqual([
    860, 1920,
  ])
})

// The field begins at 180 and the last keys end at 1050, in the keypad's own units. With a top of
// 287, the 870 units between them must fit into 1070 - 287 = 783, so the scale is 0.9 and y is 287
// - 180 * 0.9 = 125.
test.each([
  ['stays if there is room', { y: 0, scale: 1 }, 137, 43, { y: 0, scale: 1 }],
  ['moves down', { y: 67.5, scale: 0.75 }, 250, 0, { y: 115, scale: 0.75 }],
  ['shrinks rather than lose its last keys', { y: 0, scale: 1 }, 287, 0, { y: 125, scale: 0.9 }],
  ['keeps what it shows above its field in sight', { y: 0, scale: 1 }, 197, 100, { y: 125, scale: 0.9 }],
  ['ends above what stands at the bottom', { y: 0, scale: 1 }, 0, 0, { y: 18, scale: 0.9 }, 963],
])('a keypad %s', (_, home, top, head, { y, scale }, bottom?: number) => {
  const place = lowerKeypad(home, top, head, bottom)
  expect(place.y).toBeCloseTo(y)
  expect(place.scale).toBeCloseTo(scale)
})
