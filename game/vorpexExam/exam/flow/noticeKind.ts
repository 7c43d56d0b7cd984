import type { TemplateSetting } from '../../model/contract.ts'
import { kindOf } from '../../model/kinds.ts'

const isWritten = (id: string): boolean => kindOf(id)?.question.comes === 'written'
/** Passing from one written kind to another needs no notice. */
const family = (group: string): string => (isWritten(group) ? 'watch' : group)

/** What a notice calls the question: the kind, and among the written ones also the setting's own. */
const nameForNotice = ({ group, id }: TemplateSetting): string =>
  group === 'watch' && isWritten(id) ? id : group

/**
 * The kind that a notice announces before a question; nothing when the one before it was of the same kind. In a round
 * with levels each level is announced too.
 */
export function kindToAnnounce(
  next: TemplateSetting,
  previous?: TemplateSetting,
  hasLevels = false,
): string | undefined {
  const isNewLevel = hasLevels && previous?.levelIndex !== next.levelIndex
  return !previous || isNewLevel || family(previous.group) !== family(next.group)
    ? nameForNotice(next)
    : undefined
}

/** The kind that a duel game announces at its start. */
export const nameForBoard = (setting: TemplateSetting | undefined): string | undefined =>
  setting && kindOf(setting.group)?.notice.prompt ? nameForNotice(setting) : undefined
