import { settings } from '#common/settings'
import type { GameResult, RoleChoice } from '#common/wire/castle'
import type { QuestionBlock, TemplateSetting } from '#common/wire/questions'
import type { RoundStatus } from '#common/wire/room'
import type { GameSettings, MusicSettings } from '#common/wire/settings'
import { $_GET } from './address.ts'

export type ViewPoint = 'teacher' | 'student' | ''
const viewPointOf = (text = ''): ViewPoint => (text === 'teacher' || text === 'student' ? text : '')

/** A live room, a teacher's demonstration, or a practice. */
export type PageMode = 'pro' | 'teach' | 'test'
const mode: PageMode = $_GET.mode === 'teach' || $_GET.mode === 'test' ? $_GET.mode : 'pro'

/** One part of a practice: its questions are asked for by `qparams`. */
export interface PracticePart {
  templates: TemplateSetting
  qparams: Record<string, unknown>
  temIndex: number
}

const round = {
  starttime: 0,
  /** When the ranking of a practice was last counted. */
  lastModifyTime: 0,
  endtime: 0,
  /** When the own player finished. */
  userEndtime: 0,
  /** Points won in the last round; the next waiting room shows them and sets 0. */
  vScore: 0,
  /** Number of teams. */
  groupCount: 0,
  /** Seconds that the round lasts; 0: no limit. */
  time: 0,
  /** Lives of each student; 0: none. */
  heart: 5,
  viewPoint: viewPointOf(mode === 'teach' ? $_GET.other : ($_GET.role ?? 'teacher')),
  mode,
  roomId: Number($_GET.roomId ?? 1),
  /** The round's number in its room, and its id. */
  round: 0,
  roundId: 0,
  /** The service's clock minus this device's. */
  timeOffset: 0,
  lastServerTime: 0,
  lastLocalTime: 0,
  timeCalibrationEnabled: true,
  musicSettings: {} as MusicSettings,
  gameSettings: {} as GameSettings,
  questions: [] as QuestionBlock[],
  /** Kept for whoever looks into the page; nothing depends on them. */
  otherSettings: {} as Record<string, unknown>,
  pkRoundStatus: '' as RoundStatus,
  /** The teacher's round exists already. */
  roundInited: $_GET.roundInited === 'T',
  /** Start of the castle game's choice of roles. */
  roleSelectStartTime: 0,
  /** The lowest version that the room admits. */
  appVersion: '',
  matchId: $_GET.matchId ?? '',
  /** Names the preset of a practice: "p-", course, `rankId` and `subRankId`, joined by "-". */
  demokey: $_GET.demokey ?? '',
  /** One practice says false; nothing depends on it. */
  showRank: undefined as boolean | undefined,
  parts: [] as readonly PracticePart[],
}

export type RoundRecord = typeof round

/** The room and its round, in milliseconds on the service's clock. Only `roundChanges.ts` changes it. */
export const $_RANK: Readonly<RoundRecord> = round

/** This contest brings its own colours, beads and speeds. */
export const hasOwnLook = (matchId: string): boolean => matchId === '297'

const fromHigh: string = 'Enter from the high position'

/** The own player. */
export const $_USER = {
  id: Number($_GET.userId ?? settings.development.userId),
  name: $_GET.userName ?? '我',
  avatar: '',
  /** Points of all rounds. */
  score: 0,
  mobile: settings.development.mobile,
  /** Team, counted from 1. */
  group: 2,
  groupName: '',
  /** How answers are typed in a duel game, until the student's own setting has come. */
  inputOrder: { plusMinusName: fromHigh, multiplyName: fromHigh, divideName: fromHigh },
}

/** What the shell starts the page with; every waiting room and exam is given it again. */
export interface ClassroomInitParam {
  chapterName: string
  /** 1: speech plays through media elements. */
  html5Audio: number
  userId: number
  /** JSON text of speed tables; taken out once they are applied. */
  speedConfig?: string
}

export const ReceiveParam: ClassroomInitParam = { chapterName: '', html5Audio: 0, userId: $_USER.id }

export interface Student {
  id: number
  name: string
  /** Empty when there is none. */
  avatar: string
  score: number
  mobile: string
  /** "T" for a robot. */
  robot: string
  group: number
  groupName: string
}

/** The players of the starting round. */
export const StudentList: Student[] = []

export interface RankRow extends Readonly<Omit<Student, 'mobile'>> {
  /** Place, counted from 1. */
  readonly rank: number
  /** Answers given. */
  readonly right: number
  readonly wrong: number
  /** Each answer of a practice: right or wrong, and when. */
  readonly action: readonly { a: 'T' | 'F'; t: number }[]
  readonly lastU: string
  /** Which question was answered last. */
  readonly qIndex: number
  /** The order that the service has given. */
  readonly sort?: number
  /** Milliseconds, at the end. */
  readonly usetime?: number
  readonly lastModifyTime?: number
  /** In the castle game. */
  readonly gameInfo?: Omit<RoleChoice, 'userId'>
}

/** The live ranking, first place first. Only `ranking.ts` changes it. */
export const StudentRankList: readonly RankRow[] = []

/** What each player of the castle game has done. */
export const StudentGameResultInfo: GameResult[] = []

/** Spoken names of levels and modes, loaded already. */
export const $_langAudio: { key: string; url: string[] }[] = []

/** Which practice was chosen: its event and level as `demokey` tells, and the presets of one without parts. */
export const $_TEST = { queId: 0, temId: 0, modeId: -1, rankId: 0, subRankId: 0 }

/** How the robots of a practice answer: their share of right answers, and milliseconds for each. */
export const RobotConfig = {
  accuracyBase: 0.6,
  accuracyFloat: 0.4,
  answerTimeBase: 3000,
  answerTimeFloat: 3000,
  answerTimeOnceFloat: 3000,
} as const

/** Replies of the speech service by the JSON text of their requests; they serve for the page's life. */
export const AudioReqCache = new Map<string, string>()

/** The game that the round is played as, if it has a board of its own. */
export function duelOfRound(): 'castle' | 'relay' | undefined {
  const { gameType } = $_RANK.gameSettings
  return gameType === 'castle' || gameType === 'relay' ? gameType : undefined
}

/** What the page's address asks for: "exam", "test", "teach", "preview", "homework", "aitest". */
export const examMode = (): string => $_GET.mode ?? 'exam'

/** The page shows a class how questions are answered. */
export const isTeaching = (): boolean => $_RANK.mode === 'teach'

/** Nobody answers on this page: a teacher follows the students, or somebody sees the questions beforehand. */
export const isLookingOn = (): boolean => isFollowing() || examMode() === 'preview'

/** A teacher looks at the students' questions while they answer them. */
export const isFollowing = (): boolean =>
  $_RANK.viewPoint === 'teacher' && !isTeaching() && examMode() !== 'preview'

/** The viewer is a student who may choose how fast questions come. */
export const choosesSpeed = (): boolean =>
  Boolean($_RANK.gameSettings.studentCanControlSpeed) && $_RANK.viewPoint === 'student'

export const DEFAULT_AVATAR = 'img/defult-avator.png'

export const livesLeft = ({ wrong }: Pick<RankRow, 'wrong'>): number => Math.max(0, $_RANK.heart - wrong)

/** Mistakes cost lives. A relay race shows none, and so takes none. */
export const hasLives = (): boolean => $_RANK.heart > 0 && duelOfRound() !== 'relay'

export const isOutOfLives = (row: Pick<RankRow, 'wrong'>): boolean => hasLives() && livesLeft(row) === 0
