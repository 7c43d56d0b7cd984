import { defineStore } from 'pinia'
import { log } from '#common/log'
import type { PersistentKey } from '#common/storage'
import { copyKnown } from './copyKnown.ts'

/** Whether newer web content exists, and on which day the splash was last shown. */
export const useApp = defineStore('app', {
  state: () => ({ findUpdate: false, showSplashscreenDate: '' }),
  actions: {
    set(values: { findUpdate?: boolean; showSplashscreenDate?: string }) {
      copyKnown(this.$state, values)
    },
  },
  persist: { key: 'shell.app' satisfies PersistentKey, pick: ['showSplashscreenDate'] },
})

/** What one game leaves for the next, and the placement test whose score is to be credited. */
export const useGame = defineStore('game', {
  state: () => ({ params: null as unknown, aiTest: { isInit: false, type: '' } }),
  actions: {
    set(values: { params?: unknown; aiTest?: { isInit: boolean; type: string } }) {
      copyKnown(this.$state, values)
    },
    clearAll() {
      this.params = null
    },
  },
})

/** Things that grown-ups know. */
export const useVerifyQuestions = defineStore('verifyQuestions', {
  state: () => ({
    questions: [
      { title: '《红楼梦》的作者是谁？', options: ['罗贯中', '曹雪芹', '吴承恩', '施耐庵'], answerIndex: 1 },
      {
        title: '面积最大的大洋是哪一个？',
        options: ['大西洋', '印度洋', '北冰洋', '太平洋'],
        answerIndex: 3,
      },
      { title: '食盐的主要成分是什么？', options: ['氯化钠', '碳酸钙', '氧化铁', '硫酸铜'], answerIndex: 0 },
      { title: '一年有多少个节气？', options: ['十二个', '十八个', '二十四个', '三十六个'], answerIndex: 2 },
      { title: '电流的单位是什么？', options: ['伏特', '安培', '欧姆', '瓦特'], answerIndex: 1 },
    ],
  }),
})

const noPractices = () => ({
  records: [] as unknown[],
  total: 0,
  size: 0,
  current: 0,
  pages: 0,
  unReadCount: 0,
})

export type PracticeList = ReturnType<typeof noPractices>

/** One page of what the student has practised. */
export const useUserPractice = defineStore('userPractice', {
  state: () => ({ list: noPractices() }),
  actions: {
    clear() {
      log.debug('[store UserPractice.clear]')
      this.list = noPractices()
    },
    setList(list?: PracticeList) {
      if (list) this.list = list
    },
  },
})

type QuestionData = Record<'qcounts' | 'qparams' | 'templates' | 'qArr' | 'selectKey' | 'result', unknown[]>

/** Questions that a student has put together, and the results, the newest first. */
export const useGeneralQuestions = defineStore('generalQuestions', {
  state: (): QuestionData => ({
    qcounts: [],
    qparams: [],
    templates: [],
    qArr: [],
    selectKey: [],
    result: [],
  }),
  actions: {
    setQueData(values: Partial<QuestionData>) {
      copyKnown(this.$state, values)
    },
    clearQueData() {
      this.$reset()
    },
    addResult(item: unknown) {
      this.result.unshift(item)
    },
    getResult(index: number): unknown {
      return this.result[index]
    },
  },
})
