import { sessionData } from '#common/storage'
import { type Sprite, stage } from '#stage'
import type { TemplateView } from '../model/contract.ts'
import type { Contest } from '../model/testing.ts'
import { Exam } from './Exam.ts'

/** Puts an exam on the stage as a host's messages would. */
export function openExam(contest: Contest): Exam
export function openExam<Screen extends Sprite>(
  contest: Contest,
  Kind: (new (param: unknown) => Screen) | undefined,
): Screen
export function openExam(
  { questions, templates, bsQuery, init }: Contest,
  Kind: new (param: unknown) => Sprite = Exam,
): Sprite {
  for (const [key, value] of [
    ['questions', questions],
    ['templates', templates],
    ['bsQuery', bsQuery],
  ] as const) {
    sessionData.set(key, JSON.stringify(value))
  }
  return stage.addChild(new Kind(init))
}

/** Shows the question at once whose intro is running. */
export async function skipIntro(exam: Exam): Promise<void> {
  const { show } = exam.notice
  exam.notice.show = async () => {}
  exam.rendering(-1, exam.current)
  exam.notice.show = show
  await new Promise(started => setTimeout(started))
}

/** Gives an exam a view that isn't in its table, in the way that it takes its own. */
export function addGuest<Guest extends TemplateView & Sprite>(
  exam: Exam,
  View: new (exam: Exam) => Guest,
): Guest {
  const ui = new View(exam)
  exam.templates.push({ id: ui.templateId, ui })
  ui.width = stage.width
  ui.hide()
  return exam.viewNode.addChild(ui)
}
