import { log } from '#common/log'
import { isRecord, textOf } from '#common/read'
import type { ParameterSet } from '../../core/api/index.ts'
import type { Contest } from '../../core/catalogue.ts'
import { sixEventNames } from '../exam/sixEvents.ts'

/** What a contest's students can practise: one age group's events, for example. */
export interface PracticeSet {
  id: number
  /** Names it to the exam host and the classroom page. */
  key: string
  title1: string
  title2: string | undefined
  parts: Record<string, unknown>[]
}

/** One event of a set, or with 0 all of them. */
export interface TrainType {
  id: number
  value: number
  label: string
}

/** Sets with the title "hide" are not for students. */
export const hasCard = ({ title1 }: PracticeSet): boolean => title1 !== 'hide'

/** In the order of their titles. */
export const readPracticeSets = (records: readonly ParameterSet[]): PracticeSet[] =>
  [...records]
    .sort((a, b) => Number(a.title > b.title) - Number(a.title < b.title))
    .map(({ id, vxSchoolId, title, parts }) => {
      const [first, second] = title.split(' ')
      return {
        id,
        key: `p-${vxSchoolId}-${id}`,
        title1: second ?? first,
        title2: second === undefined ? undefined : first,
        parts: readParts(parts),
      }
    })

function readParts(text: string): Record<string, unknown>[] {
  try {
    const parts: unknown = text && JSON.parse(text)
    return Array.isArray(parts) ? parts.filter(isRecord).map(withDefaults) : []
  } catch (error) {
    log.warn('解析 parts 失败:', error)
    return []
  }
}

const withDefaults = (part: Record<string, unknown>) => ({
  ...part,
  templateGroup:
    textOf(part.templateGroup) || (isRecord(part.templates) && textOf(part.templates.group)) || 'watch',
  qcounts: part.qcounts ?? 0,
  questions: part.questions ?? [],
})

export function visibleSets(
  sets: readonly PracticeSet[],
  { showAll, rooms }: Contest,
  isAdmin: boolean,
): PracticeSet[] {
  const ofRooms = new Set(rooms.flatMap(({ examIds }) => examIds))
  return sets.filter(({ id }) => showAll || isAdmin || ofRooms.has(id))
}

/** What the waiting room of the practice is called. */
export const roomName = ({ title1, title2 }: PracticeSet, { matchId }: Contest): string =>
  matchId === 297 && title2 !== undefined ? `${title1} ${title2}` : title1

const events: readonly { ids: readonly number[]; labels: readonly string[] }[] = [
  {
    ids: [22, 80, 81, 82, 83],
    labels: ['全部(看心算+听心算+心算马拉松)', '看心算', '听心算', '心算马拉松'],
  },
  {
    ids: [138, 139, 140, 141, 142],
    labels: ['全部(看心算+珠译数+数码秒记)', '看心算', '珠译数', '数码秒记'],
  },
  { ids: [144], labels: ['全部(等级鉴定+数码秒记+看心算)', '等级鉴定', '数码秒记+看心算'] },
  { ids: [146], labels: ['全部', ...sixEventNames] },
]

/** Nothing for a set of a single event. */
export const trainTypesOf = (setId: number): TrainType[] =>
  (events.find(({ ids }) => ids.includes(setId))?.labels ?? []).map((label, value) => ({
    id: value,
    value,
    label,
  }))
