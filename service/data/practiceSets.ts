import type { TemplateSetting } from '#common/wire/questions'
import type { QuestionParams } from '../questions/types.ts'
import { template } from './templates.ts'

/** A practice set of a contest's organiser, as the pages read it. */
export interface PracticeSet {
  id: number
  vxSchoolId: number
  /** Second line and first line, parted by a blank. */
  title: string
  /** JSON text of the parts. */
  parts: string
}

interface Part {
  qparams: QuestionParams
  templates: TemplateSetting
}

/** The sets of a contest's age groups grow harder from the first to the last. */
const ages = ['低年级组', '中年级组', '高年级组', '少年组', '公开组']

const part = (group: string, params: QuestionParams, changes?: Partial<TemplateSetting>): Part => ({
  qparams: { from: 'custom', qcount: 20, ...params },
  templates: template(group, changes),
})

const sum = (step: number): QuestionParams => ({ type: 'plus,minus', place1: 5, place2: step })
const number = (digits: number): QuestionParams => ({ type: 'plus', [`place${digits}`]: 1 })
const remembered = (op1: number): QuestionParams => ({ type: 'memory', op1 })

const watch = (step: number) => part('watch', sum(step))
const listen = (step: number) => part('listen', sum(step))
const marathon = (step: number) => part('watch', { type: 'plus,minus', place1: 5 + step, place2: 3 + step })
const light = (step: number) => part('light', sum(step))
const beadToDigit = (step: number) => part('beadToDigit', number(2 + step), { op1: [2 + step] })
const memory = (step: number) => part('memory', remembered(4 + step))
const watchBead = (step: number) => part('watchBead', { type: 'plus,minus', place2: 5, place3: step })

/** Sums first; products and quotients follow as an event of their own. */
const lightOfBothKinds = (step: number) => [
  light(step),
  part('light', { type: 'multiply,divide2', op1: 1 + step, op2: 1 }, { id: 'light2', score: 5 }),
]

function sets(
  vxSchoolId: number,
  ids: number[],
  event: string,
  parts: (step: number) => Part[],
): PracticeSet[] {
  return ids.map((id, step) => ({
    id,
    vxSchoolId,
    title: `${ages[step]} ${event}`,
    parts: JSON.stringify(parts(step)),
  }))
}

export const practiceSets: PracticeSet[] = [
  ...sets(133, [22, 80, 81, 82, 83], '心算三项', step => [watch(step), listen(step), marathon(step)]),
  ...sets(133, [85, 86, 87, 88, 89], '闪电心算', step => [light(step)]),
  ...sets(133, [90, 91, 92, 93, 94], '珠译数', step => [beadToDigit(step)]),
  ...sets(150, [138, 139, 140, 141, 142], '个人挑战赛', step => [
    watch(step),
    beadToDigit(step),
    memory(step),
  ]),
  ...sets(150, [143], '闪电接力赛', step => [light(step)]),
  ...sets(150, [144], '等级鉴定', step => [watchBead(step), memory(step), watch(step)]),
  // The six events bring their own questions.
  { id: 146, vxSchoolId: 150, title: '公开组 思维六项', parts: '[]' },
  ...sets(152, [124, 125, 126, 127, 128], '珠码秒记', step => [memory(step)]),
  ...sets(152, [129, 130, 131, 134], '闪电算', step => [light(step)]),
  ...sets(152, [132, 133], '闪电算两项', lightOfBothKinds),
  // One that stays hidden and one that is damaged: the pages must live with both.
  { id: 198, vxSchoolId: 133, title: 'hide', parts: '[]' },
  { id: 199, vxSchoolId: 133, title: '损坏的题组', parts: '{not json' },
]
