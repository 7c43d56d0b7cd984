/*
 * Checks the naming of abacus moves directly, then whether sums made for a named move contain it.
 * The running total before a term, together with that term, decides the move, so both later tests
 * replay each sum term by term.
 */
import { expect, test } from 'vitest'
import { catalogs } from '../data/catalog.ts'
import { seeded } from '../random.ts'
import { makeQuestions } from './generator.ts'
import { moveOf } from './moves.ts'

test.each([
  [1, 3, 'direct'],
  [2, 5, 'direct'],
  [3, 2, '+2=+5-3'],
  [6, -4, '-4=-5+1'],
  [8, 4, '+4=+10-6'],
  [4, 7, '+7=+10-3'],
  [5, 7, '6-9:+7'],
  [11, -7, '-7=-10+3'],
  [12, -7, '6-9:-7'],
])('%d and %d take the move %s', (total, term, move) => expect(moveOf(total, term)).toBe(move))

test('each move of the catalogue gets sums that need it', () => {
  for (const { type } of catalogs.flatMap(({ types }) => types)) {
    // "50-40:-10" gives 50 and 40; a name like "+2=+5-3" does not match and leaves both undefined.
    const [, from, to] = /^(\d{2,3})-(\d+)/.exec(type) ?? []
    const params = { type, qcount: 20, ...(from ? { place1: 2, place2: 1 } : { place1: 3 }) }
    for (const { q } of makeQuestions(params, seeded(1))) {
      let total = 0
      const steps = q
        .split(',')
        .map(Number)
        .map(term => {
          total += term
          // Cuts the totals before and after to tens: 52 - 8 = 44 becomes "50,40".
          return from
            ? [total - term, total].map(each => each - (each % 10)).join()
            : moveOf(total - term, term)
        })
      expect(steps, `${type}: ${q}`).toContain(from ? `${from},${to}` : type)
    }
  }
})

test.each([{ place1: 3 }, { place1: 2, place2: 1 }])('sums within 0 to 4 never carry, of %o', places => {
  for (const { q } of makeQuestions({ type: '+-:0-4', qcount: 50, ...places }, seeded(2))) {
    const [first, ...terms] = q.split(',').map(Number)
    let units = first % 10
    for (const term of terms) {
      units += term
      expect(units >= 0 && units < 5, q).toBe(true)
    }
  }
})
