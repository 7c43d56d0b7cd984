import { type TemplateSetting, templateNames } from '../../model/contract.ts'

/** These are all read from the screen; passing from one to another needs no notice. */
const watched = ['watch', 'watchBead', 'verticalMultiply']
const family = (group: string): string => (watched.includes(group) ? 'watch' : group)

/** What a notice calls the question: the kind, and among those read from the screen also the setting's own. */
const nameForNotice = ({ group, id }: TemplateSetting): string =>
  group === 'watch' && watched.includes(id) ? id : group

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

const unannouncedOnBoards = ['table', 'formulaOpt', 'verticalMultiply']

/** The kind that a duel game announces at its start. */
export const nameForBoard = (setting: TemplateSetting | undefined): string | undefined =>
  setting && Object.hasOwn(templateNames, setting.group) && !unannouncedOnBoards.includes(setting.group)
    ? nameForNotice(setting)
    : undefined
