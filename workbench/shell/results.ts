/*
 * Builds made-up game results for the result panel and its question views. Each item becomes a
 * question with its expected and given answer; result derives the counts from the items' marks and
 * packs the items into one JSON string.
 */
import type { GameResult } from '#common/bridge/methods'

/**
 * Without u the answer counts as right. `more` is spread last, so it can replace u and r.
 */
const item = (q: string, a: string, u = a, more = {}) => ({ q, a, u, r: u === a ? 'T' : 'F', ...more })

function result(mode: string, subFun: string, items: { r: string }[]): GameResult {
  const qright = items.filter(({ r }) => r === 'T').length
  const counts = { qcount: items.length, qright, qwrong: items.length - qright }
  return {
    usetime: 83_400,
    ...counts,
    isSupportRedo: true,
    mode,
    fun: 'custom',
    subFun,
    resultJson: JSON.stringify(items),
  }
}

/**
 * Eight items, four of them with a differing answer: qright 4, qwrong 4.
 */
export const sumsResult = result('mental', 'plus,minus', [
  item('1200,-300,45', '945'),
  item('38,57,-19,6', '82', '72'),
  item('125,*8', '1000'),
  item('(12+3456),/4', '867', '876'),
  item('15', '225', '225', { t: 'pow2' }),
  item('2', '32', '16', { t: 'pf_1', ext: 5 }),
  item('343', '7', '7', { t: 'sqrt3' }),
  item('144', '12', '14', { t: 'sqrt2' }),
])

export const lostResult: GameResult = { ...sumsResult, isSuccess: 'F' }

/**
 * Replaces both the given answer and the mark, since comparing a with this JSON text would give F.
 */
const typed = (ua: object, r: string) => ({ u: JSON.stringify({ ua }), r })

/**
 * The fourth item stays right through typed's T, so the counts are 5 right and 1 wrong.
 */
export const tableResult = result('table', 'table', [
  item(
    '120,35',
    '155',
    '',
    typed({ n03: '1,070', n13: '90', n20: '155', n21: '950', n22: '', n23: '1,159' }, 'F'),
  ),
  item('900,50', '950'),
  item('50,4', '54'),
  item('1,2', '3', '', typed({ n03: '9', n13: '12', n20: '3', n21: '7', n22: '11', n23: '21' }, 'T')),
  item('3,4', '7'),
  item('5,6', '11'),
])

export const placesResult = result('wsrs', 'plus', [item('3', '3'), item('5', '5', '4')])
