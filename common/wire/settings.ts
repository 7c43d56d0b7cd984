import * as v from 'valibot'
import { numberOf } from '../read.ts'
import {
  always,
  json,
  listOf,
  maybe,
  maybeBoolean,
  maybeNumber,
  maybeOneOf,
  maybeText,
  number,
  type Read,
  read,
  record,
  text,
} from './lenient.ts'

const level = record({
  levelName: text,
  minute: number,
  second: number,
  /** How many kinds of questions the level has. */
  temCount: always(count => numberOf(count) || 1),
  /** Presets carry it; nothing depends on it. */
  heart: maybeNumber,
})
export type Level = Read<typeof level>

/** A round played in levels, each with its own kinds of questions and mostly its own time. */
const levelSettings = record({
  levelCount: number,
  /** Seconds of the break between two levels. */
  grassTime: number,
  /** The time for all levels together, where they share one. */
  minute: number,
  second: number,
  /** 1 to 3: each level has its own time; 4 and 5: they share one. */
  rule1: number,
  /** Which parts of a practice level are fetched again when it runs short of questions. */
  loopType: v.fallback(v.picklist(['all', 'last', '']), ''),
  set: listOf(level),
  /** Presets carry them; nothing depends on them. */
  rule2: maybeNumber,
  heart: maybeNumber,
})
export type LevelSettings = Read<typeof levelSettings>

/** A round's settings; what a room leaves out is off. */
const gameSettings = record({
  mode: maybeText,
  lifeCount: maybeNumber,
  timeLimitMode: maybeBoolean,
  /** Minutes. */
  timeLimit: maybeNumber,
  /** Animations after an answer; on unless this is false. */
  resultAniEnabled: maybeBoolean,
  studentCanControlSpeed: maybeBoolean,
  groupCount: maybeNumber,
  contestType: maybeOneOf(['individual', 'group', 'team']),
  /** Two teams at one bar, boats, the castle game, the relay race, or none of them. */
  gameType: maybeOneOf(['', 'again', 'boat', 'castle', 'relay']),
  /** A path that is named in a text counts for no device, and all have to walk the same one. */
  gameExtra: maybe(record({ difficulty: maybeText, pathId: maybe(v.number()) })),
  /** Seconds. */
  roleSelectWaitTime: maybeNumber,
  levelSettings: maybe(levelSettings),
})
export type GameSettings = Read<typeof gameSettings>

const switches = {
  effects: maybeBoolean,
  resultSound: maybeBoolean,
  backgroundSound: maybeBoolean,
  clickSound: maybeBoolean,
  countdownSound: maybeBoolean,
  noticeSound: maybeBoolean,
}
export type SoundSwitch = keyof typeof switches

/** Which sounds play on either side; a sound without a switch does. */
const musicSettings = record({
  teacher: maybe(record(switches)),
  student: maybe(record({ ...switches, mute: maybeBoolean })),
})
export type MusicSettings = Read<typeof musicSettings>

/** From the JSON text that a room carries them in. */
export const readGameSettings = (text: unknown): GameSettings => read(json(gameSettings), text) ?? {}

/** From the JSON text that the room and the host carry them in; nothing when it can't be read. */
export const readMusicSettings = (text: unknown): MusicSettings | undefined => read(json(musicSettings), text)
