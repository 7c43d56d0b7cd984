/*
 * Checks how sums are worded and the arithmetic that places them, by calling the plain functions
 * without building a view. Most places are compared exactly, so the sizes are chosen to give round
 * scales such as 0.5.
 */
import { expect, test } from 'vitest'
import { addSpace, fitProduct, getScrollTotalTime, placeLines, placeScroll, placeStill } from './placing.ts'
import { composeQuestion } from './questionText.ts'

const row = { isHorizontal: true }

test.each([
  ['a column', { t: 'plus', q: '12,-5,1234.5678' }, {}, '12\n-5\n1,234.5678'],
  ['a row', { t: 'plus', q: '12,-5,1234' }, row, '12-5+1,234='],
  ['a row with brackets', { t: 'minus', q: '12,(-5),-(1234)' }, row, '12+(-5)-(1,234)='],
  ['a column with brackets', { t: 'plus', q: '3,(-5),-(1234)' }, {}, '3 \n-5 \n-(1,234)'],
  ['steps to the left', { t: 'plus', q: '1234,5,6' }, { expMode: 'shift' }, '1234\n5  \n6    '],
  ['steps to the right', { t: 'plus', q: '1,2,3' }, { expMode: 'shiftBefore' }, '1    \n2  \n3'],
  ['a division', { t: 'divide', q: '1440,/12' }, {}, '1,440÷12='],
  ['a multiplication', { t: 'multiply', q: '12,*34' }, row, '12×34='],
  ['a column to multiply', { t: 'multiply', q: '1234,*56' }, { group: 'verticalMultiply' }, '1,234\n56'],
] as const)('%s', (_, question, options, text) => {
  // Only the text is compared: the `×` of a column to multiply is returned apart, in `sign`.
  // Stepped lines keep their digits without commas.
  expect(composeQuestion(question, options).text).toBe(text)
})

test('a rounded answer follows a sign of its own', () => {
  expect(composeQuestion({ t: 'divide', q: '10,/3' }, {}, { from: 'round' }).text).toBe('10÷3≈')
})

test('the first number has its power or root', () => {
  expect(composeQuestion({ t: 'kf_plus', q: '1234,5', ext: 3 }, {}).mark).toEqual({
    kind: 'root',
    index: '3',
    number: '1,234',
  })
  // The two spaces after 12 are the exponent's room.
  expect(composeQuestion({ t: 'pf_plus', q: '12,5', ext: 2 }, row).text).toBe('12  +5=')
})

test('long rows break at their signs, however often they are laid out', () => {
  const once = addSpace('-12+(-5)-3×4=')
  expect(once.replaceAll('\u00a0', '_')).toBe('-12_+_(-5)_-_3_×_4=')
  // `restart` can lay out a row that already has its spaces, so a second pass must not widen them.
  expect(addSpace(once)).toBe(once)
})

const room = { width: 700, height: 1080, top: 100, bottom: 100 }

test.each([
  ['a small sum stays as it is', { x: 0, y: 0, width: 300, height: 200 }, { scale: 1, x: 200, y: 440 }],
  ['a wide one shrinks', { x: -100, y: 0, width: 1400, height: 200 }, { scale: 0.5, x: 50, y: 490 }],
  ['a high one too', { x: 0, y: 0, width: 300, height: 1760 }, { scale: 0.5, x: 275, y: 100 }],
])('%s', (_, ink, place) => {
  expect(placeStill(ink, room)).toEqual(place)
})

test('a high sum ends above what stands at the bottom', () => {
  const ink = { x: 0, y: 0, width: 300, height: 1680 }
  // Centred, the 840 high sum would begin at 120 and end at 960, past the limit of 940; so it
  // moves up to 100.
  expect(placeStill(ink, { ...room, bottom: 140 })).toEqual({ scale: 0.5, x: 275, y: 100 })
})

test('the lines of a long row shrink only when they are higher than their box', () => {
  expect(placeLines(600, 800, room)).toEqual({ scale: 1, x: 35, y: 145 })
  expect(placeLines(600, 1600, room)).toEqual({ scale: 0.5, x: 185, y: 145 })
})

test('a sum scrolls from the edge of its room until it is out of sight', () => {
  const ink = { x: -100, y: 0, width: 400, height: 580 }
  expect(placeScroll(ink, room, false)).toEqual({ from: { scale: 1, x: 250, y: 1080 }, to: -580 })
  // The ink reaches from -100 to 300, so at -300 its right end is at 0.
  expect(placeScroll(ink, room, true)).toEqual({ from: { scale: 1, x: 250, y: 250 }, to: -300 })
  expect(Math.round(getScrollTotalTime(3000, 1080, 580))).toBe(4611)
})

test.each([
  ['a short product stays as it is', 400, 100, { scale: 1, x: 411 }],
  ['a tall one keeps air above and below', 400, 1600, { scale: 0.5, x: 511 }],
  ['a long one ends before the keys', 2144, 100, { scale: 0.5, x: 0 }],
])('scrolling by, %s', (_, width, height, place) => {
  // The long one could have scale 0.53 by the view's width, but 1072 / 2144 allows only 0.5; it
  // then fills the room, which leaves x at 0.
  expect(fitProduct({ x: 0, y: 0, width, height }, { ...room, width: 1072 }, 1920, 100)).toEqual(place)
})
