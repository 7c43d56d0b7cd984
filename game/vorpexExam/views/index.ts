import type { QuestionViewClass, TemplateId } from '../model/contract.ts'
import { Watch } from './watch/Watch.ts'

/** The view of each kind of question; the exam says so on screen when a kind has none. */
export const questionViews: { readonly [Id in TemplateId]?: QuestionViewClass } = {
  watch: Watch,
  watchBead: Watch,
  verticalMultiply: Watch,
}
