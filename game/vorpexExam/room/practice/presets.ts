/*
 * Turns a demo key into the settings of a practice round and the question parts that it asks. The
 * key is split into course, rank and level, and the course and rank are looked up in a fixed table
 * of events. A match lays the event's own rules over the level defaults and switches the overall
 * time limit off. Without a match the plain settings apply, with a shorter limit if at least the
 * course is known. Results are spread into new objects, because the tables here are shared by all
 * calls.
 */
import type { GameSettings, Level, LevelSettings } from '#common/wire/settings'
import type { PracticePart } from '../../state/round.ts'
import { applySubRankSliceToLevelAndParts, splitByScore } from './levels.ts'

/** What names a practice: an event of a course, and perhaps one level of it, counted from 1. */
export interface PracticeKey {
  course: string
  rankId: number
  subRankId: number
}

/** From "p-133-80-2"; other keys name no event. */
export function readKey(demokey: string): PracticeKey {
  // "p-133-80-2" gives course '133', rank 80 and level 2. A missing or non-numeric piece becomes
  // NaN and then 0, which stands in no event's rankIds.
  const [sign, course, rankId, subRankId] = demokey.split('-')
  if (sign !== 'p') return { course: '', rankId: 0, subRankId: 0 }
  return { course, rankId: Number(rankId) || 0, subRankId: Number(subRankId) || 0 }
}

interface Event {
  course: string
  rankIds: readonly number[]
  set: readonly Level[]
  rules?: Partial<LevelSettings>
  /** Its levels can be practised one by one. */
  hasSingleLevels?: boolean
  showRank?: false
}

/**
 * Minutes may have a fraction: 2.5 becomes minute 2 and second 30.
 */
const level = (levelName: string, minutes: number, temCount = 1): Level => ({
  levelName,
  minute: Math.floor(minutes),
  second: (minutes % 1) * 60,
  temCount,
  heart: 3,
})

/**
 * The first match wins, so a rank must stand in just one event of its course.
 */
const events: readonly Event[] = [
  {
    course: '133',
    rankIds: [22, 80, 81, 82, 83],
    set: [level('看心算', 5), level('听心算', 5), level('心算马拉松', 5)],
    hasSingleLevels: true,
  },
  { course: '133', rankIds: [85, 86, 87, 88, 89], set: [level('闪电心算', 5)] },
  { course: '133', rankIds: [90, 91, 92, 93, 94], set: [level('珠译数', 5)], rules: { rule1: 3 } },
  { course: '152', rankIds: [124, 125, 126, 127], set: [level('珠码秒记', 3)], rules: { loopType: 'all' } },
  { course: '152', rankIds: [128], set: [level('珠码秒记', 3)] },
  {
    course: '152',
    rankIds: [132, 133],
    set: [level('闪电算(加减)', 2.5), level('闪电算(乘除)', 2.5)],
  },
  { course: '152', rankIds: [129, 130, 131, 134], set: [level('闪电算', 5)] },
  {
    course: '150',
    rankIds: [138, 139, 140, 141, 142],
    set: [level('看心算', 3), level('珠译数', 3), level('数码秒记', 3)],
    rules: { loopType: 'all' },
    hasSingleLevels: true,
  },
  { course: '150', rankIds: [143], set: [level('闪电算', 3)], rules: { rule1: 3 }, hasSingleLevels: true },
  {
    course: '150',
    rankIds: [144],
    set: [level('看珠算', 20), level('数码秒记+看心算', 10, 2)],
    showRank: false,
    rules: { rule1: 3 },
    hasSingleLevels: true,
  },
]

/** In these events the second level has the questions worth five points, whatever their templates. */
const splitEvents = [132, 133]

const noLevels: LevelSettings = {
  levelCount: 2,
  grassTime: 30,
  minute: 5,
  second: 0,
  heart: 3,
  rule1: 1,
  rule2: 1,
  loopType: 'last',
  set: [],
}

const plain: GameSettings = {
  mode: 'level',
  lifeCount: 0,
  timeLimitMode: true,
  timeLimit: 15,
  resultAniEnabled: true,
  studentCanControlSpeed: true,
  groupCount: 0,
  contestType: 'individual',
  gameType: '',
  gameExtra: {},
  levelSettings: noLevels,
}

/** The settings of a practice, and those of its parts that it asks. */
export function practiceOf(
  { course, rankId, subRankId }: PracticeKey,
  given: readonly PracticePart[],
): { gameSettings: GameSettings; parts: readonly PracticePart[]; showRank?: false } {
  const parts = splitEvents.includes(rankId) ? splitByScore(given, 5) : given
  const isKnown = events.some(event => event.course === course)
  // The limit is in minutes: rulesOf in round.ts makes 303 seconds of 5.05. It lasts only for a
  // known course with an unknown rank, since a matching event sets it to 0 below.
  const settings = isKnown ? { ...plain, resultAniEnabled: false, timeLimit: 5.05 } : plain
  const event = events.find(each => each.course === course && each.rankIds.includes(rankId))
  if (!event) return { gameSettings: settings, parts }

  const { set, rules, hasSingleLevels, showRank } = event
  const chosen = applySubRankSliceToLevelAndParts(set, hasSingleLevels ? subRankId : 0, parts)
  // The order matters: an event's rules must come after the defaults to replace them, as rule1 3
  // does 1.
  const levelSettings = { ...noLevels, ...rules, set: chosen.set }
  return {
    gameSettings: { ...settings, timeLimitMode: false, timeLimit: 0, levelSettings },
    parts: chosen.parts,
    showRank,
  }
}
