/*
 * Replays rows of answers against the skills of role sheets, and checks which skill fires and what
 * each still needs afterwards; stored counts are tested on their own.
 */
import { expect, test } from 'vitest'
import { traveler } from '../Roles/sheets/fighters.ts'
import { cannon, thrower } from '../Roles/sheets/machines.ts'
import { type Charge, counted, readySkill, storedCount, withCount } from './counting.ts'

/** The skill that each answer ("+" right, "-" wrong) fires, and the counts after the last. */
function play({ skills }: typeof thrower, answers: string, canFire = (_skill: number) => true) {
  const charges: Charge[] = skills.map(({ type, count = 0 }) => ({ type, count, maxCount: count }))
  const fired = [...answers].map(answer => {
    const pick = answer === '+' ? readySkill(charges, canFire) : -1
    // The fired skill goes back to its full count without counting the answer that fired it; the
    // others do count it.
    for (const [index, charge] of charges.entries())
      charge.count = index === pick ? charge.maxCount : counted(charge, answer === '+')
    return pick < 0 ? '-' : pick
  })
  return [fired.join(''), charges.map(({ count }) => count)]
}

test.each([
  [
    'the higher of two ready skills fires, and the lower waits',
    thrower,
    '+++++++++',
    '000102013',
    [0, 2, 2, 8],
  ],
  ['a wrong answer breaks a run, but not one that is complete', thrower, '+++-+', '000-1', [0, 3, 4, 7]],
  ['wrong answers take nothing from a sum', cannon, '+-+-++', '0-0-01', [0, 3, 16]],
])('%s', (_, sheet, answers, fired, counts) => expect(play(sheet, answers)).toEqual([fired, counts]))

test('a skill that is barred stays ready and lets the lower ones fire', () => {
  // Skill 1 needs three right answers and fires on the fourth, so 20 answers make five rounds,
  // while skill 2 ends at 0, ready but held back.
  const [fired, counts] = play(traveler, '+'.repeat(20), skill => skill !== 2)
  expect([fired, counts]).toEqual(['0001'.repeat(5), [0, 3, 0]])
})

test('stored counts are filled up on the way to a skill, and taken only where they fit', () => {
  expect(withCount({}, 2, { type: 'acc', count: 7, maxCount: 15 })).toEqual([15, 15, 7])
  const stored = [15, 2, '1', -1]
  // With a full count of 3, 15 is too large, '1' is text, -1 is negative and slot 4 is empty; only
  // the 2 passes.
  expect([0, 1, 2, 3, 4].map(index => storedCount(stored, index, 3))).toEqual([
    undefined,
    2,
    undefined,
    undefined,
    undefined,
  ])
})
