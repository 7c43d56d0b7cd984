import type { Label } from '#stage'
import type { TemplateSetting, ViewStartOptions } from '../../model/contract.ts'

/** Kinds that keep their own time. */
const ownTime = ['listenDrawBead', 'formsDrawBead', 'match', 'listenPluckBead']
/** Kinds whose numbers come at a speed, or in groups of beads. */
const withSpeed = ['watch', 'verticalMultiply', 'beadAddDigit', 'watchBead']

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
  const given = passedOn.filter(key => setting[key] !== undefined).map(key => [key, setting[key]])
  return {
    ...(!ownTime.includes(group) && { time }),
    ...(withSpeed.includes(group) && { speed, beadNumber }),
    ...(labelText && { labelText }),
    ...Object.fromEntries(given),
    ...(isTeaching && { showAgainTime: 9999 }),
    ...(interval !== undefined && { interval: interval * 1000 }),
    ...(group === 'verticalMultiply' && { group }),
  }
}
