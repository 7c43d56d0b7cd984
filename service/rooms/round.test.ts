/*
 * Plays small rounds through the functions of `round.ts` and checks the booking, scoring and order
 * of answers, then tries the wrong answers of simulated classmates. The helpers build settings,
 * blocks, answers and a round already under way; tests change the round's players in place through
 * `takeAnswer`.
 */
import { describe, expect, it } from 'vitest'
import type { QuestionBlock, TemplateSetting } from '#common/wire/questions'
import type { Answer } from '#common/wire/room'
import { seeded } from '../random.ts'
import { wrongAnswer } from './classmates.ts'
import { newRound, nextPlace, ranking, results, takeAnswer } from './round.ts'
import type { Round } from './types.ts'

const setting = (more: Partial<TemplateSetting>): TemplateSetting => ({
  group: 'watch',
  id: 'watch',
  time: 0,
  speed: -1,
  isHorizontal: false,
  showAgainTime: 1,
  score: 10,
  ...more,
})
/**
 * Question `index` adds 1 to its own index, so the answers are '1', '2', '3' and so on.
 */
const block = (count: number, more: Partial<TemplateSetting> = {}): QuestionBlock => ({
  questions: Array.from({ length: count }, (_, index) => ({ t: 'plus', q: `${index},1`, a: `${index + 1}` })),
  templates: setting(more),
})
const answer = (i: number, a: 'T' | 'F', more: Partial<Answer> = {}): Answer => ({
  i,
  a,
  u: '1',
  t: 0,
  ...more,
})

function running(...blocks: QuestionBlock[]): Round {
  // `newRound` leaves the status at INIT, in which `takeAnswer` refuses everything. The ids are
  // out of order, so a ranking cannot come out right by keeping the list as it was.
  return { ...newRound(1, 1, [12, 5, 9], blocks), status: 'RUNNING', startedAt: 1000 }
}
const player = (round: Round, userId: number) => {
  const found = round.players.find(other => other.userId === userId)
  if (!found) throw new Error('no such player')
  return found
}

describe('answers', () => {
  it('rank all players: points, right answers, the earlier last answer, the lower id', () => {
    const round = running(block(5))
    takeAnswer(round, player(round, 12), answer(0, 'T', { u: '1' }), 3000)
    takeAnswer(round, player(round, 9), answer(0, 'T'), 2000)
    takeAnswer(round, player(round, 9), answer(1, 'F', { u: '8' }), 4000)
    // Players 12 and 9 tie on points and right answers. Player 12 leads because his last answer
    // came at 3000, before the 4000 of player 9, whose earlier one at 2000 does not count.
    expect(ranking(round)).toEqual([
      { userId: 12, qright: 1, qwrong: 0, lastU: '1', i: 0, score: 10 },
      { userId: 9, qright: 1, qwrong: 1, lastU: '8', i: 1, score: 10 },
      { userId: 5, qright: 0, qwrong: 0, lastU: '', i: 0, score: 0 },
    ])
    // Times run from the start at 1000, so 3000 becomes 2000. A player without an answer gets
    // undefined, not a negative time.
    expect(results(round).map(({ userId, usetime }) => [userId, usetime])).toEqual([
      [12, 2000],
      [9, 3000],
      [5, undefined],
    ])
  })

  it('count once, however often a page sends them again', () => {
    const round = running(block(5))
    // The first answer stands: the later 'F' for the same place neither adds a wrong one nor takes
    // the points back.
    for (const a of ['T', 'T', 'F'] as const) takeAnswer(round, player(round, 5), answer(0, a), 2000)
    expect(player(round, 5)).toMatchObject({ right: 1, wrong: 0, score: 10 })
  })

  it('are refused before the start, after the close and from a player who has finished', () => {
    const round = running(block(5))
    takeAnswer(round, player(round, 5), answer(0, 'F', { hp: 0 }), 2000)
    takeAnswer(round, player(round, 9), answer(4, 'T', { isEnd: 'T' }), 2000)
    // The place has to be a new one. A repeat of place 0 would return silently, since duplicates
    // are dropped before the check for finished players.
    expect(() => takeAnswer(round, player(round, 5), answer(1, 'T'), 2000)).toThrow('你已完成作答')
    expect(() => takeAnswer(round, player(round, 9), answer(1, 'T'), 2000)).toThrow('你已完成作答')
    for (const status of ['INIT', 'FINISHED', 'DESTORY'] as const) {
      // The copy shares its players with `round`, which does no harm as the refusal comes before
      // any booking.
      const closed = { ...round, status }
      expect(() => takeAnswer(closed, player(round, 12), answer(0, 'T'), 2000)).toThrow('这一轮已经结束')
    }
  })

  it('to a repeated question score like the question it repeats', () => {
    const round = running(block(1, { wQueRedoTime: 1, score: 7 }), block(1, { score: 10 }))
    takeAnswer(round, player(round, 5), answer(0, 'F'), 2000)
    takeAnswer(round, player(round, 5), answer(1, 'F'), 3000)
    // The first wrong answer appends index 0 again; the second appends nothing, as its block sets
    // no `wQueRedoTime`. Place 2 thus leads back to the question worth 7, not 10.
    expect(player(round, 5).list).toEqual([0, 1, 0])
    takeAnswer(round, player(round, 5), answer(2, 'T'), 4000)
    expect(player(round, 5).score).toBe(7)
  })

  it('to places that no question has are kept, and earn nothing', () => {
    const round = running(block(2, { wQueRedoTime: 1 }))
    // None of these places is in the list [0, 1], so `askedAt` finds no question and no points are
    // added.
    for (const place of [2, 99, -1, 0.5]) takeAnswer(round, player(round, 5), answer(place, 'T'), 2000)
    takeAnswer(round, player(round, 5), answer(7, 'F'), 2000)
    // The wrong answer at place 7 adds no repeat either, though the block allows one.
    expect(player(round, 5)).toMatchObject({ score: 0, list: [0, 1], answers: { length: 5 } })
  })

  it('to a screen of several questions lead behind all of them', () => {
    // The screens hold 3, 2 and 1 questions, so they begin at places 0, 3 and 5, and 6 lies just
    // behind the list.
    const round = running(block(3, { group: 'table' }), block(2, { group: 'doubleCal' }), block(1))
    for (const place of [0, 3, 5]) {
      expect(nextPlace(round, player(round, 5))).toBe(place)
      takeAnswer(round, player(round, 5), answer(place, 'T'), 2000)
    }
    expect(nextPlace(round, player(round, 5))).toBe(6)
  })
})

// Covers answers that are not plain numbers: one without digits, some with signs or dots, and one
// too long for a number to hold exactly.
it.each(['7', '10', '99', '3......2', 'E', '-0.5', '123456789012345678901234567890'])(
  'a wrong answer looks like %s but is not it',
  right => {
    // A fixed seed makes a failure repeatable; the 200 tries vary which digit changes and into
    // what.
    const random = seeded(5)
    for (let tries = 0; tries < 200; tries++) {
      const wrong = wrongAnswer(right, random)
      expect(wrong).not.toBe(right)
      expect(wrong).toHaveLength(right.length)
    }
  },
)
