import { isRecord, listOf, numberOf, textOf } from '#common/read'

/** A round played in levels, each with its own kinds of questions and mostly its own time. */
export interface LevelSettings {
  levelCount: number
  /** Seconds of the break between two levels. */
  grassTime: number
  /** The time for all levels together, where they share one. */
  minute: number
  second: number
  /** 1 to 3: each level has its own time; 4 and 5: they share one. */
  rule1: number
  /** Which parts of a practice level are fetched again when it runs short of questions. */
  loopType: 'all' | 'last'
  set: Level[]
}

export interface Level {
  levelName: string
  minute: number
  second: number
  /** How many kinds of questions the level has. */
  temCount: number
}

/** A round's settings; what a room leaves out is off. */
export interface GameSettings {
  mode?: string
  lifeCount?: number
  timeLimitMode?: boolean
  /** Minutes. */
  timeLimit?: number
  /** Animations after an answer; on unless this is false. */
  resultAniEnabled?: boolean
  studentCanControlSpeed?: boolean
  groupCount?: number
  contestType?: 'individual' | 'group' | 'team'
  /** Two teams at one bar, boats, the castle game, the relay race, or none of them. */
  gameType?: '' | 'again' | 'boat' | 'castle' | 'relay'
  gameExtra?: { difficulty?: string; pathId?: number }
  /** Seconds. */
  roleSelectWaitTime?: number
  levelSettings?: LevelSettings
}

export type SoundSwitch =
  'effects' | 'resultSound' | 'backgroundSound' | 'clickSound' | 'countdownSound' | 'noticeSound'

type Switches = Partial<Record<SoundSwitch, boolean>>

/** Which sounds play on either side; a sound without a switch does. */
export interface MusicSettings {
  teacher?: Switches
  student?: Switches & { mute?: boolean }
}

/** What a JSON text holds; nothing for a missing or unreadable one. */
export function parseJson(text: unknown): unknown {
  if (typeof text !== 'string' || !text) return undefined
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

const oneOf = <Known extends string>(known: readonly Known[], value: unknown): Known | undefined =>
  known.find(each => each === value)

const yes = (value: unknown): boolean | undefined => (typeof value === 'boolean' ? value : undefined)
const number = (value: unknown): number | undefined => (value === undefined ? undefined : numberOf(value))

/** The record without the members that have no value. */
function given<T extends object>(record: T): T {
  return Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as T
}

/** From the JSON text that a room carries them in. */
export function readGameSettings(text: unknown): GameSettings {
  const all = parseJson(text)
  if (!isRecord(all)) return {}
  const { gameExtra, levelSettings, mode } = all
  return given<GameSettings>({
    mode: typeof mode === 'string' ? mode : undefined,
    lifeCount: number(all.lifeCount),
    timeLimitMode: yes(all.timeLimitMode),
    timeLimit: number(all.timeLimit),
    resultAniEnabled: yes(all.resultAniEnabled),
    studentCanControlSpeed: yes(all.studentCanControlSpeed),
    groupCount: number(all.groupCount),
    contestType: oneOf(['individual', 'group', 'team'], all.contestType),
    gameType: oneOf(['', 'again', 'boat', 'castle', 'relay'], all.gameType),
    gameExtra: isRecord(gameExtra)
      ? given({ difficulty: textOf(gameExtra.difficulty) || undefined, pathId: number(gameExtra.pathId) })
      : undefined,
    roleSelectWaitTime: number(all.roleSelectWaitTime),
    levelSettings: isRecord(levelSettings) ? readLevels(levelSettings) : undefined,
  })
}

export function readLevels(levels: Record<string, unknown>): LevelSettings {
  return {
    levelCount: numberOf(levels.levelCount),
    grassTime: numberOf(levels.grassTime),
    minute: numberOf(levels.minute),
    second: numberOf(levels.second),
    rule1: numberOf(levels.rule1),
    loopType: levels.loopType === 'last' ? 'last' : 'all',
    set: listOf(levels.set, level => ({
      levelName: textOf(level.levelName),
      minute: numberOf(level.minute),
      second: numberOf(level.second),
      temCount: numberOf(level.temCount) || 1,
    })),
  }
}

const switches: readonly (SoundSwitch | 'mute')[] = [
  'effects',
  'resultSound',
  'backgroundSound',
  'clickSound',
  'countdownSound',
  'noticeSound',
  'mute',
]

/** From the JSON text that the room and the host carry them in; nothing when it can't be read. */
export function readMusicSettings(text: unknown): MusicSettings | undefined {
  const all = parseJson(text)
  if (!isRecord(all)) return undefined
  const side = (value: unknown) =>
    isRecord(value)
      ? Object.fromEntries(
          switches.filter(key => yes(value[key]) !== undefined).map(key => [key, value[key]]),
        )
      : undefined
  return given({ teacher: side(all.teacher), student: side(all.student) })
}
