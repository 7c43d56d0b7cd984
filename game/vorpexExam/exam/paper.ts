import { isRecord } from '#shell/http/reply'
import { type SessionKey, sessionData } from '#shell/sharedStorage'
import { $_RANK, type QuestionBlock } from '../state/round.ts'
import type { AnswerEntry, ExamQuestion, ExamReply, TemplateSetting } from './contract.ts'
import { drawBeadQuestions, fillOptions, fillRunningTotals } from './generate.ts'
import { screenSize } from './progress.ts'

/** The questions of a round, each with its setting, and the answers given so far. */
export interface Paper {
  questions: ExamQuestion[]
  /** One for each question. */
  templateSettings: TemplateSetting[]
  replies: (ExamReply | undefined)[]
}

/** The service leaves out what follows from the rest. */
const completed = (question: ExamQuestion): ExamQuestion => ({
  ...question,
  t: question.t ?? '',
  qa: question.qa ?? question.q?.split(','),
})

/** Puts more questions at the end. */
export function addBlocks(paper: Paper, blocks: readonly QuestionBlock[]): void {
  for (const { questions, templates } of blocks) {
    paper.questions.push(...questions.map(completed))
    paper.templateSettings.push(...questions.map(() => templates))
  }
}

const isQuestion = (value: unknown): value is ExamQuestion => isRecord(value)
const isSetting = (value: unknown): value is TemplateSetting =>
  isRecord(value) && typeof value.group === 'string'

/** Two lists of the same length, as the shell or the practice room has left them for the exam. */
function storedBlocks(questionsKey: SessionKey, settingsKey: SessionKey): QuestionBlock[] {
  const [questions, settings] = [sessionData.read(questionsKey), sessionData.read(settingsKey)]
  if (!Array.isArray(questions) || !Array.isArray(settings)) return []
  return questions.flatMap((question: unknown, i) => {
    const templates: unknown = settings[i]
    return isQuestion(question) && isSetting(templates) ? [{ questions: [question], templates }] : []
  })
}

/** The questions for a page of this mode. */
function questionBlocks(mode: string): readonly QuestionBlock[] {
  if (mode === 'preview') return storedBlocks('teacherExamQuestions', 'teacherExamTemplates')
  return mode === 'teach' || mode === 'test' ? storedBlocks('questions', 'templates') : $_RANK.questions
}

/** The service's bead questions are only drafts in a live round and in a practice. */
const keptAsTheyCome = ['preview', 'homework', 'teach']

/** Fills in the questions of the round, and what this page adds to them. */
export function readQuestions(paper: Paper, mode: string, isRepeated: boolean): void {
  addBlocks(paper, questionBlocks(mode))
  const { questions, templateSettings } = paper
  fillRunningTotals(questions, templateSettings)
  if (isRepeated) return
  if (!keptAsTheyCome.includes(mode)) drawBeadQuestions(questions, templateSettings)
  fillOptions(questions, templateSettings)
}

/** Keeps an answer. One to a question asked again counts for the question that it repeats. */
export function keepReply({ replies, templateSettings }: Paper, index: number, entry: AnswerEntry): void {
  const at = templateSettings[index]?.originTemplateIndex ?? index
  const { u, r, m } = entry
  replies[at] = { h: [...(replies[at]?.h ?? []), entry], u, r, m }
}

/** Puts a question answered wrong at the end once more, as often as its setting allows. */
export function askAgain({ questions, templateSettings }: Paper, index: number): void {
  const setting = templateSettings[index]
  const { wQueRedoTime = 0, originTemplateIndex = index, group } = setting ?? {}
  if (wQueRedoTime <= 0 || screenSize(setting) > 1 || group === 'formulaOpt') return
  questions.push(structuredClone(questions[index]))
  templateSettings.push({ ...setting, wQueRedoTime: wQueRedoTime - 1, originTemplateIndex })
}
