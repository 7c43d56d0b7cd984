import { twoDigits } from '#common/time'
import type { QuestionBlock, TemplateSetting } from '#common/wire/questions'
import type { GameSettings, LevelSettings } from '#common/wire/settings'
import type { PracticePart } from '../../state/round.ts'

/** Counted from 1; -1: unknown. */
export const levelOf = (setting: TemplateSetting | undefined): number =>
  typeof setting?.levelIndex === 'number' ? setting.levelIndex : -1

/** Each level has a time of its own, rather than all of them one together. */
export const hasOwnTimes = (levels: LevelSettings | undefined): boolean =>
  [1, 2, 3].includes(levels?.rule1 ?? 0)

export function secondsOfLevel(levels: LevelSettings | undefined, level: number): number {
  const entry = hasOwnTimes(levels) ? levels?.set[level - 1] : undefined
  return entry && (entry.minute > 0 || entry.second > 0) ? Math.round(60 * entry.minute + entry.second) : 0
}

/** The level of each setting that names none: a new one begins wherever the kind of question changes. */
export function withLevelIndexes(settings: readonly TemplateSetting[]): TemplateSetting[] {
  let levelIndex = 1
  return settings.map((setting, i) => {
    if (i > 0 && setting.id !== settings[i - 1].id) levelIndex++
    return setting.levelIndex === undefined ? { ...setting, levelIndex } : setting
  })
}

/** A level may be over when the room adds questions to it: they belong to the one in which they come. */
export function inOpenLevels(
  blocks: readonly QuestionBlock[],
  last: TemplateSetting | undefined,
): QuestionBlock[] {
  let open = levelOf(last)
  return blocks.map(block => {
    const level = levelOf(block.templates)
    open = Math.max(open, level)
    const isOver = level > 0 && level < open
    return isOver ? { ...block, templates: { ...block.templates, levelIndex: open } } : block
  })
}

/** Index after the first run of a level's questions; the number of all when it has none. */
export function levelEnd(settings: readonly TemplateSetting[], level: number): number {
  const first = settings.findIndex(setting => levelOf(setting) === level)
  const end = first < 0 ? -1 : settings.findIndex((setting, i) => i > first && levelOf(setting) !== level)
  return end < 0 ? settings.length : end
}

/** Which of a practice's templates form a level, both ends included. */
export function templateRange(
  levels: LevelSettings | undefined,
  level: number,
): { start: number; end: number } | undefined {
  const set = levels?.set ?? []
  const index = (set.length === 1 ? Math.min(level, 1) : level) - 1
  if (!set[index]) return undefined
  const count = (i: number) => set[i].temCount || 1
  const start = set.slice(0, index).reduce((sum, _, i) => sum + count(i), 0)
  return { start, end: start + count(index) - 1 }
}

/** The parts of a practice that a level gets fresh questions from. */
export function refillParts(
  levels: LevelSettings | undefined,
  level: number,
  parts: readonly PracticePart[],
): PracticePart[] {
  const range = templateRange(levels, level)
  const own = range ? parts.filter(({ temIndex }) => temIndex >= range.start && temIndex <= range.end) : []
  return levels?.loopType === 'last' ? own.slice(-1) : own
}

/** What a notice within a level says besides the kind: whether it is a rest, for how long, and the level's name. */
export function levelNotice(
  { mode, levelSettings }: GameSettings,
  level: number,
): [isIntermission?: boolean, seconds?: number, levelName?: string] {
  const entry = levelSettings?.set[level - 1]
  if (mode !== 'level' || !entry) return []
  return [level !== 1 && !(entry.temCount > 1), levelSettings.grassTime, entry.levelName]
}

/** "1:05" */
export const clockText = (seconds: number): string => `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`
