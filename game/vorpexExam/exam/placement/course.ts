import type { Course } from '../flow/course.ts'
import { $_mathod_cache as test } from './cache.ts'
import { formulas } from './formulas.ts'
import { kindOfTest } from './kinds.ts'

/** From this score on a question has more time for its answer. */
const hardest = 100_000

/** The placement test: each question is made for the answers so far. */
export const placementCourse: Course = {
  init: exam => exam.initAiTest(),
  showTitle: exam => exam.updateTemplateInfoAiTest(),

  countdown({ activeQuestionMsg: { t, score }, current }) {
    return t ? [1000 * t, score >= hardest && current > 0 ? test.writeTimes2 : test.writeTimes] : undefined
  },

  strip({ questions, current }) {
    if (kindOfTest() !== formulas) return { cells: Math.max(test.qcount, questions.length) }
    if (test.rule !== 'order') return { cells: test.formulaMaxQcount }
    return { cells: test.formulaTypesMapping.length, passed: Math.min(current, test.formulaCache.testIndex) }
  },

  book: (exam, reply) => exam.bookAiTest(reply),
  isOver: exam => exam.isAiTestOver(),
  confirmDone: exam => exam.confirmDoneAiTest(),
  autoNext: exam => exam.autoNextAiTest(),
}
