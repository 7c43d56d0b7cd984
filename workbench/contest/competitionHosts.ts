/** What a contest platform would do for the views that the exam never makes. */

import { persistentData } from '#common/storage'
import { keyboardUI } from '#shared/keypad/keyboardUI'
import { stage, timers } from '#stage'
import type { Exam } from '../../game/kqrt/exam/Exam.ts'
import { contestOf } from '../../game/kqrt/model/testing.ts'
import type { PK } from '../../game/kqrt/views/competition/PK.ts'
import type { TeamWatch } from '../../game/kqrt/views/competition/TeamWatch.ts'
import type { WatchPKTemplate } from '../../game/kqrt/views/competition/WatchPKTemplate.ts'
import { guestViews } from '../../game/kqrt/views/guests.ts'
import { play } from '../hosts/contestStage.ts'

const names = [...'明华丽强芳杰敏磊静涛婷军雪峰琳浩悦宇欣晨萌凯瑶博'].map(name => `小${name}`)
const portraitOf = (k: number): string =>
  k % 4 ? `${location.origin}/avatar/robot/avatar_${(k % 7) + 1}.png` : ''

/** These never answer, so they only stand in an exam's frame. */
export async function showStill(name: 'Match' | 'GameTemplate' | 'keyboardUI'): Promise<void> {
  const exam = await play(contestOf([{ questions: [{ q: '1', a: '1' }], setting: { group: 'match' } }]))
  const view = new { ...guestViews, keyboardUI }[name](exam)
  exam.viewNode.addChild(view).width = stage.width
}

/** The last `out` of the players have lost their hearts. */
function listPlayers(out: number): void {
  const players = names.slice(0, 9).map((realname, k, all) => {
    const views = JSON.stringify({ isOut: k >= all.length - out ? 'T' : 'F' })
    return { realname, avatarUrl: portraitOf(k), exam: { views } }
  })
  persistentData.set('PKRankData', JSON.stringify(players))
}

export function prepareElimination(): typeof PK {
  persistentData.set('gameGroup', 'pkExam')
  listPlayers(0)
  return guestViews.PK
}

/** A rival drops out with every question. */
export function runElimination(view: PK, exam: Exam): void {
  // The exam has read it; it would hide the clock of the next one.
  persistentData.remove('gameGroup')
  timers.loop(3000, view.playerInfo, () => listPlayers(exam.current))
}

/** The exam has no title of its own for the teams' views. */
function entitle(exam: Exam, title: string): void {
  exam.templateInfos.fill(title)
  exam.updateTemplateInfo()
}

export function openChallenge(view: TeamWatch, exam: Exam): void {
  entitle(exam, '团队挑战赛')
  view.keyboardNode.visible = true
}

/** A team's question has a time of its own; the first one starts again with it. */
export function giveTime(view: WatchPKTemplate, exam: Exam): void {
  exam.questionTimeList = exam.questions.map(() => 20_000)
  entitle(exam, '团队赛')
  view.stop()
  view.start(exam.templateSettings[exam.current])
}

/** The student is the first of the second team. After each answer the others score, and the next question follows. */
export function runTeams(view: WatchPKTemplate, exam: Exam, teamCount: number, tellsResults = false): void {
  const teamNames = ['星星', '月亮', '太阳', '彩虹', '闪电', '白云', '海浪', '山峰']
    .slice(0, teamCount)
    .map(name => `${name}队`)
  exam.playerList = names
    .slice(0, 3 * teamCount)
    .map((realname, k) => ({ userId: k, realname, avatarUrl: portraitOf(k) }))
  const records = exam.playerList.map(({ userId }) => ({
    player: { UUserId: userId, groupName: teamNames[Math.floor(userId / 3)], score: 0, replyJsonNow: '[]' },
    isSelf: Math.floor(userId / 3) === 1,
  }))
  const scoreOf = (name: string): number =>
    records.reduce((sum, { player }) => sum + (player.groupName === name ? player.score : 0), 0)
  const rank = (): void => {
    const teams = teamNames.map(name => ({ name, score: scoreOf(name) }))
    view.updateRank(
      records,
      teams.sort((a, b) => b.score - a.score),
    )
  }
  exam.saveResult = (isRight, index, { m }) => {
    for (const { player } of records) {
      const score = 10 * (player.UUserId === 3 ? isRight : Math.round(Math.random()))
      player.score += score
      player.replyJsonNow = JSON.stringify([{ score, usetime: Math.round(m) }])
    }
    rank()
    if (tellsResults)
      view.updateInfo(index + 1, records.toSorted((a, b) => b.player.score - a.player.score).slice(0, 5))
    timers.once(3000, exam, () => {
      view.rank_1.visible = false
      exam.confirmDone()
    })
  }
  rank()
  giveTime(view, exam)
}
