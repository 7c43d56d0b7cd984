import { log } from '#common/log'
import {
  anyScore,
  type Bands,
  bandOf,
  drawSumType,
  drawTn,
  math_roundToFixed,
  math_weightedRandomIndex,
  method__allocatePoints,
  placesOf,
  method__mode_watch_calculateUnknown as solve,
  tnArr,
  typeM,
} from '#common/placement'

const limits = [10, 30, 60, 80, 90, 100, 120, 160, 200, 250, 300, 350, 400, 450, 500, 550, 600]
const levelScores = [24624, 17280, 9176, 9159 * 0.8, 5685.6, 4251.2, 2376, 1590.4, 959.2, 484]
const rankScores = [103761, 85785, 75431, 65301, 55440, 48550, 41769, 36001, 30336, 24806]

const $MathodCache2 = {
  /** Seconds per digit for numbers of 1 to 20 digits. */
  watch_strokes_stander: [
    2, 1.8, 1.5, 1, 0.6, 0.5, 0.4, 0.4, 0.4, 0.3, 0.3, 0.3, 0.2, 0.2, 0.2, 0.1, 0.1, 0.1, 0.1, 0.1,
  ],
  /** A score above `score` allows numbers of `maxPlace` digits. */
  watchLimit: limits.map((thousands, i) => ({ score: thousands * 1000, maxPlace: 4 + i })),
  /** Both from the highest down. */
  watch_score_level_stander: levelScores.map((score, i) => ({
    level: i + 1,
    score,
    levelname: `${i + 1}级`,
  })),
  rank_2020_stander: rankScores.map((score, i) => ({
    rank: 10 - i,
    score,
    rankname: `${'十九八七六五四三二初'[i]}段`,
  })),
}

/** What a student can do: `strokes` numbers of `place` digits, `n` digits in all, at `tn` seconds each and `t` in all. */
export interface LevelRow {
  text: string
  place: number
  strokes: number
  n: number
  tn: number
  t: number
}

const mostStrokes = 20
/** No question is easier than that of this score. */
const leastScore = 200
const meanFactor = (typeM.plus + typeM.minus) / 2

function levelRow(score: number, place: number, strokes: number, timed = place * strokes): LevelRow {
  const n = place * strokes
  const tn = solve(meanFactor, score, n)
  return { text: `${place}位${strokes}笔`, place, strokes, n, tn, t: tn * timed }
}

function levelRows(score: number): LevelRow[] {
  const longest = $MathodCache2.watchLimit.findLast(limit => limit.score < score)?.maxPlace ?? 3
  const rows: LevelRow[] = []
  for (let place = 1; place <= longest; place++) {
    const digits = Math.floor(solve(meanFactor, score, null, $MathodCache2.watch_strokes_stander[place - 1]))
    const strokes = Math.floor(digits / place)
    if (strokes <= 1) break
    if (strokes <= mostStrokes) rows.push(levelRow(score, place, strokes, digits))
    else {
      const capped = levelRow(score, place, mostStrokes)
      rows.push({ ...capped, t: Math.max(capped.t, 2) })
    }
  }
  if (rows.length) return rows
  const easiest = levelRow(score, 1, 2)
  // The formula has no time for a score that two digits bring by themselves.
  return [easiest.tn > 0 && Number.isFinite(easiest.tn) ? easiest : levelRow(leastScore, 1, 2)]
}

type DanItem = readonly [digits: number, questions: number, withMinus: number]

/** What each dan's test asks beyond the two items of all. */
const danTests: readonly (readonly DanItem[])[] = [
  [],
  [[65, 1, 0]],
  [[65, 2, 0]],
  [[65, 3, 0]],
  [[65, 4, 1]],
  [[65, 5, 2]],
  [
    [65, 5, 2],
    [90, 1, 0],
  ],
  [
    [65, 5, 2],
    [90, 2, 0],
  ],
  [
    [65, 5, 2],
    [90, 3, 0],
  ],
  [
    [65, 5, 2],
    [90, 3, 0],
    [120, 1, 1],
  ],
]

const danSeconds = 300

function meanScore(more: readonly DanItem[]): number {
  const items: DanItem[] = [[35, 5, 2], [40, 5, 2], ...more]
  const total = (of: (item: DanItem) => number) => items.reduce((sum, item) => sum + of(item), 0)
  const tn = danSeconds / total(([digits, questions]) => digits * questions)
  const score = total(
    ([digits, questions, withMinus]) =>
      solve(typeM.plus, null, digits, tn) * (questions - withMinus) +
      solve(typeM.minus, null, digits, tn) * withMinus,
  )
  return score / total(([, questions]) => questions)
}

const even = (count: number): number[] => Array.from({ length: count }, () => 1)

/** The longest numbers of a question: the shortest such length, and the weights from there on. */
const lengthBands: Bands<readonly [from: number, weights: readonly number[]]> = [
  [5000, [2, even(4)]],
  [10_000, [3, [2, 2, 2, 2, 1, 1, 1, 1]]],
  [15_000, [4, [2, 2, 2, 2, 1, 1, 1]]],
  [40_000, [5, even(6)]],
  [100_000, [5, even(9)]],
  [anyScore, [10, even(6)]],
]

/** How many numbers there are of each length; half of all questions keep to the longest. */
function drawCounts(score: number, digits: number): number[] {
  const [from, weights] = bandOf(lengthBands, score)
  const longest = from + math_weightedRandomIndex(weights)
  const falling = Array.from({ length: longest }, (_, i) => longest - i)
  const narrower = math_weightedRandomIndex([(longest * (longest + 1)) / 2, ...falling])
  return method__allocatePoints(digits, longest, narrower)
}

/** The formulas of the placement test for numbers that are read. */
export const AiTestMethod = {
  typeM,
  tnArr,
  tnType: 'random',
  $MathodCache2,
  method__mode_watch_calculateUnknown: solve,

  /** Level 1 is the highest; 0 is below all. */
  method__get_user_level(score = 1000, mode = 'watch'): { msg: LevelRow[]; level: number } {
    if (mode !== 'watch') return { msg: [], level: 0 }
    const reached = $MathodCache2.watch_score_level_stander.find(row => row.score <= score)
    return { msg: levelRows(score), level: reached?.level ?? 0 }
  },

  method__get_user_rank(score = 1000): { msgText: string; level: number } | undefined {
    const reached = $MathodCache2.rank_2020_stander.find(row => row.score <= score)
    return reached && { msgText: reached.rankname, level: reached.rank }
  },

  /** The request for one question of about this score, and its description. */
  method__get_ques(given = 1000) {
    const score = Math.max(given, leastScore)
    const drawnTn = drawTn(score)
    const type = drawSumType(score)
    const n = Math.max(2, Math.round(solve(typeM[type], score, null, drawnTn)))
    const tn = Math.round(solve(typeM[type], score, n) * 100) / 100
    const counts = drawCounts(score, n)
    const numbers = counts.flatMap((count, i) => (count ? [`${i + 1}位${count}笔`] : [])).join('+')
    return {
      param: { from: 'custom', type, qcount: 1, ...placesOf(counts) },
      paramToText: `${numbers}，${type === 'plus' ? '连加' : '加减'}，${math_roundToFixed(tn * n, 2)}秒(${tn}秒/字)`,
    }
  },

  /** Writes the scores to the log that the dan thresholds are rounded from. */
  getRankScore(): void {
    danTests.forEach((test, i) => {
      log.info(`2020段位鉴定${i ? i + 1 : '初'}段需要的分数为：${meanScore(test)}；`)
    })
  },
}
