import type {
  Attack,
  Deaths,
  GameResult,
  MonsterMove,
  NewMonster,
  RoleChoice,
  StudentAction,
  WallBlow,
} from '#common/wire/castle'
import type { QuestionBlock } from '#common/wire/questions'
import type { RankPushEntry, RoundResultEntry } from '#common/wire/room'
import type { MusicSettings } from '#common/wire/settings'

/** What the castle game tells its board. */
interface GameEvents {
  handleStart: []
  /** `$_gameInfo` has been told anew. */
  handleInfo: []
  handleSelectRole: [choice: RoleChoice]
  handleStudentAction: [action: StudentAction]
  /** No game has a use for it. */
  handleHitMonster: [data: unknown]
  handleEntityHit: [attack: Attack]
  handleEntityDeath: [deaths: Deaths]
  handleCreateMonster: [monster: NewMonster]
  handleMonsterReachWall: [blow: WallBlow]
  handleMonsterInfo: [moves: MonsterMove[]]
}

/** The same on their way through the exam. */
type PassedOn = { [Name in keyof GameEvents as `Game_${Name}`]: GameEvents[Name] }

export type BoardEvents = GameEvents & Pick<RoomEvents, 'handleMusicSetting'>

/** The one name that isn't as it reads: it begins with two spaces of no width. */
export const handleReconnect = '\u200B\u200BhandleReconnect'

/** What the room tells the screen on stage: the name of each event, and its data. */
export interface RoomEvents extends PassedOn {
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
  handleGameOver: [results: GameResult[] | undefined]
  /** The connection was lost and stands again: anything may have happened meanwhile. */
  [handleReconnect]: []
}

export type RoomEventName = keyof RoomEvents

/** The events that a screen takes; it leaves out the others. */
export type RoomEventHandlers = { [Name in RoomEventName]?: (...data: RoomEvents[Name]) => void }

/** A screen that hears the room while it stands in `page` of `Lib`. */
export interface RoomListener {
  webSocketHandle<Name extends RoomEventName>(name: Name, ...data: RoomEvents[Name]): void
}
