/*
 * Completes a whole list of questions once more, in place, either with fresh random draws or with
 * running totals alone. The placement mode goes its own way through generatorQuestionAiTest();
 * otherwise each question is paired with the setting at its index and handed to
 * generatorQuestion().
 */
import {
  generatorQuestionBead,
  generatorRandomOptions,
  generatorRandomOptionsCore,
} from '#shared/questionDraws'
import type { ExamQuestion, TemplateSetting } from '../../model/contract.ts'
import type { AiTest } from '../placement/AiTest.ts'
import { type Draws, generatorQuestion } from './generate.ts'
import { drawsOf } from './paper.ts'
import type { QuestionList } from './QuestionList.ts'

/**
 * What the methods need from the object they are mixed into; the class itself holds none of it.
 */
type Whole = Generating &
  Pick<QuestionList, 'questions' | 'templateSettings'> &
  Pick<AiTest, 'generatorQuestionAiTest'> & { readonly mode: string }

function complete(
  questions: ExamQuestion[],
  settings: readonly TemplateSetting[],
  draws: Draws,
): ExamQuestion[] {
  for (const [i, setting] of settings.slice(0, questions.length).entries()) {
    // Going from front to back matters: questions[i - 1] is already the new one, so a drawn bead
    // number is compared with its real neighbour. For the first it is undefined.
    questions[i] = generatorQuestion(questions[i], setting, draws, questions[i - 1])
  }
  return questions
}

/** What each question gets when it joins the list, for a whole list once more. */
export class Generating {
  readonly generatorRandomOptions = generatorRandomOptions
  readonly generatorRandomOptionsCore = generatorRandomOptionsCore

  generatorQuestion(this: Whole, questions = this.questions): ExamQuestion[] {
    if (this.mode === 'aitest') return this.generatorQuestionAiTest(questions)
    return complete(questions, this.templateSettings, drawsOf(true))
  }

  /** Only the running totals; nothing is drawn by chance. */
  generatorQuestionFormsDrawBeadProcess(this: Whole, questions = this.questions): ExamQuestion[] {
    return complete(questions, this.templateSettings, drawsOf(false))
  }

  generatorQuestionBead({ op1, isSame }: TemplateSetting): { items: string[]; answer: number } | undefined {
    const number = op1?.length ? generatorQuestionBead(op1, isSame) : undefined
    return number === undefined ? undefined : { items: [number], answer: Number(number) }
  }
}
