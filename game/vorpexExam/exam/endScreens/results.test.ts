/*
 * Checks the figures behind the end screens of team rounds: who gets which honour, how times are
 * written, how teams rank and how castle shares are split. Each case gives only the values that
 * matter to it, and the helper fills in the rest.
 */
import { expect, test } from 'vitest'
import { nobody } from '../../state/ranking.ts'
import type { RankRow } from '../../state/round.ts'
import {
  findFastestStudent,
  findHighestAccuracyStudent,
  findHighestScoreStudent,
  formatTime,
  withMerits,
} from './honours.ts'
import { convertToTeamRankList, withShares } from './results.ts'

const row = (id: number, more: Partial<RankRow> = {}) => withMerits({ ...nobody, id, group: 1, ...more })

// Nothing separates the two players, so the first in the list keeps the top score. The other two
// honours look only at players who have answered.
test('a team without answers has a top score and no other honour', () => {
  const team = [row(2), row(1)]
  const holders = [findHighestScoreStudent, findHighestAccuracyStudent, findFastestStudent].map(
    find => find(team)?.id,
  )
  expect(holders).toEqual([2, undefined, undefined])
})

test('of those who are as accurate, one without an honour gets it', () => {
  // The accuracies are 100, 100 and 12.5, the last rounded up to 13. Where only the worse player
  // is unmarked, the best one takes a second honour.
  const [best, equal, worse] = [row(1, { right: 8 }), row(2, { right: 4 }), row(3, { right: 1, wrong: 7 })]
  best.hasHonor = true
  expect([
    findHighestAccuracyStudent([best, equal, worse]),
    findHighestAccuracyStudent([best, worse]),
  ]).toEqual([equal, best])
  expect(worse.accuracy).toBe(13)
})

test('within a second of the fastest, more answers win, in whatever order the players come', () => {
  // The averages are 3, 3.8 and 4.6 seconds. The third is 1.6 from the best and drops out, though
  // it is only 0.8 from the second. Of the two left, 11 answers beat 10.
  const team = [3000, 3800, 4600].map((each, k) => row(k + 1, { right: 10 + k, usetime: each * (10 + k) }))
  for (const order of [team, team.toReversed(), [team[1], team[2], team[0]]])
    expect(findFastestStudent(order)?.id).toBe(2)
})

test('times are written to the millisecond', () => {
  // Minutes don't roll over into hours: 3600 seconds stay "60:00.000".
  expect([75.25, 3600, 1.001].map(formatTime)).toEqual(['01:15.250', '60:00.000', '00:01.001'])
})

test('teams rank by points, then by answers', () => {
  // Groups 0 and 1 fall into one team, whose 20 + 10 points draw level with the 30 of group 12.
  const teams = convertToTeamRankList([
    row(1, { group: 12, score: 30, right: 6 }),
    row(2, { group: 0, score: 20, right: 4 }),
    row(3, { group: 3, groupName: '猛虎', score: 10 }),
    row(4, { group: 1, score: 10, wrong: 4 }),
  ])
  expect(teams.map(({ rank, name, score }) => [rank, name, score])).toEqual([
    [1, '蓝队', 30],
    [2, '红队', 30],
    [3, '猛虎', 10],
  ])
})

test('the shares of the castle leave out strangers, and divide by no 0', () => {
  // Player 9 has no row, so each of the other three holds 1 of 3. Player 4 has a row but no result
  // and gets 0.
  const results = [1, 2, 3, 9].map(userId => ({ userId, totalAtk: 1, controlDuration: 0 }))
  const rows = withShares([row(1), row(2), row(3), row(4)], results)
  expect(rows.map(({ damageRate, controlRate }) => [damageRate, controlRate])).toEqual([
    [33.3, 0],
    [33.3, 0],
    [33.3, 0],
    [0, 0],
  ])
})
