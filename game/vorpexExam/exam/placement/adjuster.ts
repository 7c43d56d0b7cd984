import { log } from '#common/log'
import { numberOf } from '#common/read'
import type { ExamQuestion, TemplateSetting } from '#common/wire/questions'
import { newEntry, unloadEntry } from '#shared/speech/clipList'
import { timers } from '#stage'
import type { AnswerEntry } from '../../model/contract.ts'
import { kindOf } from '../../model/kinds.ts'
import { isHeard } from '../../model/speech.ts'
import { SApi } from '../../SApi/SApi.ts'
import type { Exam } from '../Exam.ts'
import { generatorQuestion } from '../questions/generate.ts'
import { speechRequest } from '../speech/wording.ts'
import { $_AI_cache as cache } from './adjusterCache.ts'
import * as adjustments from './adjustments.ts'
import { fillEntry } from './engine.ts'
import type { QuestionParams } from './formulaList.ts'

const period = 500
/** The list has a question already. */
const quietly = { isQuiet: true }

/** A new size of question begins new streaks. */
function remember(params: QuestionParams): void {
  cache.lastQparms = params
  for (const key of ['op1', 'op2', 'levelId', 'place'] as const) {
    if (params[key] === undefined || numberOf(params[key]) === cache[key]) continue
    cache[key] = numberOf(params[key])
    cache.continuityRightCount = cache.continuityWrongCount = 0
  }
}

/** The new speech takes the place of the old one only when it is whole. */
async function speak(
  exam: Exam,
  index: number,
  question: ExamQuestion,
  setting: TemplateSetting,
): Promise<void> {
  const isRecorded = setting.group === 'listenBeadToDigit'
  const entry = newEntry(index, isRecorded ? [] : question.qa)
  if (!isRecorded)
    fillEntry(entry, await SApi.onlineTts(speechRequest(question, setting, undefined), quietly))
  const old = exam.findAudios(index)
  if (old) unloadEntry(old)
  exam.questionAudios.splice(old ? exam.questionAudios.indexOf(old) : exam.questionAudios.length, 1, entry)
}

/** A question for an index of the exam, fitted to the answers so far. The last attempt asks for what has worked. */
async function getQues(index: number, exam: Exam): Promise<ExamQuestion> {
  cache.current = index
  if (cache.reloadTime >= cache.maxReloadTime) return exam.questions[index]
  const isLast = cache.reloadTime >= cache.maxReloadTime - 1
  const params = isLast ? cache.lastQparms : { ...adjustments.getParam(), qcount: 1 }
  const { questions } = await SApi.get_questions(params, quietly)
  remember(params)
  if (!questions[0]) throw new Error('The service has no such question')
  const setting = exam.templateSettings[index]
  if (!isHeard(setting)) return questions[0]
  const question = { ...questions[0], qa: questions[0].q?.split(',') }
  await speak(exam, index, question, setting)
  return question
}

/** Makes the questions of an ordinary exam harder after right answers and easier after wrong ones. */
export const $_AI_method = { ...adjustments, getQues }

/** Counts an answer, and has the next question of the list fetched anew. */
export function adjustAfter(exam: Exam, { r }: AnswerEntry): void {
  if (kindOf(exam.template?.id)?.question.answered !== 'parts') {
    cache[r === 'T' ? 'rightCount' : 'wrongCount']++
    cache[r === 'T' ? 'continuityRightCount' : 'continuityWrongCount']++
    cache[r === 'T' ? 'continuityWrongCount' : 'continuityRightCount'] = 0
  }
  cache.reloadTime = 0
  cache.loading = exam.current + 1 < exam.questions.length
  if (cache.loading) void refetch(exam, exam.current + 1)
}

/** Goes on as soon as the next question is there. */
export function goOnWhenAdjusted(exam: Exam): void {
  exam.btnNextNodeWrong.disabled = exam.btnNextNodeRight.disabled = true
  exam.showAiLoading()
  timers.loop(period, exam, lookForNext)
  lookForNext.call(exam)
}

function lookForNext(this: Exam): void {
  if (cache.loading) return
  timers.clear(this, lookForNext)
  this.btnNextNodeWrong.disabled = this.btnNextNodeRight.disabled = false
  this.hideAiLoading()
  if (this.mode === 'preview') this.next()
  else this.autoNext()
}

/** The list keeps its own question when every attempt fails. */
async function refetch(exam: Exam, index: number): Promise<void> {
  for (; cache.reloadTime < cache.maxReloadTime && !exam.destroyed; cache.reloadTime++) {
    try {
      const question = await $_AI_method.getQues(index, exam)
      const setting = exam.templateSettings[index]
      exam.questions[index] = generatorQuestion(question, setting, { numbers: false, options: true })
      exam.loadAllQuestionAudioFromListenBeadToDigit(index)
      if (isHeard(setting)) exam.quesAudioPreload(index).catch(reason => log.warn('[Exam refetch]', reason))
      break
    } catch (error) {
      log.error('AI出题有误：', error)
      log.info('AI出题重载，重载次数：', cache.reloadTime)
    }
  }
  cache.loading = false
}
