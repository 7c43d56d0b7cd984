import type { ExamHost, ShownView } from '../model/contract.ts'
import type { LiveTemplateId } from '../model/templates.ts'
import { AlphabetMemory } from '../views/AlphabetMemory.ts'

/** The view of each template. */
export const viewClasses: Partial<Record<LiveTemplateId, new (exam: ExamHost) => ShownView>> = {
  alphabetMemory: AlphabetMemory,
}
