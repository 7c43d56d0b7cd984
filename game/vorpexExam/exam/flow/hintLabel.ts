import { Label } from '#stage'
import { getLang } from '../../lang.ts'
import { $_color } from '../../state/theme.ts'
import type { Exam } from '../Exam.ts'

const estimated = ['divide3', 'divide5_s', 'divide5_b', 'divide5_s,divide5_b']
/** These have room for it beside the question; the views of the others show it when its time comes. */
const beside = ['watch', 'verticalMultiply', 'watchBead']

/** Says that only the first digit of a quotient is asked for; nothing when the round begins with another question. */
export function labelTextAction(exam: Exam): Label | undefined {
  const [question] = exam.questions
  if (!estimated.includes(question?.t ?? '')) return undefined
  const [{ group }] = exam.templateSettings
  return exam.addChild(
    new Label().set({
      text: getLang('估首商'),
      fontSize: 47,
      bold: true,
      color: $_color.baseLabelColor,
      x: exam.width - (beside.includes(group) || group === 'doubleCal' ? 720 : 1280),
      y: 110,
      visible: beside.includes(group),
    }),
  )
}
