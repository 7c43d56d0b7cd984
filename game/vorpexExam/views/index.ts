import type { QuestionViewClass, TemplateId } from '../exam/contract.ts'

/** The view of each kind of question; the exam says so on screen when a kind has none. */
export const questionViews: { readonly [Id in TemplateId]?: QuestionViewClass } = {}
