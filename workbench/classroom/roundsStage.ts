/*
 * Opens a round on the stage without a server and imitates the rankings that a room would push.
 * openRound fills the shared round state and creates the Exam; letAnswer and closeRound start from
 * an empty ranking, advance it with answered() and hand it to the exam's socket handler. The
 * student's own progress follows the real replies in letAnswer, but is drawn by chance in
 * closeRound.
 */
import { sessionData } from '#common/storage'
import type { QuestionBlock } from '#common/wire/questions'
import type { RankPushEntry } from '#common/wire/room'
import type { GameSettings } from '#common/wire/settings'
import { loader, stage, timers } from '#stage'
import { Exam } from '../../game/vorpexExam/exam/Exam.ts'
import { lookOfRound } from '../../game/vorpexExam/exam/round/gameTypes.ts'
import { loadDuel } from '../../game/vorpexExam/Resource.ts'
import { rulesOf } from '../../game/vorpexExam/room/round.ts'
import { takeRole } from '../../game/vorpexExam/state/ranking.ts'
import { $_RANK, $_USER, StudentList, StudentRankList } from '../../game/vorpexExam/state/round.ts'
import { setUpRound } from '../../game/vorpexExam/state/roundChanges.ts'
import { getDateTimeCurrent } from '../../game/vorpexExam/state/serverTime.ts'
import { normalPace } from '../../service/pace.ts'
import { drawManner, wrongAnswer } from '../../service/rooms/classmates.ts'
import { sums } from './roundsFixtures.ts'

const names = ['小雨', '乐乐', '朵朵', '浩然', '欣怡', '子轩', '果果', '天天', '安安', '欧阳明月']

export interface RoundOptions {
  blocks?: readonly QuestionBlock[]
  classmates?: number
  /** The viewer's own. */
  team?: number
  /** The first question comes without its notice. */
  isRunning?: boolean
}

/** A round without a room, for whoever the page's address names. */
export function openRound(game: GameSettings, options: RoundOptions = {}): Exam {
  const { blocks = [sums(40)], classmates = 11, team = 1, isRunning = true } = options
  const isTeacher = $_RANK.viewPoint === 'teacher'
  // A running round started as long ago as the notice lasts, so the notice is already over.
  const starttime = getDateTimeCurrent() - (isRunning ? normalPace.notice : 0)
  setUpRound({ ...rulesOf(game), questions: [...blocks], roundId: 1, starttime })
  sessionData.remove('replies')
  // This has to come before the classmates are made, as they are copies of the user with another
  // id, name and group.
  if (!isTeacher) Object.assign($_USER, { name: '林小满', group: team })
  const others = Array.from({ length: classmates }, (_, k) => ({
    ...$_USER,
    id: 3001 + k,
    name: names[k % names.length],
    group: ((team + k) % (game.groupCount || 1)) + 1,
  }))
  const players = isTeacher ? others : [$_USER, ...others]
  // Emptied and refilled in place, since other modules hold the same array.
  StudentList.splice(0, StudentList.length, ...players.map(player => ({ ...player, robot: '' })))
  return stage.addChild(new Exam({}, isRunning ? { pkRoundPlayerVOList: [] } : {}))
}

/** The ranking as a room would tell it, after some have answered. */
function answered(exam: Exam, ranking: RankPushEntry[], answers: (id: number) => boolean | undefined): void {
  for (const entry of ranking) {
    // The number of answers so far is also the index of the next question.
    const i = entry.qright + entry.qwrong
    // A player is out after the last question or the last life. A heart of 0 means lives don't
    // count.
    const isOut = i >= exam.questions.length || ($_RANK.heart > 0 && entry.qwrong >= $_RANK.heart)
    // Undefined means no answer this time, and the entry stays as it was.
    const isRight = isOut ? undefined : answers(entry.userId)
    if (isRight === undefined) continue
    const { a = '' } = exam.questions[i]
    // The index is stored before the counts rise, so it names the question just answered. A wrong
    // answer is made up from the right one.
    Object.assign(entry, { i, lastU: isRight ? a : wrongAnswer(a, Math.random) })
    entry[isRight ? 'qright' : 'qwrong']++
    entry.score = 10 * entry.qright
  }
  // Sorting in place moves the entries, so they have to be found by user id and not by position.
  ranking.sort((a, b) => b.score - a.score)
}

const atStart = (): RankPushEntry[] =>
  StudentRankList.map(({ id }) => ({ userId: id, qright: 0, qwrong: 0, lastU: '', i: 0, score: 0 }))

/** The classmates answer, each about once in `thinking` to twice as many milliseconds. */
export function letAnswer(exam: Exam, thinking: number): void {
  const period = 250
  const ranking = atStart()
  // Pace and accuracy are drawn once, so a quick player stays quick for the whole round.
  const manners = ranking.map(({ userId }) => ({ userId, ...drawManner(thinking, Math.random) }))
  let ticks = 0
  timers.loop(period, exam, () => {
    if (exam.isPkEnded) return
    ticks++
    answered(exam, ranking, id => {
      const manner = manners.find(({ userId }) => userId === id)
      // The own student advances only when a reply is there for the next question. Until then this
      // is undefined and no answer counts.
      if (id === $_USER.id) return exam.replies[ownAnswers(ranking)]?.r?.startsWith('T')
      // The pace is rounded up to whole ticks: 1600 milliseconds at 250 a tick make an answer
      // every seventh tick, or 1750 milliseconds.
      return manner && ticks % Math.ceil(manner.pace / period) === 0
        ? Math.random() < manner.accuracy
        : undefined
    })
    exam.webSocketHandle('handleRankPush', ranking)
  })
}

function ownAnswers(ranking: readonly RankPushEntry[]): number {
  // A viewer who is not in the ranking, such as a teacher, counts as zero answers.
  const { qright = 0, qwrong = 0 } = ranking.find(({ userId }) => userId === $_USER.id) ?? {}
  return qright + qwrong
}

/** Closes the round after so many answers of each player, right as often as `accuracy` says for the player. */
export async function closeRound(
  exam: Exam,
  answers: number,
  accuracy = (_id: number) => 0.75,
): Promise<void> {
  // The pictures of the closing screen have to be there before the handler shows it.
  await loader.load(lookOfRound().end.pictures)
  const ranking = atStart()
  // Players who run out of questions or lives are skipped in the remaining turns, so the counts
  // can differ at the end.
  for (let i = 0; i < answers; i++) answered(exam, ranking, id => Math.random() < accuracy(id))
  // The index is left out of the final entries. The time used comes from the id, so it differs
  // between neighbours: 3001 gets 40,997 milliseconds and 3002 gets 41,994.
  exam.webSocketHandle(
    'handleRankFinish',
    ranking.map(({ i, ...entry }) => ({ ...entry, usetime: 40_000 + 997 * (entry.userId % 50) })),
  )
}

/** The end of a castle game, without its board. */
export async function closeCastle(game: GameSettings): Promise<void> {
  await loadDuel('castle')
  const exam = openRound({ ...game, contestType: undefined })
  // The first seven players take roles 1 to 7 at the points of the same number; anyone after them
  // has no role.
  for (const [k, { id }] of StudentRankList.slice(0, 7).entries())
    takeRole({ userId: id, roleId: k + 1, pointId: k + 1 })
  // Made-up figures that don't simply rise with the place: the sixth player has 850, the seventh
  // 1020 % 900 = 120.
  const results = StudentRankList.map(({ id }, k) => ({
    userId: id,
    totalAtk: (k * 170) % 900,
    controlDuration: (k % 3) * 4000,
  }))
  // The results of the fight go in before the ranking that closes the round.
  exam.webSocketHandle('handleGameOver', results)
  await closeRound(exam, 20)
}
