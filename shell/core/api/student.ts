import { listOf, numberOf, recordOf, textOf } from '#common/read'
import { call, type NoFields } from './call.ts'
import type { OfUser, Page } from './classroom.ts'
import { declaredCalls } from './declaredCalls.ts'
import { Urls } from './urls/index.ts'

/** One student's place in the ranking by credit. */
export interface CreditRank {
  userId: string
  realname: string
  credit: number
  avatarUrl: string
  /** 0 for somebody without a place. */
  rank: number
}

/** With `err` 1 the student has played for `useMinute`, and rests for `pauseMinute`, of which `sec` are left. */
interface PlayTime {
  sec: number
  useMinute: number
  pauseMinute: number
}

type RankPage = { records: CreditRank[]; current: number; pages: number }
type Credit = { credit: number; sourceFrom: string; type: string; uUserId: number | string; note: string }

function readCreditRank(value: unknown): CreditRank {
  const { userId, realname, credit, avatarUrl, rank } = recordOf(value)
  return {
    userId: textOf(userId),
    realname: textOf(realname),
    credit: numberOf(credit),
    avatarUrl: textOf(avatarUrl),
    rank: numberOf(rank),
  }
}

function readRankPage(value: unknown): RankPage {
  const { records, current, pages } = recordOf(value)
  return { records: listOf(records, readCreditRank), current: numberOf(current), pages: numberOf(pages) }
}

const withHeaderToken = true

/** The student's school, play time and credit. */
export const studentCalls = {
  getSchoolLogo: call<NoFields, { payload: { studentLogoUrl: string } }>(
    'get',
    Urls.GET_SCHOOL_LOGO,
    '获取校区logo',
    {
      withHeaderToken,
      read: ({ payload }) => ({ payload: { studentLogoUrl: textOf(recordOf(payload).studentLogoUrl) } }),
    },
  ),

  /** Here `err` -1 allows playing, like 0. */
  checkAntiAddiction: call<NoFields, PlayTime>('untreatedGet', Urls.CHECK_ANTI_ADDICTION, '检测防沉迷', {
    read: ({ sec, useMinute, pauseMinute }) => ({
      sec: numberOf(sec),
      useMinute: numberOf(useMinute),
      pauseMinute: numberOf(pauseMinute),
    }),
  }),

  getCreditRank: call<Page, { payload: RankPage }>('get', Urls.GET_CREDIT_RANK, '积分排名', {
    withHeaderToken,
    read: ({ payload }) => ({ payload: readRankPage(payload) }),
  }),

  getMyCreditRank: call<OfUser, { payload: CreditRank }>('get', Urls.GET_MY_CREDIT_RANK, '我的积分排名', {
    withHeaderToken,
    read: ({ payload }) => ({ payload: readCreditRank(payload) }),
  }),
}

/** The placement test's credits and answers. */
export const Mind = {
  ...declaredCalls('Mind'),
  addCredit: call<Credit>('post', Urls.MIND_ADD_CREDIT, 'AI摸底 - 给用户加减积分', {
    withHeaderToken,
    isQuiet: true,
  }),
}
