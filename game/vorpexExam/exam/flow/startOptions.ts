/*
 * Picks from a question's setting what its view needs to start, depending on the pace of its kind
 * and on whether a teacher leads.
 */
import type { Label } from '#stage'
import type { TemplateSetting, ViewStartOptions } from '../../model/contract.ts'
import { kindOf } from '../../model/kinds.ts'

const passedOn = [
  ...([
    'showNumber',
    'answerMode',
    'showAgainTime',
    'timeLimit',
    'beadSize',
    'expMode',
    'isHorizontal',
  ] as const),
  ...(['ansDecimal', 'disturb', 'disturbMode', 'trainMode', 'slicSort'] as const),
]

/** What the exam tells a view about a question. A teacher may show each question as often as needed. */
export function startOptions(
  setting: TemplateSetting,
  isTeaching: boolean,
  labelText?: Label,
): ViewStartOptions {
  const { group, time, speed, beadNumber, interval } = setting
  const pace = kindOf(group)?.question.pace
  // Keys without a value are left out altogether, so the view sees no explicit undefined.
  const given = passedOn.filter(key => setting[key] !== undefined).map(key => [key, setting[key]])
  // Later spreads win: when teaching, 9999 replaces the setting's own showAgainTime. An interval
  // of 0.5 goes out as 500.
  return {
    ...(pace !== 'own' && { time }),
    ...(pace === 'speed' && { speed, beadNumber }),
    ...(labelText && { labelText }),
    ...Object.fromEntries(given),
    ...(isTeaching && { showAgainTime: 9999 }),
    ...(interval !== undefined && { interval: interval * 1000 }),
    ...(group === 'verticalMultiply' && { group }),
  }
}
