import type { Showing } from './cache.ts'
import type { QuestionParams } from './formulaList.ts'

export interface Answered {
  isRight: boolean
  /** Milliseconds. */
  time: number
  /** The score that the question was made for. */
  score: number
}

/** The rules of one kind of placement test. All of its state lies in `$_mathod_cache`. */
export interface TestKind {
  /** The next question: what the service is asked for, and how it is shown. */
  plan(target: number): Showing & { param: QuestionParams }
  book(answer: Answered): void
  isOver(answers: number): boolean
  /** `score` is that of the question on screen. */
  title(score: number): string
  /** The message that tells the host the result. */
  result():
    | [method: 'setAiTestScoreMsg', param: { score: number; vScore: number }]
    | [method: 'setAiTestMsg' | 'setAiTestFormulaMsg', param: object]
}
