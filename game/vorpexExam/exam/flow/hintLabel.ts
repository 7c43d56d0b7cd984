import { Label, type Sprite } from '#stage'
import { getLang } from '../../lang.ts'
import type { ExamHost } from '../../model/contract.ts'
import { boxOf, freePlace } from '../../model/freePlaces.ts'
import { kindOf } from '../../model/kinds.ts'
import { $_color } from '../../state/theme.ts'

/** What the place of the hint depends on. */
export type Asking = Sprite & Pick<ExamHost, 'questions' | 'templateSettings' | 'taken' | 'gameAction'>

const estimated = ['divide3', 'divide5_s', 'divide5_b', 'divide5_s,divide5_b']

/** Says that only the first digit of a quotient is asked for; nothing beside another question. */
export function hintLabel(exam: Asking, index: number): Label | undefined {
  if (!estimated.includes(exam.questions[index]?.t ?? '')) return undefined
  const { group } = exam.templateSettings[index]
  // A written sum has room for it at its side; the views of the others show it when its time comes.
  const isBeside = kindOf(group)?.question.comes === 'written'
  const label = new Label().set({
    text: getLang('估首商'),
    fontSize: 47,
    bold: true,
    color: $_color.baseLabelColor,
    x: exam.width - (isBeside || group === 'doubleCal' ? 720 : 1280),
    y: 110,
    // The panel of a duel says it at its keypad.
    visible: isBeside && !exam.gameAction,
  })
  return label.set(freePlace(boxOf(label), exam.taken(), exam))
}
