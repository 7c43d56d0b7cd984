/*
 * Checks the page's rules by tables of inputs and expected results: the rounding mark, the
 * permission to play a sound, directions on the screen, and the cutting and sizing of texts. The
 * sound rule reads the shared `$_RANK`, so its tests write to that object and it is put back after
 * each one; the others get all they need as arguments.
 */
import { afterEach, expect, test } from 'vitest'
import { countStrToBit, findCenterSpace, fitText } from '#shared/text/textFit'
import { $_RANK } from '../state/round.ts'
import { method } from './method.ts'
import { Util } from './Util.ts'

const { viewPoint } = $_RANK
// Empty settings forbid nothing, so no test inherits a muted sound.
afterEach(() => Object.assign($_RANK, { viewPoint, musicSettings: {} }))

test.each([
  [{ from: 'round' }, true],
  [{ from: 'custom', type: 'divide', decimal1: 0, decimal2: 0 }, false],
  [{ from: 'custom', type: 'divide', decimal1: 0, decimal2: 1 }, true],
  [{ from: 'custom', type: 'a_clear_divide', divisible: '-1' }, true],
  [{ from: 'custom', type: 'multiply', decimal1: 1, decimal2: '-1' }, false],
  [{ from: 'custom', type: 'multiply', decimal1: 2, decimal2: -1 }, true],
  [{ from: 'custom', type: 'a_clear_multiply', ncount: 3, decimal: 1 }, true],
  [{ from: 'custom', type: 'plus', decimal1: 5 }, false],
])('%j has a rounded answer: %s', (qparams, isRounded) => {
  expect(Util.replaceEqualSign(qparams, '7÷3')).toBe(isRounded ? '7÷3≈' : '7÷3')
})

// A missing switch counts as on, and `mute` silences the student's side only.
test.each([
  ['student', { student: { clickSound: true, mute: true } }, false],
  ['student', { student: { clickSound: false } }, false],
  ['student', { teacher: { clickSound: false } }, true],
  ['teacher', { teacher: { clickSound: false } }, false],
  ['teacher', { student: { mute: true } }, true],
] as const)('for a %s the sounds %j let a click be heard: %s', (viewPoint, musicSettings, isHeard) => {
  Object.assign($_RANK, { viewPoint, musicSettings })
  expect(method.checkAllowToPlay('clickSound')).toBe(isHeard)
})

test('directions count clockwise from straight up; a third corner makes a triangle equilateral', () => {
  const from = { x: 0, y: 0 }
  const angles = [
    [10, 0],
    [0, 10],
    [-10, 0],
    [0, -10],
    [0, 0],
  ].map(([x, y]) => method.getAngleForScreenCoordinates(from, { x, y }))
  // On the screen y grows downwards, so [0, 10] lies below and gives 180. Equal points have no
  // direction and give 0.
  expect(angles).toEqual([90, 180, 270, 0, 0])
  const { x, y } = method.findEquidistantPoint(from, { x: 10, y: 0 }, 60)
  // The corner lies above the line, at y = 0 - 10 × sin 60°, about -8.66.
  expect([x, y]).toEqual([expect.closeTo(5), expect.closeTo(-8.66, 2)])
})

test('texts are cut at the space nearest to their middle', () => {
  // The parts are named by length, not by place: 'ef' stands last in its text, 'a' first.
  expect(['ab cd ef', 'abc de', ' abc ', 'a b', 'a   bcd'].map(findCenterSpace)).toEqual([
    { index: 2, shortStr: 'ef', longStr: 'ab cd' },
    { index: 1, shortStr: 'de', longStr: 'abc' },
    { index: 0, shortStr: 'ab', longStr: 'abc' },
    { index: 1, shortStr: 'a', longStr: 'b' },
    { index: 3, shortStr: 'a', longStr: 'bcd' },
  ])
  // Chinese and Korean characters and the full-width mark count two each, the others one, 14 in
  // all.
  expect(countStrToBit('练习 ABC한글！')).toBe(4 + 1 + 3 + 4 + 2)
})

test.each([
  ['fits', 'Start game', 50, {}, { size: 50 }],
  ['shrinks', 'Start game', 100, {}, { size: 80 }],
  ['shrinks by its width alone', 10, 100, {}, { size: 80 }],
  ['keeps a least size', 'Start game', 100, { min_size: 90 }, { size: 90 }],
  [
    'breaks before it gets too small',
    'Waiting for the teacher to start',
    60,
    { autoWarp: true, originFontSize: 60 },
    { size: 50, lines: ['Waiting for the', 'teacher to start'] },
  ],
  [
    'breaks at a size of its own',
    'Start game',
    100,
    { autoWarp: true, originFontSize: 100, wrapOnFontSizeLessThan: 80, max_size_when_wrap: 70 },
    { size: 70, lines: ['Start', 'game'] },
  ],
])('a text %s', (_, text, size, options, fit) => {
  // The sizes agree with half the font size for each unit of width: ten units fill 400 at size 80,
  // and the sixteen of 'teacher to start' fill it at 50.
  expect(fitText(text, size, 400, options)).toEqual(fit)
})
