import { templateNames } from '../model/contract.ts'

const unspoken = ['table', 'formulaOpt']

/** The kinds of questions by their names, as far as there is a voice that speaks the name. */
export const ExamTemplateInfo: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(templateNames)
    .filter(([id]) => !unspoken.includes(id))
    .map(([id, name]) => [name, id]),
)
