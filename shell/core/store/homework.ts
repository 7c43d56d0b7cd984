import { defineStore } from 'pinia'
import { textOf } from '#common/read'
import { deepCopy } from '../lib/values.ts'
import { copyKnown } from './copyKnown.ts'

export type Outside = Record<string, unknown>

const nothingYet = () => ({
  /** Speech of this student plays through plain media elements. */
  html5Audio: false,
  news: [] as Outside[],
  history: [] as Outside[],
  userHomework: null as Outside | null,
  part: null as Outside | null,
  questions: [] as Outside[],
  replies: [] as Outside[],
  redoIndexs: [] as number[],
})

const settable = ['news', 'history', 'part', 'userHomework', 'redoIndexs', 'html5Audio'] as const

/** A question with its items and options as lists, and with its reply. */
const answered = (question: Outside, reply: Outside | undefined): Outside =>
  deepCopy({
    ...question,
    qa: textOf(question.q).split(','),
    ...(Boolean(question.o) && { oa: textOf(question.o).split(',') }),
    ...reply,
  })

export const useHomework = defineStore('homework', {
  state: nothingYet,
  getters: {
    /** Replies belong to the questions by their order. */
    answeredQuestions: ({ questions, replies }) =>
      questions.map((question, i) => answered(question, replies[i])),
    /** A contest's replies belong to them by id, or bring their questions themselves. */
    bsQuestions: ({ questions, replies }) =>
      replies[0]?.s
        ? deepCopy(replies)
        : questions.map(question =>
            answered(
              question,
              replies.find(({ id }) => id === question.id),
            ),
          ),
  },
  actions: {
    set(values: Partial<Pick<ReturnType<typeof nothingYet>, (typeof settable)[number]>>) {
      copyKnown(this.$state, values, [...settable])
    },
    setQuestions(questions?: Outside[]) {
      if (questions) this.questions = questions
    },
    setReplies(replies?: Outside[]) {
      if (replies) this.replies = replies
    },
  },
})
