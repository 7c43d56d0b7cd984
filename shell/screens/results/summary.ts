import { numberOf } from '#common/read'
import type { ScreenLookup } from '../../core/screenLang.ts'

export interface SummaryRow {
  label: string
  value: string
  color: string
}

const colors = { usual: '#3B4E5C', right: '#25BC00', wrong: '#EE284F' }
const counts = {
  qright: ['答对', colors.right],
  qwrong: ['答错', colors.wrong],
  qcount: ['总题数', colors.usual],
} as const

/** Seconds a question, to hundredths. */
export function calculateAverageTime(ms: number, count: number): number {
  if (!count) return 0
  const seconds = Math.floor(ms / 1000)
  const thousandths = Math.round(((seconds % count) * 1000 + (ms % 1000)) / count)
  return (Math.floor(seconds / count) * 100 + Math.round(thousandths / 10)) / 100
}

export function timeText(ms: number, getLang: ScreenLookup): string {
  const seconds = Math.max(0, Math.floor(ms / 1000)) || 0
  return getLang('【-x1-】 分 【-x2-】 秒', { customize: [Math.floor(seconds / 60), seconds % 60] })
}

/** What a game says of its run, in the order in which it says it. */
export function summaryRows(result: Readonly<Record<string, unknown>>, getLang: ScreenLookup): SummaryRow[] {
  const row = (label: string, value: string, color: string = colors.usual) => ({
    label: `${getLang(label)}：`,
    value,
    color,
  })
  return Object.entries(result).flatMap(([name, given]) => {
    const value = numberOf(given)
    if (name === 'qright' || name === 'qwrong' || name === 'qcount') {
      const count = getLang('【-x1-】 题', {
        customize: [value],
        ignoreSpace: true,
        returnSelfIfCN: 'always',
      })
      return [row(counts[name][0], count, counts[name][1])]
    }
    if (name !== 'usetime') return []
    const questions = numberOf(result.qcount)
    const average = row('平均用时', `${calculateAverageTime(value, questions)} ${getLang('秒/题')}`)
    return [row('总用时', timeText(value, getLang)), ...(value && questions ? [average] : [])]
  })
}
