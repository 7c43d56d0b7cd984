import { Label, type Sprite } from '#stage'
import { getLang } from '../../lang.ts'
import type { ExamHost } from '../../model/contract.ts'
import { kindOf } from '../../model/kinds.ts'
import { $_color } from '../../state/theme.ts'
import { lookOfRound } from '../round/gameTypes.ts'
import type { TeamBars } from '../teams/TeamBars.ts'

/** What the place of the hint depends on. */
export type Asking = Sprite &
  Pick<ExamHost, 'questions' | 'templateSettings'> &
  Pick<TeamBars, 'teamBar'> & { readonly timeNode: Label }

const estimated = ['divide3', 'divide5_s', 'divide5_b', 'divide5_s,divide5_b']
const gap = 20

/** Says that only the first digit of a quotient is asked for; nothing beside another question. */
export function hintLabel(exam: Asking, index: number): Label | undefined {
  if (!estimated.includes(exam.questions[index]?.t ?? '')) return undefined
  const { templateSettings, teamBar, timeNode } = exam
  const { group } = templateSettings[index]
  // A written sum has room for it at its side; the views of the others show it when its time comes.
  const isBeside = kindOf(group)?.question.comes === 'written'
  const label = new Label().set({
    text: getLang('估首商'),
    fontSize: 47,
    bold: true,
    color: $_color.baseLabelColor,
    x: exam.width - (isBeside || group === 'doubleCal' ? 720 : 1280),
    // Below the boats of a race.
    y: Math.max(110, lookOfRound().clock.top),
    visible: isBeside,
  })
  // In a team round a level's time stands in the same line.
  if (teamBar && timeNode.visible) label.x = Math.min(label.x, timeNode.x - gap - label.width)
  return label
}
