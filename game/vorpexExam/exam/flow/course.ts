import { isRecord } from '#common/read'
import { sessionData } from '#common/storage'
import type { AnswerEntry } from '../../model/contract.ts'
import { hasReadingTime } from '../../model/countdowns.ts'
import { $_RANK, isTeaching } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'
import { storedQuestions, storedReplies } from '../questions/paper.ts'

/** Where the questions of an exam come from, and what follows an answer. */
export interface Course {
  /** Gets the questions, has the exam set up, and shows the first one. */
  init(exam: Exam): void
  showTitle(exam: Exam, index: number): void
  /** Milliseconds to read and to answer the current question, if it has a countdown. */
  countdown(exam: Exam): readonly [read: number, answer: number] | undefined
  /** Cells of the answer strip, where the list doesn't tell, and how many are passed, where the replies don't. */
  strip?(exam: Exam): { cells: number; passed?: number }
  /** An answer is judged and kept; the room hasn't heard of it yet. */
  book(exam: Exam, reply: AnswerEntry): void
  /** The answer just booked was the student's last. */
  isOver(exam: Exam): boolean
  /** The view's feedback is over. */
  confirmDone(exam: Exam): void
  autoNext(exam: Exam): void
}

/** A list of questions, from the room or from the host; it may still grow. */
export const listCourse: Course = {
  init(exam) {
    const qparams = sessionData.read('qparams')
    if (isRecord(qparams)) exam.qparams = qparams
    const stored = storedQuestions()
    if (exam.mode !== 'preview') exam.replies = storedReplies()
    if (stored) exam.appendQuestions(stored)
    else exam.takeRoomQuestions()
    exam.labelTextAction()
    if (isTeaching()) exam.initTeach()
    exam.setUp()
    if (exam.mode === 'preview') exam.initPreview()
    exam.startSpeech()
    exam.enterRound()
  },

  showTitle: (exam, index) => exam.showListTitle(index),

  countdown({ templateSettings, current }) {
    const setting = templateSettings[current]
    return setting && hasReadingTime(setting) ? [setting.readTimes ?? 0, setting.writeTimes ?? -1] : undefined
  },

  isOver(exam) {
    const { mode, levelSettings } = $_RANK.gameSettings
    // These levels get new questions until their time is over.
    return !(mode === 'level' && levelSettings?.rule1 === 1) && !exam.hasMoreToAnswer()
  },

  book: (exam, reply) => exam.adjustAfter(reply),
  confirmDone: exam => (exam.isAIEnabled ? exam.confirmDoneAdjusted() : exam.autoNext()),
  autoNext: exam => exam.nextOfList(),
}
