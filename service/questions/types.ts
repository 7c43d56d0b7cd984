import type { ExamQuestion } from '#common/wire/questions'

/** A question that is made here: it always has its kind, its items and its answer. */
export type Question = ExamQuestion & { t: string; q: string; a: string }

/** What a caller asks for: names and values as they travel, texts in a form, numbers in a practice set. */
export type QuestionParams = Readonly<Record<string, string | number | undefined>>
