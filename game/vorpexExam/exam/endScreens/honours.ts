import { answeredBy } from '../../state/ranking.ts'
import type { RankRow } from '../../state/round.ts'

/** A player on the end screen of two teams. */
export interface HonourRow extends RankRow {
  /** Whole percent. */
  accuracy: number
  totalQuestions: number
  /** Seconds in all, and for each answer. */
  totalTime: number
  averageTime: number
  totalTimeStr: string
  hasHonor?: boolean
}

/** Seconds. */
export const calculateTotalAnswerTime = ({ usetime }: RankRow): number => (usetime ?? 0) / 1000

/** "01:15.250" */
export function formatTime(seconds: number): string {
  // In whole milliseconds first: 1.001 mod 1 falls short of 0.001.
  const time = Math.floor(seconds * 1000 + 1e-6)
  const padded = (value: number, length: number) => String(Math.floor(value)).padStart(length, '0')
  return `${padded(time / 60_000, 2)}:${padded((time / 1000) % 60, 2)}.${padded(time % 1000, 3)}`
}

export function withMerits(row: RankRow): HonourRow {
  const [totalQuestions, totalTime] = [answeredBy(row), calculateTotalAnswerTime(row)]
  return {
    ...row,
    totalQuestions,
    totalTime,
    averageTime: totalTime / (totalQuestions || 1),
    accuracy: Math.round((100 * row.right) / (totalQuestions || 1)),
    totalTimeStr: formatTime(totalTime),
  }
}

/** Of rows in the order of the end screen. */
export function findHighestScoreStudent(rows: readonly HonourRow[]): HonourRow | undefined {
  const earlier = (a: RankRow, b: RankRow) =>
    a.lastModifyTime && b.lastModifyTime ? b.lastModifyTime - a.lastModifyTime || b.id - a.id : 0
  const lead = (a: RankRow, b: RankRow) => a.score - b.score || answeredBy(a) - answeredBy(b) || earlier(a, b)
  return rows.reduce((best, row) => (lead(row, best) > 0 ? row : best), rows[0])
}

export const compareByPriority = (a: HonourRow, b: HonourRow): number =>
  b.totalQuestions - a.totalQuestions || a.totalTime - b.totalTime || a.id - b.id

/** The first of those who are as good as the best and have no honour yet, or else the best. */
function holderAmong(
  ordered: readonly HonourRow[],
  merit: (row: HonourRow) => unknown,
): HonourRow | undefined {
  return ordered.find(row => !row.hasHonor && merit(row) === merit(ordered[0])) ?? ordered[0]
}

export function findHighestAccuracyStudent(rows: readonly HonourRow[]): HonourRow | undefined {
  const ordered = rows.filter(answeredBy).sort((a, b) => b.accuracy - a.accuracy || compareByPriority(a, b))
  return holderAmong(ordered, ({ accuracy }) => accuracy)
}

/**
 * Averages within a second of the best count as equal. Measuring all from the best, not pair by pair, gives one order
 * whatever way a browser sorts.
 */
export function findFastestStudent(rows: readonly HonourRow[]): HonourRow | undefined {
  const candidates = rows.filter(answeredBy)
  const best = Math.min(...candidates.map(({ averageTime }) => averageTime))
  const ordered = candidates.filter(({ averageTime }) => averageTime - best <= 1).sort(compareByPriority)
  return holderAmong(ordered, ({ averageTime }) => averageTime.toFixed(5))
}
