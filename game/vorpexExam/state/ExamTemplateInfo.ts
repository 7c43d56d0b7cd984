import { questionKinds } from '../model/kinds.ts'

/** The kinds that notices have signs for, by their names. A level that is called so needs no voice of its own. */
export const ExamTemplateInfo: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(questionKinds)
    .filter(([, { notice }]) => notice.signs.length > 0)
    .map(([id, { notice }]) => [notice.name, id]),
)
