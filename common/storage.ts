import { log } from './log.ts'

/**
 * The storage that the shell and the game pages share, key by key. Records and lists are kept as JSON text.
 * A key stays readable after a change of user unless its writer removes it.
 */

/** The state of a contest as it runs; a practice keeps it in the session, where the result screen finds it. */
const runningKeys = [
  'modeIndex',
  /** Milliseconds left in the part, or spent in one without a limit. */
  'remainingTime',
  'bsScore',
  'replies',
  /** Points of each part, and { part index: milliseconds used }. */
  'partScore',
  'partUseTime',
  /** The tallies of each part, and the answers for the live report. */
  ...['drellDisuse', 'rankLiveDataResult'],
] as const

/** The boards of the contest's games. */
const gameCacheKeys = [
  ...['beadDigitConnectCacheData', 'beadDigitDelete', 'schulteCacheData', 'schulteDelete'],
  ...['point24CacheData', 'point24Delete', 'sudokuCacheData', 'tableCacheExam', 'tableCacheCurrent'],
  ...['linkCacheQuesNum', 'linkCacheCurrent', 'linkCacheAnswer', 'linkCacheLevel', 'linkCacheCycleCount'],
  'findFriendCacheData',
] as const

/** All that a contest keeps for good, to go on after a reload. It belongs to the run that "contestRun" names. */
export const resumeKeys = [
  ...runningKeys,
  ...gameCacheKeys,
  /** The question to go on with, the level in its part, and the right answers towards the next level. */
  ...['modelevelCurrent', 'modelevel', 'correctAnswerCount'],
  /** Hearts left in each part, and those lost in all. */
  ...['remainingLifes', 'queswrong'],
  /** A team's answers. */
  'replyList',
  /** What was sent last. */
  ...['rankLiveData', 'drellshaonianbeiSaveData'],
  /** A team's answer that the service hasn't confirmed, and a lightning group's whose verdict is to come. */
  ...['unsavedAnswer', 'awaitedVerdict'],
] as const

export type RunningKey = (typeof runningKeys)[number]
export type GameCacheKey = (typeof gameCacheKeys)[number]
export type ResumeKey = (typeof resumeKeys)[number]

/** Five of { value: seconds, active }, in place of the usual gears of a contest view. */
export type GearKey =
  'watchBeadSpeeArr' | 'memorySpeedArr' | 'alphabetMemorySpeedArr' | 'lightSpeedArr' | 'speedFourArr'

/** For one run of the app; a reload of the page keeps them. */
export type SessionKey =
  /** Lists of questions, of the settings to show them with (one each), and of replies, for the next exam. */
  | 'questions'
  | 'templates'
  | 'replies'
  | 'brisolQuestions'
  | 'brisolReplies'
  /** { parts, roomName, userName } of a practice; the exam host removes it when the student leaves. */
  | 'vorpexGameParam'
  /** What a teacher's console hands over for a demonstration: how questions are made, a list to preview, a chapter. */
  | 'qparams'
  | 'teacherExamQuestions'
  | 'teacherExamTemplates'
  | 'brisolChapterSetting'
  /** Plan of a contest practice, and "practice" to say that it is one. */
  | 'bsQuery'
  | 'gameState'
  | RunningKey
  /** The level at which a contest without a group goes on after a rest. */
  | 'setDiff'
  /** The last castle game: "round milliseconds", from the round's start to the choice's end. */
  | 'castleStart'
  /** "true": the room answers signs of life. */
  | 'roomAnswers'
  /** What the placement test has found out. */
  | 'aiTestReplies'
  | 'aiTestQuestions'
  | 'aiTestScoreMsg'
  | 'aiTestFormulaMsg'
  | 'aiTestMsg'
  /** The shell's own: who was signed in last, whose all that follows is. */
  | 'student'
  /** The shell's own: { title, name, score, usetime } of a practice result; "true" to reopen the contest list. */
  | 'demonstrateSettlePayload'
  | 'fromRankList'
  /** The shell's own: what its first load in this run has found out. */
  | 'appPlatform'
  | 'appVersion'
  /** The shell's own, each "true": newer web content waits for a reload; the page was reloaded for it. */
  | 'findUpdate'
  | 'updateReload'

/** For good. */
export type PersistentKey =
  /** The service's node: "serverNode1" for the one outside of China, else the main one. */
  | 'serverNode'
  /** { index }: the one part, counted from 1, that a contest practice plays. */
  | 'modePracticeInfo'
  /** Whose contest the resume keys belong to. */
  | 'contestRun'
  | ResumeKey
  | GearKey
  /** Such a list of any length: how fast the operands light up on the honeycomb. */
  | 'reactionCountSpeedArr'
  /** What a contest platform may leave for the contest page: "pro" for its real servers, the kind of run, the team. */
  | 'runEnvFlag'
  | 'cacheMode'
  | 'gameGroup'
  | 'schoolTeamPlayerList'
  /** An elimination: the platform's list of players; for the platform, "start" once it runs and "T" when the player is out. */
  | 'PKRankData'
  | 'isPKExamStart'
  | 'pkExamOut'
  /** Milliseconds that the last placement test took. */
  | 'homeworkTatolTime'
  /** The pace of the moles: 0 fast, 1 usual, anything else slow. */
  | 'zxddsSpeed'
  /** The index of a speed of speech. */
  | 'txsSpeed'
  /** The student's speed presets, and those for one contest; the shell's own: whose they are. */
  | 'speedConfig'
  | `speedConfig-${number}`
  | 'speedsOf'
  /** The castle game: how far each skill of a student is charged. */
  | `castle_skill_cd_${number}`
  /** The last live round: where its questions asked again stand between the room's blocks. */
  | 'roundListOrder'
  /** The shell's own: interface language, versions of the last start, consents ("true", "false"). */
  | 'langType'
  | 'versionInfo'
  | 'termsAgreed'
  | 'reminderAccess'
  /** When the student last looked at the shop. */
  | 'shopUpdateTime'
  /** The shell's stores: the splash screen's last day, the student, and the accounts used on this device. */
  | 'shell.app'
  | 'shell.user'
  | 'shell.userUses'
  /** What `settings.js` held at the last visit, by the folder that it lies in. */
  | `settings ${string}`
  /** A browser's identifier as a device. */
  | 'phone.uuid'

declare global {
  /** What refused storages would hold, each key behind the storage's name. */
  var remembered: Map<string, string> | undefined
  interface Window {
    remembered?: Map<string, string>
  }
}

/** The outermost page remembers, unless it is a stranger's: so a game page shares it with the shell, like the storage. */
function memory(): Map<string, string> {
  let page: Partial<Pick<Window, 'parent' | 'remembered'>> = globalThis
  try {
    while (page.parent && page.parent !== page) {
      // A stranger's page throws here.
      page.parent.remembered ??= new Map()
      page = page.parent
    }
  } catch {}
  page.remembered ??= new Map()
  return page.remembered
}

/** What a browser's storage refuses, or has no room for, the pages remember for as long as they are open. */
class Area<Key extends string> {
  constructor(private readonly name: 'sessionStorage' | 'localStorage') {}

  get(key: Key): string | null {
    const remembered = memory().get(`${this.name} ${key}`)
    return remembered ?? this.attempt(storage => storage.getItem(key)) ?? null
  }

  /** What a JSON text holds; nothing when there is none or it can't be read. */
  read(key: Key): unknown {
    try {
      return JSON.parse(this.get(key) ?? 'null') ?? undefined
    } catch {
      return undefined
    }
  }

  /** Tells whether it was kept. */
  set(key: Key, value: string): boolean {
    const kept = this.attempt(storage => storage.setItem(key, value) ?? true) ?? false
    // The value before, which a full storage still holds, must not come back with a reload.
    if (!kept) this.remove(key)
    if (kept) memory().delete(`${this.name} ${key}`)
    else memory().set(`${this.name} ${key}`, value)
    return kept
  }

  /** Tells whether it is gone. */
  remove(key: Key): boolean {
    memory().delete(`${this.name} ${key}`)
    return this.attempt(storage => storage.removeItem(key) ?? true) ?? false
  }

  private attempt<Result>(action: (storage: Storage) => Result): Result | undefined {
    try {
      return action(globalThis[this.name])
    } catch (error) {
      log.warn('[storage]', error)
      return undefined
    }
  }
}

export const sessionData = new Area<SessionKey>('sessionStorage')
export const persistentData = new Area<PersistentKey>('localStorage')
