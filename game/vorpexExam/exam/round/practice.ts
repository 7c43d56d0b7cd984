import { answeredBy } from '../../state/ranking.ts'
import { type RankRow, RobotConfig } from '../../state/round.ts'

type Action = RankRow['action'][number]

export const isRobot = ({ robot }: RankRow): boolean => robot === 'T'

/** When and how a robot answers so many questions, from `start` on. Each has a skill and a pace of its own. */
export function robotSchedule(count: number, start: number, random = Math.random): Action[] {
  const { accuracyBase, accuracyFloat, answerTimeBase, answerTimeFloat, answerTimeOnceFloat } = RobotConfig
  const accuracy = random() * accuracyFloat + accuracyBase
  const step = random() * answerTimeBase + answerTimeFloat
  let t = start
  return Array.from({ length: count }, () => {
    t += Math.round(step + random() * answerTimeOnceFloat)
    return { t, a: random() < accuracy ? 'T' : 'F' }
  })
}

/** Without a time limit, whoever is through first with enough right answers ends a practice for all. */
export const hasWon = (row: RankRow, count: number): boolean =>
  answeredBy(row) >= count && row.right >= 0.6 * answeredBy(row)
