/*
 * Plays the castle game and the relay race on the workbench's stage without a server. gather()
 * loads the game and fills the shared round state, and openExam() then builds the Exam on it, so
 * that order must stay. Requests that the client would send through wsManager are answered here,
 * and pushes go back to it through tell(). In the castle game a real CastleGame sits in between
 * and receives the answers of the classmates as well.
 */
import { castle, pointKindOfRole } from '#common/castle/catalogue'
import { sessionData } from '#common/storage'
import { attack } from '#common/wire/castle'
import { read } from '#common/wire/lenient'
import type { QuestionBlock } from '#common/wire/questions'
import type { GameSettings } from '#common/wire/settings'
import { stage, timers } from '#stage'
import { Exam } from '../../game/vorpexExam/exam/Exam.ts'
import { loadGame } from '../../game/vorpexExam/Games/loadGame.ts'
import { replaceGameInfo } from '../../game/vorpexExam/socket/castle.ts'
import { serverEvents } from '../../game/vorpexExam/socket/serverEvents.ts'
import { wsManager } from '../../game/vorpexExam/socket/wsManager.ts'
import { $_RANK, $_USER, StudentList } from '../../game/vorpexExam/state/round.ts'
import { setUpRound } from '../../game/vorpexExam/state/roundChanges.ts'
import { getDateTimeCurrent } from '../../game/vorpexExam/state/serverTime.ts'
import { CastleGame } from '../../service/castle/CastleGame.ts'
import type { Clock } from '../../service/clock.ts'
import { normalPace } from '../../service/pace.ts'
import { seeded } from '../../service/random.ts'
import * as kinds from '../../service/rooms/kinds.ts'
import type { RoundKind } from '../../service/rooms/types.ts'

const names = ['小雨', '乐乐', '朵朵', '浩然', '欣怡', '子轩', '果果', '天天', '安安', '豆豆']

/**
 * Each sum is k + 3 + 7 + 2, hence the answer k + 12: the first is 3,7,2 with 12, the last 22,7,2
 * with 31.
 */
const sums: QuestionBlock = {
  templates: { group: 'watch', id: 'watch', speed: -1, isHorizontal: true, showAgainTime: 1 },
  questions: Array.from({ length: 20 }, (_, k) => ({ t: 'plus', q: `${k + 3},7,2`, a: String(k + 12) })),
}

export interface DuelOptions {
  blocks?: readonly QuestionBlock[]
  classmates?: number
  lives?: number
  /** The room lets the students choose the speed of speech. */
  hasGears?: boolean
  /** Already under way, as a student finds it who comes back. */
  isRunning?: boolean
  /** What differs from the usual settings of the game. */
  game?: GameSettings
  /** Seconds since the round's start. */
  begun?: number
}

/** The service's timers run by the stage's time, so that a test can hold both. */
const clock: Clock = {
  // Stage time counted from the page's time origin, so the service sees epoch milliseconds that
  // stop when the stage's timers stop.
  now: () => Math.round(performance.timeOrigin + timers.time),
  after(delay, run) {
    // A fresh owner for each timer lets the returned function cancel this one and no other. A
    // delay of 0 is raised to 1.
    const owner = {}
    timers.once(delay || 1, owner, run)
    return () => timers.clearAll(owner)
  },
}

/**
 * The round trip through JSON gives the handler a copy, as a socket would: later changes to the
 * service's objects don't reach the client, undefined properties vanish, and missing data arrives
 * as null.
 */
export const tell = (event: string, data?: unknown): void =>
  serverEvents[event](JSON.parse(JSON.stringify(data ?? null)), { event })

/** Everybody is in the room, and the game has been loaded. */
async function gather(
  { game }: RoundKind,
  { blocks = [sums], classmates = 5, lives = 0, hasGears, game: own, begun = 0 }: DuelOptions,
) {
  await loadGame(game.gameType === 'relay' ? 'relay' : 'castle')
  // The limit is turned from minutes into seconds, so 5 gives 300; a game without a limit gets 0.
  // It is read from the room kind's settings, not from the scene's own.
  const time = 60 * (game.timeLimit ?? 0)
  // Later spreads win: the scene's settings over those of the room kind, and the choice of speed
  // over both.
  setUpRound({
    gameSettings: { ...game, ...own, ...(hasGears && { studentCanControlSpeed: true }) },
    questions: [...blocks],
    roundId: 1,
    heart: lives,
    time,
    starttime: getDateTimeCurrent() - 1000 * begun,
  })
  // Replies kept from an earlier scene would otherwise still be there when the Exam is built.
  sessionData.remove('replies')
  const others = Array.from({ length: classmates }, (_, k) => ({
    id: 3001 + k,
    name: names[k % names.length],
  }))
  // A teacher watches and is not among the players.
  const players = $_RANK.viewPoint === 'teacher' ? others : [$_USER, ...others]
  // The list is refilled in place because other modules hold the same array. Each player starts as
  // a copy of the user, so that no field is missing.
  StudentList.splice(0, StudentList.length, ...players.map(player => ({ ...$_USER, ...player, robot: '' })))
  return others.map(({ id }) => id)
}

/** Opens the exam, and stands in for the room's ranking. The classmates answer every few seconds. */
function openExam(
  classmates: readonly number[],
  { isRunning = false }: DuelOptions,
  answered?: (id: number, isRight: boolean) => void,
): Exam {
  const rows = StudentList.map(({ id }) => ({ userId: id, qright: 0, qwrong: 0 }))
  const count = (userId: number, isRight: boolean) => {
    const row = rows.find(each => each.userId === userId)
    if (row) row[isRight ? 'qright' : 'qwrong']++
    // Ten points for a right answer. The index i is that of the last question answered: -1 before
    // the first, 2 after three answers.
    const ranking = rows.map(each => ({ ...each, score: 10 * each.qright, i: each.qright + each.qwrong - 1 }))
    tell(
      'SERVER_PUSH_ROOM_RANK',
      ranking.toSorted((a, b) => b.score - a.score),
    )
  }
  Object.defineProperty(wsManager, 'isConnected', { value: true, configurable: true })
  wsManager.saveAnswer = report => reply(() => count($_USER.id, report.a === 'T'))
  // A list of players, even an empty one, marks a round that is under way; without it the exam
  // begins from its start.
  const exam = stage.addChild(new Exam({}, isRunning ? { pkRoundPlayerVOList: [] } : {}))
  // The fixed seed gives the classmates the same periods and the same row of right and wrong draws
  // in each run.
  const random = seeded(1)
  for (const id of classmates) {
    // Each classmate gets one period between 2.5 and 5.5 seconds. The exam owns the timer.
    timers.loop(2500 + 3000 * random(), exam, () => {
      const isRight = random() < 0.85
      // Before the start nothing counts, unless the scene began under way.
      if (!exam.gameAction?.canStart && !isRunning) return
      count(id, isRight)
      answered?.(id, isRight)
    })
  }
  return exam
}

/** As over a socket: later, and with a reply. */
const reply = (request: () => void) =>
  Promise.resolve()
    .then(request)
    .then(() => ({ event: 'RESP' }))

export interface CastleOptions extends DuelOptions {
  pathId?: number
  /** The own student's, in a game that is under way. */
  roleId?: number
  /** Seconds that the fight has lasted. */
  lasted?: number
}

/** The castle game with the service's own simulation, but without a room. */
export async function playCastle(options: CastleOptions = {}) {
  const { pathId = 1, roleId = 1, isRunning, lasted = 0 } = options
  const kind = kinds.castle(pathId)
  const classmates = await gather(kind, options)
  const ids = StudentList.map(({ id }) => id)
  const hall = {
    clock,
    pace: { ...normalPace, notice: 500 },
    random: seeded(pathId),
    tell,
    // All players count as present, since nobody can leave here.
    present: () => ids,
  }
  const game = new CastleGame(1, ids, kind.game, { ...hall, begun() {}, wallFallen() {} })
  wsManager.gameSelectRole = choice => reply(() => game.choose(choice))
  wsManager.gameStudentAction = action => reply(() => game.act(action))
  // Hits that can't be read count as none.
  wsManager.gameEntityHit = hits => reply(() => game.hit($_USER.id, read(attack, hits)?.hits ?? []))
  replaceGameInfo({ gameProcess: 'ROLE_SELECT', pkRoundId: 1 })
  if (isRunning) {
    // The next free point for each kind of role: s1 has points 1 to 4, s2 has 5 to 20.
    const next = { s1: 1, s2: 5 }
    for (const [k, userId] of ids.entries()) {
      // Roles go round from the wanted one: with roleId 6 the players want 6, 7, 1, 2 and so on.
      // The own student comes first and so gets the wanted role.
      const wanted = ((roleId - 1 + k) % 7) + 1
      // Once the points of a kind are used up, the player takes role 5 or role 1 of the other
      // kind. With roleId 1, the first, second, eighth and ninth players fill points 1 to 4, and
      // the fifteenth, who wants role 1, gets role 5.
      const role = next[pointKindOfRole(wanted)] > (wanted <= 2 ? 4 : 20) ? (wanted <= 2 ? 5 : 1) : wanted
      game.choose({ userId, roleId: role, pointId: next[pointKindOfRole(role)]++ })
    }
    game.begin()
    // The past is simulated in steps of four seconds, with one new enemy each. A fight of 40
    // seconds takes ten steps and brings enemies 1 to 10; after the fifteenth the row starts
    // again.
    for (let second = 0; second < lasted; second += 4) {
      game.battle.spawn(castle.enemy[1 + ((second / 4) % 15)])
      game.battle.advance(4000)
    }
    // The client learns the state of the game before the exam is opened on it.
    tell('SERVER_GAME_INFO', game.info)
  } else game.seat(classmates)
  return { game, exam: openExam(classmates, options, (id, isRight) => game.classmateAnswered(id, isRight)) }
}

export async function playRelay(options: DuelOptions = {}): Promise<Exam> {
  // Four classmates and the own student make five runners, unless the scene asks for another
  // number.
  return openExam(await gather(kinds.relay(), { classmates: 4, ...options }), options)
}
