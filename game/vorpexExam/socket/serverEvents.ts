/*
 * Turns each event of the room into changes of the page's state and calls to the screens on stage.
 * Most data arrives unchecked and passes a lenient reader first; then the round or the castle game
 * is updated, and only after that is a screen told. Events about players go to the waiting room,
 * those of the castle game to the exam, and a round's creation and end to both. A screen that
 * isn't there misses the call, so what it needs later has to be in the state.
 */
import { log } from '#common/log'
import { isRecord, numberOf } from '#common/read'
import * as castle from '#common/wire/castle'
import { read, readList, type Schema } from '#common/wire/lenient'
import { readQuestionBlocks } from '#common/wire/questions'
import { rankPushEntry, roundResultEntry } from '#common/wire/room'
import { readMusicSettings } from '#common/wire/settings'
import { changeRoundStatus } from '../GApi/roundStatus.ts'
import { takePush } from '../state/roomQuestions.ts'
import { $_RANK } from '../state/round.ts'
import { endRoundAt, setMusic, startRoundAt } from '../state/roundChanges.ts'
import { page } from '../Util/page.ts'
import {
  addMonster,
  beginGame,
  chooseRole,
  dropMonsters,
  hurtMonsters,
  hurtWall,
  moveMonsters,
  replaceGameInfo,
  restoreGame,
} from './castle.ts'
import type { RoomSocketEvent } from './requests.ts'
import type { RoomEventName, RoomEvents } from './roomEvents.ts'

/**
 * `data` is the event's own data; the whole event is passed for `times`, which the start and the
 * end of a round need.
 */
export type EventHandler = (data: unknown, event: RoomSocketEvent) => void

const toRoom = <Name extends RoomEventName>(name: Name, ...data: RoomEvents[Name]): void =>
  page.readyRoom?.webSocketHandle(name, ...data)

const toExam = <Name extends RoomEventName>(name: Name, ...data: RoomEvents[Name]): void =>
  page.exam?.webSocketHandle(name, ...data)

/** Notes a record of the castle game and hands it over; anything else says nothing. */
const ofGame =
  <Data>(schema: Schema<Data>, note: (data: Data) => void, tell: (data: Data) => void): EventHandler =>
  value => {
    // Unreadable data stops here, so that neither the state nor the board takes in half an event.
    const data = read(schema, value)
    if (!data) return
    // Must come before `tell`: a board that looks into `$_gameInfo` while handling a hit of 12 on
    // a monster with 30 finds 18 there already.
    note(data)
    tell(data)
  }

/** What each event of the room changes on this page, and who hears of it. */
export const serverEvents: Readonly<Record<string, EventHandler>> = {
  SERVER_ROUND_HAS_CREATED() {
    toRoom('handleRoundCreated')
    toExam('handleRoundCreated')
  },
  SERVER_MUSIC_SETTING(text) {
    const settings = readMusicSettings(text)
    if (!settings) return
    setMusic(settings)
    toExam('handleMusicSetting', settings)
  },
  SERVER_PLAYER_ENTRY_ROOM: userId => toRoom('handlePlayerEntry', numberOf(userId)),
  SERVER_PLAYER_LEAVE_ROOM: userId => toRoom('handlePlayerLeave', numberOf(userId)),
  SERVER_PLAYER_READY: userId => toRoom('handlePlayerReady', numberOf(userId), true),
  SERVER_PLAYER_CANCEL_READY: userId => toRoom('handlePlayerReady', numberOf(userId), false),

  SERVER_START_ROUND(_, { times }) {
    // Replaces everything, so monsters, roles and wall of an earlier game are gone. The round is
    // the one known now; `joinStartedGame` sets it again if the room's detail comes later.
    replaceGameInfo({ gameProcess: 'ROLE_SELECT', pkRoundId: $_RANK.roundId })
    // A missing or zero time leaves the start time as it was.
    if (numberOf(times)) startRoundAt(numberOf(times))
    // Not waited for: the waiting room hears of the start at once.
    void changeRoundStatus('RUNNING')
    toRoom('handleGameStart')
  },
  SERVER_PUSH_ROOM_RANK(rows) {
    const ranking = readList(rankPushEntry, rows)
    log.debug('推送排行榜:', ranking.length)
    toExam('handleRankPush', ranking)
  },
  SERVER_ROUND_WILL_BE_CLOSED(data) {
    log.info('准备倒计时:', data)
    toExam('handleRankCountDown')
  },
  SERVER_ROUND_CLOSED(rows, { times }) {
    log.info('这一轮已结束:', rows)
    // The end time is set before the screens get their results.
    if (numberOf(times)) endRoundAt(numberOf(times))
    const results = readList(roundResultEntry, rows)
    toExam('handleRankFinish', results)
    toRoom('handleRankFinish', results)
  },
  SERVER_CREATE_QUESTIONS_SUCCESS(data) {
    const blocks = readQuestionBlocks(data)
    log.info('实时获取题目:', blocks.length)
    if (page.exam) toExam('handleCreateQuestionsSuccess', blocks)
    // A student who comes back may still be on the way from the waiting room.
    else takePush({ blocks, time: $_RANK.lastServerTime })
  },
  // The room tells everybody of each answer; the ranking says the same.
  SERVER_RECEIVE_PLAYER_ANSWER: data => log.debug('收到学生答题事件:', data),

  SERVER_GAME_INFO(info) {
    // Unlike in `ofGame`, data that can't be read still counts: it empties the game, and the board
    // is told.
    restoreGame(read(castle.gameInfo, info))
    toExam('Game_handleInfo')
  },
  SERVER_GAME_START(data) {
    // The first monster is optional. Without it the game still becomes 'RUNNING', which `ofGame`
    // would prevent by returning early.
    beginGame(read(castle.newMonster, data))
    toExam('Game_handleStart')
  },
  SERVER_GAME_SELECT_ROLE: ofGame(castle.roleChoice, chooseRole, data =>
    toExam('Game_handleSelectRole', data),
  ),
  SERVER_GAME_STUDENT_ACTION(data) {
    // The action lies one level deeper, in `originData`. It is only passed on, and leaves
    // `$_gameInfo` unchanged.
    const action = isRecord(data) && read(castle.studentAction, data.originData)
    if (action) toExam('Game_handleStudentAction', action)
  },
  SERVER_GAME_HIT_MONSTER: data => toExam('Game_handleHitMonster', data),
  SERVER_GAME_ENTITY_HIT: ofGame(castle.attack, hurtMonsters, data => toExam('Game_handleEntityHit', data)),
  SERVER_GAME_ENTITY_DEATH: ofGame(
    castle.deaths,
    ({ id }) => dropMonsters(id),
    data => toExam('Game_handleEntityDeath', data),
  ),
  SERVER_GAME_CREATE_MONSTER: ofGame(castle.newMonster, addMonster, data =>
    toExam('Game_handleCreateMonster', data),
  ),
  SERVER_GAME_MONSTER_REACH_WALL: ofGame(castle.wallBlow, hurtWall, data =>
    toExam('Game_handleMonsterReachWall', data),
  ),
  SERVER_MONSTER_INFO(rows) {
    const moves = readList(castle.monsterMove, rows)
    // Merges each move into the monster with its `id`; a move for one that is already gone changes
    // nothing.
    moveMonsters(moves)
    toExam('Game_handleMonsterInfo', moves)
  },
  // Keeps a missing list apart from an empty one: the exam gets undefined for the first.
  SERVER_GAME_OVER: rows =>
    toExam('handleGameOver', Array.isArray(rows) ? readList(castle.gameResult, rows) : undefined),
}
