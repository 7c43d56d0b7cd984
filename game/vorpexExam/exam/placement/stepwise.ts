/*
 * Finds how many numbers of each width a pupil can add up, by a search over a grid of marks: ''
 * for open, 'G' for under way, 'T' for passed and 'F' for failed. book() counts answers on the
 * current cell and, once it is decided, spreads the verdict to easier or harder cells. The next
 * plan() sees that verdict and moves to another cell, so plan() has side effects and belongs once
 * before each answer. The test ends when no open cell of two or more numbers is left.
 */
import { getLang } from '../../lang.ts'
import { type Mark, $_mathod_cache as test } from './cache.ts'
import type { TestKind } from './testKind.ts'

const secondsPerDigit = 2

function verdictOfCell(): Mark {
  const { rightCount, wrongCount, rightStandard, wrongStandard } = test.normalModeOrderRuleCache
  if (rightCount >= rightStandard) return 'T'
  return wrongCount >= wrongStandard ? 'F' : 'G'
}

/** The next count lies between the last one passed and the first one failed: a milestone, or else the middle. */
function moveOn(): void {
  const cell = test.normalModeOrderRuleCache
  const { userLevel, maxPlace, maxNcCount, testNcountArr } = test.normalModeOrderRuleConfig
  const left = userLevel[cell.placeIndex - 1]
  // A width is left once its row has no open cell and at least one pass.
  if (!left.includes('') && left.includes('T')) cell.placeIndex = Math.min(maxPlace, cell.placeIndex + 1)

  const row = userLevel[cell.placeIndex - 1]
  const narrower = userLevel[cell.placeIndex - 2]
  // Indexes are one less than counts. With 5 passed and 10 failed, the last 'T' is at 4 and the
  // first 'F' at 9, so least is 6, most is 9, and without a milestone between them the middle is
  // 7.
  const least = Math.max(2, row.lastIndexOf('T') + 2)
  const most = row.includes('F') ? row.indexOf('F') : maxNcCount
  // A wider row starts from the largest milestone below what the narrower one reached; the first
  // row has no such limit and takes the smallest that fits.
  const passedBefore = narrower ? Math.max(2, narrower.lastIndexOf('T') + 1) : Number.POSITIVE_INFINITY
  const milestone = (narrower ? testNcountArr.toReversed() : testNcountArr).find(
    count => count < passedBefore && count >= least && count <= most,
  )
  cell.ncCountIndex = milestone ?? Math.floor((least + most) / 2)
  // Without this the old verdict would still stand, and the next plan() would move on again.
  cell.rightCount = cell.wrongCount = 0
}

/** A grid of the width of the numbers by their count, decided cell by cell. */
export const stepwise: TestKind = {
  plan() {
    const cell = test.normalModeOrderRuleCache
    const { userLevel, testNcountArr } = test.normalModeOrderRuleConfig
    // A negative placeIndex means that the test has not begun.
    if (cell.placeIndex < 0) Object.assign(cell, { placeIndex: 1, ncCountIndex: testNcountArr[0] })
    if (verdictOfCell() !== 'G') moveOn()
    const { placeIndex: width, ncCountIndex: count } = cell
    userLevel[width - 1][count - 1] = 'G'
    const param = { from: 'custom', type: 'plus', qcount: 1, [`place${width}`]: count }
    return { param, tn: secondsPerDigit, n: width * count, t: secondsPerDigit * width * count }
  },

  book({ isRight, time }) {
    const cell = test.normalModeOrderRuleCache
    const { userLevel, userTime } = test.normalModeOrderRuleConfig
    const [row, column] = [cell.placeIndex - 1, cell.ncCountIndex - 1]
    test.continuityRightCount = isRight ? test.continuityRightCount + 1 : 0
    if (isRight) {
      const count = ++cell.rightCount
      // A running mean over right answers alone: 4000 and then 6000 give 5000.
      userTime[row][column] = Math.round((userTime[row][column] * (count - 1) + time) / count)
    } else cell.wrongCount++

    // Who can do a cell can do all that are easier, and who can't can do none that is harder.
    const verdict = verdictOfCell()
    // The end of fill() is exclusive, hence column + 1 to include this cell.
    if (verdict === 'T') for (const marks of userLevel.slice(0, row + 1)) marks.fill('T', 0, column + 1)
    else if (verdict === 'F') for (const marks of userLevel.slice(row)) marks.fill('F', column)
    else userLevel[row][column] = 'G'
  },

  /** One number alone is no sum. */
  isOver: () => test.normalModeOrderRuleConfig.userLevel.every(row => !row.includes('', 1)),

  title() {
    const { placeIndex, ncCountIndex } = test.normalModeOrderRuleCache
    const width = getLang('【-x1-】位', { customize: [placeIndex] })
    return `${getLang('当前题型：')}${width}${getLang('【-x1-】笔', { customize: [ncCountIndex] })}`
  },

  result() {
    const { userLevel, userTime } = test.normalModeOrderRuleConfig
    return ['setAiTestMsg', { userLevel, userTime, rule: test.rule }]
  },
}
