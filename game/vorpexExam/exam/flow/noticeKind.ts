import type { TemplateSetting } from '../../model/contract.ts'

/** These are all read from the screen; passing from one to another needs no notice. */
const watched = ['watch', 'watchBead', 'verticalMultiply']
const family = (group: string): string => (watched.includes(group) ? 'watch' : group)

/** What a notice calls the question: the kind, and among those read from the screen also the setting's own. */
const getTemplateNameForNotice = ({ group, id }: TemplateSetting): string =>
  group === 'watch' && watched.includes(id) ? id : group

/**
 * The kind that a notice announces before a question; nothing when the one before it was of the same kind. In a round
 * with levels each level is announced too.
 */
export function checkNotice(
  next: TemplateSetting,
  previous?: TemplateSetting,
  hasLevels = false,
): string | undefined {
  const isNewLevel = hasLevels && previous?.levelIndex !== next.levelIndex
  return !previous || isNewLevel || family(previous.group) !== family(next.group)
    ? getTemplateNameForNotice(next)
    : undefined
}
