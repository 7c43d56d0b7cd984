import { sum } from '#common/numbers'

export interface LevelState {
  /** The index of the question on screen. */
  current: number
  level: number
  /** Right answers towards the next level. */
  correctAnswerCount: number
}

interface Ladder {
  /** The sizes of the levels of each part. */
  qcountArr: readonly (readonly number[])[]
  part: number
  promoteNum: number | undefined
}

/**
 * Where some right answers (or, with 0, a wrong one) lead. A promotion skips the rest of the level: `current` then
 * stands just before the next one. In the part's last level there is none, only `isAtTop`.
 */
export function stepLevel(
  { current, level, correctAnswerCount }: LevelState,
  rightAnswers: number,
  { qcountArr, part, promoteNum }: Ladder,
): LevelState & { isAtTop: boolean } {
  const before = sum(qcountArr.slice(0, part).flat())
  const sizes = qcountArr[part] ?? []
  const nextLevel = before + sum(sizes.slice(0, level + 1))
  const count = correctAnswerCount + rightAnswers
  const isPromoted = rightAnswers > 0 && count === promoteNum
  if (isPromoted && nextLevel >= before + sum(sizes))
    return { current, level, correctAnswerCount: 0, isAtTop: true }
  if (isPromoted || current >= nextLevel - 1) {
    // A screen of several questions may have reached into the next level: they aren't asked again.
    const reached = Math.max(current, nextLevel - 1)
    const isOver = (_: number, k: number) => before + sum(sizes.slice(0, k + 1)) <= reached + 1
    return { current: reached, level: sizes.filter(isOver).length, correctAnswerCount: 0, isAtTop: false }
  }
  return { current, level, correctAnswerCount: count, isAtTop: false }
}

export interface DifficultyWalk {
  newCurrent: number
  isMaxDiff: boolean
  /** Where the level lies that was asked for. */
  skipNum: number
  difficulty: number
}

/** Walks the groups of the whole run for the part that holds the questions from `first` to before `end`. */
export function walkDifficulty(
  counts: readonly number[],
  { first, end }: { first: number; end: number },
  start: number,
  difficulty: number,
  step: number,
): DifficultyWalk {
  const walk = { newCurrent: start, isMaxDiff: false, skipNum: 0, difficulty }
  let [reached, firstGroup, hasMoved] = [0, 0, false]
  for (const [group, count] of counts.entries()) {
    if (reached === first) firstGroup = group
    if (reached >= first && reached <= end && group - firstGroup === step) {
      walk.skipNum = reached + (firstGroup > 0 ? 1 : 0)
    }
    reached += count
    if (!hasMoved && walk.newCurrent < reached && reached < end) {
      walk.newCurrent = reached - 1
      hasMoved = true
    }
    if (reached > first && walk.newCurrent + 1 >= reached) walk.difficulty++
    const isInGroup = walk.newCurrent >= reached - count && walk.newCurrent <= end
    if (reached === end && group > 0 && isInGroup) walk.isMaxDiff = true
  }
  return walk
}
