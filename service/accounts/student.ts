/*
 * Answers requests about credit, school logo, rest and app version. Credit lives in the class,
 * from which the ranking is worked out anew for each request; the time of rest is one variable
 * shared by all users of this table. `POST demo/rest` sets it, and the anti-addiction check
 * compares it with the clock.
 */
import type { SchoolClass } from '../classroom/SchoolClass.ts'
import type { Clock } from '../clock.ts'
import { type Entries, signedIn } from '../http/call.ts'
import { Refused } from '../refused.ts'

const mostCredit = 1_000_000

/** A student's credit, school and play time, and the newest app. */
export function studentEntries(schoolClass: SchoolClass, clock: Clock): Entries {
  /** Until when everybody rests, and for how long in all. */
  let rest = { until: 0, pauseMinute: 0 }

  const ranking = (origin: string) =>
    schoolClass
      .record(origin)
      .vxStudents.sort((a, b) => b.score - a.score)
      .map(({ uuserId: userId, name, score, avatarUrl }, i) => ({
        userId,
        realname: name,
        credit: score,
        avatarUrl,
        rank: i + 1,
      }))

  return {
    'GET norvel/student/userCredit/creditRank': signedIn(({ fields, origin }) => {
      // Missing, unreadable or zero sizes become 10, negative ones 1.
      const size = Math.max(1, Number(fields.pageSize) || 10)
      const current = Math.max(1, Number(fields.pageNum) || 1)
      const all = ranking(origin)
      // Pages count from 1: page 2 of size 10 takes indexes 10 to 19, and 23 students make 3
      // pages.
      const records = all.slice((current - 1) * size, current * size)
      return { payload: { records, current, pages: Math.ceil(all.length / size) } }
    }),

    'GET norvel/student/userCredit/myCreditRank': signedIn(({ origin }, user) => ({
      payload: ranking(origin).find(({ userId }) => userId === user.id) ?? { credit: 0 },
    })),

    'POST mind/commonCredit/addCredit': signedIn(({ fields }, user) => {
      const credit = Number(fields.credit)
      if (Number(fields.uUserId) !== user.id) throw new Refused('没有权限')
      if (!Number.isInteger(credit) || Math.abs(credit) > mostCredit) throw new Refused('积分错误')
      // For a user outside the class nothing is added, yet the answer is still a success.
      if (schoolClass.has(user.id)) schoolClass.addCredit(user.id, credit)
      return {}
    }),

    'GET norvel/student/school/listAll': signedIn(({ origin }) => ({
      payload: { studentLogoUrl: `${origin}/avatar/robot/avatar_2.png` },
    })),

    'GET norvel/student/check_anti_addiction': signedIn(() => {
      // Rounded up, so 200 ms left still count as 1 second. Without a rest `until` is 0, which
      // gives a negative number and an empty answer.
      const sec = Math.ceil((rest.until - clock.now()) / 1000)
      return sec > 0 ? { err: 1, sec, useMinute: 40, pauseMinute: rest.pauseMinute } : {}
    }),

    /** Everybody's play time is used up for `seconds`. */
    'POST demo/rest'({ fields }) {
      const seconds = Number(fields.seconds) || 0
      // A new rest replaces a running one. 90 seconds are told as 2 minutes, while `until` keeps
      // the exact time.
      rest = { until: clock.now() + seconds * 1000, pauseMinute: Math.ceil(seconds / 60) }
      return {}
    },

    'GET public/install/vxstudent/version.json': () => ({
      latest: { version: '1.0.1', url: 'https://example.org/app' },
    }),
  }
}
