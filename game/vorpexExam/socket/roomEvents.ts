import type { QuestionBlock } from '#common/wire/questions'
import type { RankPushEntry, RoundResultEntry } from '#common/wire/room'
import type { MusicSettings } from '#common/wire/settings'
import type { GameResult } from '../state/round.ts'
import type { EntityHit, Monster, MonsterMove, RoleChoice, StudentAction } from './castle.ts'

/** What the room tells the screen on stage: the name of each event, and its data. */
export interface RoomEvents {
  handlePlayerEntry: [userId: number]
  handlePlayerLeave: [userId: number]
  handlePlayerReady: [userId: number, isReady: boolean]
  handleRoundCreated: []
  /** The host asks for a new round. */
  handleCreateRound: []
  handleGameStart: []
  handleRankPush: [ranking: RankPushEntry[]]
  /** The round closes in five seconds. */
  handleRankCountDown: []
  handleRankFinish: [results: RoundResultEntry[]]
  handleCreateQuestionsSuccess: [blocks: QuestionBlock[]]
  handleMusicSetting: [settings: MusicSettings]
  handleGameOver: [results: GameResult[]]
  /** The connection was lost and stands again: anything may have happened meanwhile. */
  handleReconnect: []

  /** The castle game's own; the exam passes them on. */
  Game_handleStart: []
  Game_handleSelectRole: [choice: RoleChoice]
  Game_handleStudentAction: [action: StudentAction]
  Game_handleEntityHit: [hit: EntityHit]
  Game_handleEntityDeath: [ids: number[]]
  Game_handleCreateMonster: [monster: Monster]
  Game_handleMonsterReachWall: [monster: { id: number; damage: number }]
  Game_handleMonsterInfo: [moves: MonsterMove[]]
}

export type RoomEventName = keyof RoomEvents

/** The events that a screen takes; it leaves out the others. */
export type RoomEventHandlers = { [Name in RoomEventName]?: (...data: RoomEvents[Name]) => void }

/** A screen that hears the room while it stands in `page` of `Lib`. */
export interface RoomListener {
  webSocketHandle<Name extends RoomEventName>(name: Name, ...data: RoomEvents[Name]): void
}
