import { sessionData } from '#common/storage'
import type { QuestionBlock } from '#common/wire/questions'
import { stage } from '#stage'
import { started } from '../../game/vorpexExam/main.ts'
import { screens } from '../../game/vorpexExam/screens.ts'
import { $_RANK, $_USER, ReceiveParam, StudentList } from '../../game/vorpexExam/state/round.ts'

/** The page runs, and has what an exam shows. */
export const prepared = started

/** Opens the exam as for a student who comes back, so that no notice goes before the first question. */
export function practise(blocks: readonly QuestionBlock[]): void {
  const settings = blocks.flatMap(({ questions, templates }) => questions.map(() => templates))
  sessionData.set('questions', JSON.stringify(blocks.flatMap(({ questions }) => questions)))
  sessionData.set('templates', JSON.stringify(settings))
  Object.assign($_RANK, { heart: 0 })
  StudentList.push({ ...$_USER, robot: '' })
  stage.addChild(screens.exam(ReceiveParam, { pkRoundPlayerVOList: [] }))
}
