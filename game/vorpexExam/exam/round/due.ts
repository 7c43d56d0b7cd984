import { type LevelTime, timetable } from '#common/levels'
import { screenSize, type TemplateSetting } from '#common/wire/questions'
import type { Answer } from '#common/wire/room'
import type { GameSettings } from '#common/wire/settings'
import { hasOwnTimes, levelOf } from '../levels/levelRules.ts'
import { canShow } from '../questions/progress.ts'

/** All that tells where a student stands in a round. All times are milliseconds since the round's start. */
export interface Situation {
  game: GameSettings
  /** From the start to the first question. */
  opening: number
  now: number
  /** One for each question of the student's list. */
  list: readonly TemplateSetting[]
  /** The questions that the student is through with, and since when, verdict included; 0: nobody knows. */
  done: readonly Pick<Answer, 'i' | 't' | 'isEnd'>[]
  /** Nothing where the round has none. */
  lives?: number | undefined
  /** Who plays without the class's clock: the level that has begun with its first question, and its end. */
  alone?: { level: number; end: number } | undefined
  /** The room has closed the round. */
  isClosed?: boolean
  /** Somebody follows the student, and stays for the class's end. */
  isOnlooker?: boolean
}

/** What a student has to do: a question between two times, waiting for the class's end, or nothing any more. */
export type Due =
  | { task: 'question'; index: number; begins: number; ends: number }
  | { task: 'wait'; isOutOfLives: boolean; ends: number }
  | { task: 'end' }

const never = Number.POSITIVE_INFINITY

/** When in the round the student has left each level before its time was over, because its last question was answered. */
function leftLevels({ list, done }: Situation): number[] {
  const left: number[] = []
  for (const { i, t } of done) {
    const level = levelOf(list[i])
    if (t > 0 && level > 0 && levelOf(list[i + screenSize(list[i])]) > level) left[level - 1] = t
  }
  return left
}

/** When each level begins and ends for the student; none where they have no times. */
export function levelTimes(situation: Situation): LevelTime[] {
  const { game, opening, alone } = situation
  if (game.mode !== 'level' || !hasOwnTimes(game.levelSettings)) return []
  if (!alone) return timetable(game, opening, leftLevels(situation))
  const ends = (level: number) => (level < alone.level ? 0 : level === alone.level ? alone.end : never)
  return (game.levelSettings?.set ?? []).map((_, i) => ({ start: 0, end: ends(i + 1) }))
}

/**
 * When the last level that has questions ends for the class; whoever is alone and has no life left waits for nobody.
 * After a level without a time a class has no common end, and each student an own one.
 */
export function classEnd(situation: Situation): number {
  const { list, lives, alone, isOnlooker } = situation
  const last = alone && lives === 0 ? alone.level : Math.max(0, ...list.map(levelOf))
  const endOf = (situation: Situation) => levelTimes(situation)[last - 1]?.end ?? never
  const end = endOf({ ...situation, done: [] })
  return end === never && !isOnlooker ? endOf(situation) : end
}

/** The level that the clock has come to, a rest being part of the one after it. */
export function levelByClock(situation: Situation): number {
  const times = levelTimes(situation)
  return times.findIndex(({ end }) => situation.now < end) + 1 || times.length + 1
}

/** Index of the question after the last answer, whatever the time. */
export const nextOf = ({ list, done }: Situation): number =>
  Math.max(0, ...done.map(({ i }) => i + screenSize(list[i])))

/** Index of the student's question: the one after the last answer, but none of a level that is over. */
export function placeOf(situation: Situation): number {
  const { list } = situation
  const level = levelByClock(situation)
  const open = level > 1 ? list.findIndex(setting => levelOf(setting) >= level) : 0
  return Math.max(nextOf(situation), open < 0 ? list.length : open)
}

/** The one answer for whoever begins, comes late, comes back, wakes, has answered, or sees a level's time run out. */
export function dueNow(situation: Situation): Due {
  const { list, done, lives, now, isClosed } = situation
  const end = classEnd(situation)
  if (isClosed || now >= end) return { task: 'end' }
  const index = placeOf(situation)
  const isOutOfLives = lives === 0
  if (isOutOfLives || done.some(({ isEnd }) => isEnd) || !canShow(index, list))
    return { task: 'wait', isOutOfLives, ends: end }
  const { start = 0, end: ends = never } = levelTimes(situation)[levelOf(list[index]) - 1] ?? {}
  return { task: 'question', index, begins: start, ends }
}
