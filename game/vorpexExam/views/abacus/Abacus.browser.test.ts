/*
 * Runs the abacus on a real stage: bead colours, the sign, taps and reuse. One board is taken from
 * the pool before each test and given back after it, so the tests also show that `init` and
 * `clear` leave nothing behind from an earlier use.
 */
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest'
import { pool, stage, startStage, type Text } from '#stage'
import { tap } from '#stage/testing'
import { $_RANK } from '../../state/round.ts'
import { setGlobalColorType } from '../../state/theme.ts'
import { Abacus } from './Abacus.ts'
import { recycle, takeAbacus } from './pooled.ts'

/**
 * Shortens each skin to its colour, one list for each rod: "img/bead_red.png" becomes "red".
 */
const skins = (abacus: Abacus) =>
  abacus.beads.map(rod => rod.map(({ skin }) => skin.replace(/img\/bead_?-?|\.png/g, '')))

let abacus: Abacus
beforeAll(() => startStage({ background: '#0a1f34' }))
beforeEach(() => {
  abacus = stage.addChild(pool.take('abacus', () => new Abacus()))
  abacus.set({ x: 200, y: 100 })
})
// The contest and the board are both shared with later tests; the board is cleared before it
// returns to the pool.
afterEach(() => {
  Object.assign($_RANK, { matchId: '' })
  abacus.clear()
  pool.give('abacus', abacus.removeSelf())
})

// Each inner list is a digit's rod: 7 takes three beads, the five and two ones.
test.each([
  ['12.5', '', '', [['white'], ['red', 'white'], ['white']]],
  ['7', 'blue-green', '', [['green', 'blue', 'green']]],
  ['12', 'blue-green', '297', [['red'], ['blue', 'red']]],
])('%s in the colours "%s" of contest "%s"', (value, colors, matchId, expected) => {
  Object.assign($_RANK, { matchId: matchId })
  abacus.init(value, false, colors)
  expect(skins(abacus)).toEqual(expected)
})

test('in the light theme the beam is light on a dark sheet alone', () => {
  setGlobalColorType(1)
  const colors = [true, false].map(isOnDark => {
    const board = takeAbacus(isOnDark)
    const { lineColor } = board
    recycle([board])
    return lineColor
  })
  // Set back before the expectation, so that a failure can't leave the light theme to later tests.
  setGlobalColorType(0)
  expect(colors).toEqual(['#ffffff', '#000'])
})

test('a shown sign stands at the left; the next use has none', () => {
  abacus.init('-30', true)
  expect(abacus.beads.map(rod => rod.length)).toEqual([3, 0])
  expect([abacus.contentWidth, abacus.contentHeight]).toEqual([402, 557])
  const sign = abacus.children.at(-1) as Text
  expect([sign.text, sign.x, sign.y]).toEqual(['-', -160, 178.5])
  abacus.init('4')
  expect([abacus.children.length, sign.parent]).toEqual([1, undefined])
})

test('taps set beads as fingers do, and the board says their value', () => {
  abacus.drawingBoard(5, ['12.34'])
  expect(abacus.val).toBe('0')
  const tapBead = (power: number, line: number) => {
    const { x, y } = abacus.findBeadsByColumn(power)[line].toStage({ x: 90, y: 50 })
    tap(x, y)
    return abacus.val
  }
  // On the ones rod the five gives 5, the third lower bead brings up three, and tapping the second
  // drops it and the third: 5 + 1 = 6.
  expect([tapBead(0, 1), tapBead(2, 0), tapBead(2, 3), tapBead(2, 2)]).toEqual([
    '0.01',
    '5.01',
    '8.01',
    '6.01',
  ])
  abacus.isDrawEnabled = false
  expect(tapBead(2, 0)).toBe('6.01')
  const [upper, first, second] = abacus.findBeadsByColumn(2)
  expect([upper.isDrew, first.isDrew, second.isDrew]).toEqual([true, true, false])
  expect([first.skin, second.skin]).toEqual(['img/bead_red.png', 'img/bead-empty2.png'])
})

test('a widget used again has its own size and no taps', () => {
  abacus.drawingBoard(2)
  abacus.setScale(0.5)
  expect([abacus.contentWidth, abacus.spaceLeft, ...abacus.beadXPoints]).toEqual([198, 50, 96.5, 198])
  abacus.clear()
  abacus.init('1')
  expect([abacus.scaleX, abacus.contentWidth, abacus.spaceLeft]).toEqual([1, 196, 100])
  tap(300, 290)
  expect(abacus.val).toBe('1')
})
