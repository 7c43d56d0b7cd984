import { type ContestGroup, contestParts } from '../data/contests.ts'
import { template } from '../data/templates.ts'
import type { Pace } from '../pace.ts'
import { makeQuestions } from '../questions/generator.ts'
import type { Random } from '../random.ts'

const viewOf = { 0: 'watch', 2: 'watchPK', 3: 'syncWatch' } as const
export const pointsPerAnswer = 10

/** What a contest platform hands to the page. No group is graded, so the page plays the questions in this order. */
export function contestPaper(group: ContestGroup, round: number, { window, rest }: Pace, random: Random) {
  const { groupId, groupType, title } = group
  const each = (value: (part: (typeof contestParts)[number], index: number) => unknown) =>
    contestParts.map(value).join()
  const partWaitTime = each(() => rest / 1000)
  return {
    questions: contestParts
      .flatMap(part => makeQuestions(part, random))
      .map(({ t, q, a }, index) => ({ id: index + 1, t, q, qa: q.split(','), a })),
    templates: contestParts.map(() => ({ ...template(viewOf[groupType]), timeLimit: window / 1000 })),
    bsQuery: {
      mode: each(() => 'normal'),
      // At the service's pace a part's limit is that of each of its questions.
      timeLimits: each(({ qcount }) => (groupType ? window : window * qcount)),
      qparams: contestParts.map(qparam => [{ name: '心算', qparam, score: pointsPerAnswer }]),
      qcounts: each(({ qcount }) => qcount),
      viewSet: JSON.stringify({ parts: each((_, index) => index + 1), partWaitTime }),
    },
    init: {
      matchTitle: title,
      bsType: 'formal',
      bsId: 1,
      roomId: groupId,
      groupId,
      groupType,
      round,
      groupName: '学生A组',
      partWaitTime,
      lifes: `[${each(() => 0)}]`,
    },
  }
}
