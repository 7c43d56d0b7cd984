import * as v from 'valibot'
import { fields, json, number, numeric, read, text } from '#common/wire/lenient'
import type { Member, SchoolClass } from '../classroom/SchoolClass.ts'
import { type Entries, signedIn } from '../http/call.ts'
import { Refused } from '../refused.ts'
import type { Contests } from './Contests.ts'
import { teamMembers, teamRanking } from './teamRanking.ts'

const givenAnswers = json(v.array(fields({ qindex: numeric, u: text, m: number })))

/** What the contest page asks, and what a contest platform would know. */
export function contestEntries(contests: Contests, schoolClass: SchoolClass): Entries {
  function member(userId: number, origin: string): Member {
    const found = schoolClass.member(userId)
    return { ...found, avatarUrl: found.avatarUrl.replace(/^\//, `${origin}/`) }
  }

  return {
    'GET kqrt/room/getTeamQuestion': signedIn(({ fields: { groupId } }, user) => {
      const run = contests.get(groupId)
      run.begin()
      return { payload: run.status(user.id) }
    }),

    'POST kqrt/reply/saveTeamReply': signedIn(({ fields: { groupId, results } }, user) => {
      const answers = read(givenAnswers, results)
      if (!answers) throw new Refused('请求格式错误')
      contests.get(groupId).save(user.id, answers)
      return {}
    }),

    'POST kqrt/replyViews/setViews': signedIn(({ fields: { views = '' } }, user) => {
      contests.views.set(user.id, views)
      return {}
    }),

    'GET kqrt/rank/getRank': signedIn(({ fields: { groupId }, origin }) => {
      const records = contests
        .get(groupId)
        .ranking()
        .map(player => {
          const { name, avatarUrl } = member(player.userId, origin)
          return { ...player, realname: name, avatarUrl }
        })
      return { payload: { records } }
    }),

    'GET kqrt/rank/getTeamRank': signedIn(({ origin }) => ({
      payload: teamRanking(teamMembers.map(userId => member(userId, origin))),
    })),

    /** Of the lightning groups: nobody is sent away, and who has finished a part may play the next. */
    'POST kqrt/reply/saveReply': signedIn(({ fields: { isStageLastQuestion } }) => ({
      payload: { saveReply: true, elimination: false, promotion: isStageLastQuestion === '1' },
    })),

    /** Questions, settings, plan and start record of `groupId`. */
    'GET demo/contest'({ fields: { groupId }, user }) {
      const { paper } = contests.get(groupId)
      return { ...paper, init: { ...paper.init, playerId: user?.id } }
    },

    /** `action` "start" begins the timetable of `groupId`, "renew" puts a new run in its place. */
    'POST demo/timetable'({ fields: { groupId, action } }) {
      if (action === 'start') contests.get(groupId).begin()
      else if (action === 'renew') contests.renew(groupId)
      else throw new Refused('action is start or renew')
      return {}
    },
  }
}
