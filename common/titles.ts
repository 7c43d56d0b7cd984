interface ScoreTitle {
  /** The first credit that earns the title. */
  score: number
  title: string
  color: string
}

/** What a student's credit earns, from the lowest; the colours form five bands. */
export const scoreTitleForUser: readonly ScoreTitle[] = [
  { score: 0, title: '计算新苗', color: '#4CAF50' },
  { score: 200, title: '计算新芽', color: '#4CAF50' },
  { score: 600, title: '新起之秀', color: '#4CAF50' },
  { score: 1200, title: '数算新锐', color: '#4CAF50' },
  { score: 2000, title: '计算小能手', color: '#2196F3' },
  { score: 3000, title: '逻辑巧匠', color: '#2196F3' },
  { score: 4400, title: '速算猎手', color: '#2196F3' },
  { score: 6000, title: '策略大师', color: '#2196F3' },
  { score: 8000, title: '计算小高手', color: '#9C27B0' },
  { score: 11000, title: '智算先锋', color: '#9C27B0' },
  { score: 15000, title: '计算小天才', color: '#9C27B0' },
  { score: 20000, title: '数理征服者', color: '#9C27B0' },
  { score: 26000, title: '计算魔法师', color: '#FF9800' },
  { score: 34000, title: '星际算术家', color: '#FF9800' },
  { score: 44000, title: '智慧小超人', color: '#FF9800' },
  { score: 56000, title: '宇宙公式王', color: '#FF9800' },
  { score: 70000, title: '永恒智者', color: '#F44336' },
  { score: 90000, title: '数学守护神', color: '#F44336' },
  { score: 120000, title: '计算宗师', color: '#F44336' },
  { score: 160000, title: '法则掌控者', color: '#F44336' },
]

/** A credit below every title, or none at all, counts as the first. */
const rowOf = (credit: number): number =>
  Math.max(
    scoreTitleForUser.findLastIndex(({ score }) => score <= credit),
    0,
  )

export const getLevelName = (credit: number): string => scoreTitleForUser[rowOf(credit)].title
export const getLevelColor = (credit: number): string => scoreTitleForUser[rowOf(credit)].color

/** How far a credit is on the way to the next title, in percent, and the points still missing. */
export function titleProgress(credit: number): { progressPercentage: number; remainingScore: number } {
  const row = rowOf(credit)
  const from = scoreTitleForUser[row].score
  const to = scoreTitleForUser[row + 1]?.score
  if (to === undefined) return { progressPercentage: 100, remainingScore: 0 }
  return {
    progressPercentage: Math.max(((credit - from) / (to - from)) * 100, 0),
    remainingScore: to - credit,
  }
}
