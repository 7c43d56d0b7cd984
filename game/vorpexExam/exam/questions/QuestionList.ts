import type { QuestionBlock } from '#common/wire/questions'
import type { AnswerEntry, ExamQuestion, ExamReply, TemplateSetting } from '../../model/contract.ts'
import type { Exam } from '../Exam.ts'
import { addQuestions, askAgain, insertQuestions, type Paper, replyPush } from './paper.ts'

/** The questions of the exam. Whatever changes the list goes through here, so that titles and speech keep in step. */
export class QuestionList implements Paper {
  questions: ExamQuestion[] = []
  templateSettings: TemplateSetting[] = []
  replies: (ExamReply | undefined)[] = []
  /** What the questions were made by. */
  qparams: Readonly<Record<string, unknown>> = {}
  /** Both count the questions that are asked again. */
  redoQueNum = 0
  extraQueNum = 0

  appendQuestions(this: Exam, blocks: readonly QuestionBlock[]): void {
    addQuestions(this, blocks)
    this.listChanged()
  }

  /** Puts questions before the one at an index, which has not been shown yet. */
  insertQuestions(this: Exam, index: number, blocks: readonly QuestionBlock[]): void {
    this.shiftSpeech(index, insertQuestions(this, index, blocks))
    this.listChanged()
  }

  /** Puts a question answered wrong at the end once more, as often as its setting allows. */
  askAgain(this: Exam, index: number): void {
    const count = this.questions.length
    askAgain(this, index)
    if (this.questions.length === count) return
    this.redoQueNum++
    this.extraQueNum++
    this.listChanged()
  }

  replyPush(this: Exam, { index, reply }: { index: number; reply: AnswerEntry }): void {
    replyPush(this, index, reply)
    if (reply.r === 'T') this.createLightStreamFromKeyboard()
  }

  private listChanged(this: Exam): void {
    this.templateInfoInit()
    this.speakNewQuestions()
  }
}
