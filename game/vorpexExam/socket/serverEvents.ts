import { log } from '#common/log'
import { isRecord, listOf, numberOf } from '#common/read'
import { readList } from '#common/wire/lenient'
import { readQuestionBlocks } from '#common/wire/questions'
import { rankPushEntry, roundResultEntry } from '#common/wire/room'
import { readMusicSettings } from '#common/wire/settings'
import { changeRoundStatus } from '../GApi/roundStatus.ts'
import { $_RANK } from '../state/round.ts'
import { endRoundAt, setMusic, startRoundAt } from '../state/roundChanges.ts'
import { page } from '../Util/page.ts'
import {
  beginGame,
  chooseRole,
  readDeaths,
  readEntityHit,
  readMonster,
  readMove,
  readRoleChoice,
  readStudentAction,
  replaceGameInfo,
  restoreGame,
} from './castle.ts'
import type { RoomSocketEvent } from './requests.ts'
import type { RoomEventName, RoomEvents } from './roomEvents.ts'

export type EventHandler = (data: unknown, event: RoomSocketEvent) => void

const toRoom = <Name extends RoomEventName>(name: Name, ...data: RoomEvents[Name]): void =>
  page.readyRoom?.webSocketHandle(name, ...data)

const toExam = <Name extends RoomEventName>(name: Name, ...data: RoomEvents[Name]): void =>
  page.exam?.webSocketHandle(name, ...data)

/** Hands a record over to the exam; anything else says nothing. */
const record =
  (handle: (data: Record<string, unknown>) => void): EventHandler =>
  data => {
    if (isRecord(data)) handle(data)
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
    replaceGameInfo({ gameProcess: 'ROLE_SELECT', pkRoundId: $_RANK.roundId })
    if (numberOf(times)) startRoundAt(numberOf(times))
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
    if (numberOf(times)) endRoundAt(numberOf(times))
    const results = readList(roundResultEntry, rows)
    toExam('handleRankFinish', results)
    toRoom('handleRankFinish', results)
  },
  SERVER_CREATE_QUESTIONS_SUCCESS(data) {
    const blocks = readQuestionBlocks(data)
    log.info('实时获取题目:', blocks.length)
    toExam('handleCreateQuestionsSuccess', blocks)
  },
  // The room tells everybody of each answer; the ranking says the same.
  SERVER_RECEIVE_PLAYER_ANSWER: data => log.debug('收到学生答题事件:', data),

  SERVER_GAME_INFO: restoreGame,
  SERVER_GAME_START(data) {
    beginGame(data)
    toExam('Game_handleStart')
  },
  SERVER_GAME_SELECT_ROLE: record(data => {
    const choice = readRoleChoice(data)
    chooseRole(choice)
    toExam('Game_handleSelectRole', choice)
  }),
  SERVER_GAME_STUDENT_ACTION: record(({ originData }) => {
    if (isRecord(originData)) toExam('Game_handleStudentAction', readStudentAction(originData))
  }),
  SERVER_GAME_ENTITY_HIT: record(data => toExam('Game_handleEntityHit', readEntityHit(data))),
  SERVER_GAME_ENTITY_DEATH: record(data => toExam('Game_handleEntityDeath', readDeaths(data))),
  SERVER_GAME_CREATE_MONSTER: record(data => toExam('Game_handleCreateMonster', readMonster(data))),
  SERVER_GAME_MONSTER_REACH_WALL: record(({ id, damage }) =>
    toExam('Game_handleMonsterReachWall', { id: numberOf(id), damage: numberOf(damage) }),
  ),
  SERVER_MONSTER_INFO: rows => toExam('Game_handleMonsterInfo', listOf(rows, readMove)),
  SERVER_GAME_OVER: rows =>
    toExam(
      'handleGameOver',
      listOf(rows, ({ userId, totalAtk, controlDuration }) => ({
        userId: numberOf(userId),
        totalAtk: numberOf(totalAtk),
        controlDuration: numberOf(controlDuration),
      })),
    ),
}
