import * as v from 'valibot'
import { isAskedAgain } from '#common/answers'
import { type SessionKey, sessionData } from '#common/storage'
import { listOf, maybeNumber, maybeOneOf, maybeText, number, read, record, text } from '#common/wire/lenient'
import { examQuestion, type QuestionBlock, templateSetting } from '#common/wire/questions'
import type { AnswerEntry, ExamQuestion, ExamReply, TemplateSetting } from '../../model/contract.ts'
import { $_GET } from '../../state/address.ts'
import { type Draws, generatorQuestion } from './generate.ts'

/** The questions of a round, each with its setting, and the answers given so far. */
export interface Paper {
  questions: ExamQuestion[]
  /** One for each question. */
  templateSettings: TemplateSetting[]
  replies: (ExamReply | undefined)[]
}

/** In these modes bead questions keep the numbers that they come with. */
const withOwnNumbers = ['preview', 'homework', 'teach']

/** A repeated exam keeps whatever was drawn by chance the first time. */
export const drawsOf = (isNew: boolean): Draws => ({
  numbers: isNew && !withOwnNumbers.includes($_GET.mode ?? ''),
  options: isNew,
})

/** Puts more questions at the end. */
export function addQuestions({ questions, templateSettings }: Paper, blocks: readonly QuestionBlock[]): void {
  const draws = drawsOf(!$_GET.again)
  for (const { questions: added, templates } of blocks) {
    for (const question of added) {
      questions.push(generatorQuestion(question, templates, draws, questions.at(-1)))
      templateSettings.push(templates)
    }
  }
}

/** Puts questions before the one at an index, and tells how many they were. */
export function insertQuestions(paper: Paper, index: number, blocks: readonly QuestionBlock[]): number {
  const added: Paper = { questions: [], templateSettings: [], replies: [] }
  addQuestions(added, blocks)
  const count = added.questions.length
  for (const setting of paper.templateSettings) {
    const { originTemplateIndex = -1 } = setting
    if (originTemplateIndex >= index) setting.originTemplateIndex = originTemplateIndex + count
  }
  paper.questions.splice(index, 0, ...added.questions)
  paper.templateSettings.splice(index, 0, ...added.templateSettings)
  paper.replies.length = Math.max(paper.replies.length, index)
  paper.replies.splice(index, 0, ...added.questions.map(() => ({ h: [] })))
  return count
}

/** Two lists of the same length, as the shell or the practice room has left them for the exam. */
function storedBlocks(questionsKey: SessionKey, settingsKey: SessionKey): QuestionBlock[] {
  const [questions, settings] = [sessionData.read(questionsKey), sessionData.read(settingsKey)]
  if (!Array.isArray(questions) || !Array.isArray(settings)) return []
  return questions.flatMap((stored: unknown, i) => {
    const [question, templates] = [read(examQuestion, stored), read(templateSetting, settings[i])]
    return question && templates ? [{ questions: [question], templates }] : []
  })
}

/** The questions that were left for this page; nothing where they come from the room. */
export function storedQuestions(): readonly QuestionBlock[] | undefined {
  const { mode } = $_GET
  if (mode === 'preview') return storedBlocks('teacherExamQuestions', 'teacherExamTemplates')
  return mode === 'teach' || mode === 'test' ? storedBlocks('questions', 'templates') : undefined
}

const verdict = v.fallback(v.picklist(['T', 'F']), 'F')
const answerEntry = record({
  u: text,
  r: verdict,
  m: number,
  d: maybeOneOf(['T', 'F']),
  tb: maybeOneOf(['table']),
})
const examReply = record({
  u: maybeText,
  r: maybeOneOf(['T', 'F', 'Y']),
  m: maybeNumber,
  h: listOf(answerEntry),
})

/** The answers that a host has kept from an earlier sitting; gaps stay gaps. */
export function storedReplies(): Paper['replies'] {
  const replies = sessionData.read('replies')
  return Array.isArray(replies) ? replies.map(reply => read(examReply, reply)) : []
}

/** Keeps an answer. One to a question asked again counts for the question that it repeats. */
export function replyPush({ replies, templateSettings }: Paper, index: number, entry: AnswerEntry): void {
  const at = templateSettings[index]?.originTemplateIndex ?? index
  const { u, r, m } = entry
  replies[at] = { h: [...(replies[at]?.h ?? []), entry], u, r, m }
}

/** Puts a question answered wrong at the end once more, as often as its setting allows. */
export function askAgain({ questions, templateSettings }: Paper, index: number): void {
  const setting = templateSettings[index]
  if (!setting || !isAskedAgain(setting)) return
  const { wQueRedoTime = 0, originTemplateIndex = index } = setting
  // Its own level may be over by then: it belongs to the one in which it comes.
  const { levelIndex } = templateSettings[templateSettings.length - 1]
  questions.push(structuredClone(questions[index]))
  templateSettings.push({ ...setting, levelIndex, wQueRedoTime: wQueRedoTime - 1, originTemplateIndex })
}
