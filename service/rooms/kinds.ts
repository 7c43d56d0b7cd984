import { timetable } from '#common/levels'
import type { GameSettings } from '#common/wire/settings'
import { normalPace } from '../pace.ts'
import type { RoundKind } from './types.ts'

const minute = 60_000

const plain: GameSettings = {
  mode: '',
  lifeCount: 0,
  timeLimitMode: false,
  timeLimit: 0,
  resultAniEnabled: true,
  studentCanControlSpeed: false,
  groupCount: 0,
  contestType: 'individual',
  gameType: '',
  gameExtra: {},
}

/** Everyone for himself until the time is up. */
export function timed(minutes: number, game: Partial<GameSettings> = {}): RoundKind {
  return {
    game: { ...plain, timeLimitMode: true, timeLimit: minutes, ...game },
    length: minutes * minute,
    endsWhenDone: false,
  }
}

/** Everyone for himself until all have answered everything or lost their lives. */
export function untimed(lives = 0): RoundKind {
  return { game: { ...plain, lifeCount: lives }, length: 15 * minute, endsWhenDone: true }
}

/** Two teams pull at one bar. */
export const twoTeams = (minutes: number): RoundKind =>
  timed(minutes, { contestType: 'group', gameType: 'again', groupCount: 2 })

/** Three to ten teams race in boats. */
export const boats = (teams: number, minutes: number): RoundKind =>
  timed(minutes, { contestType: 'team', gameType: 'boat', groupCount: teams })

/** The class defends a wall together; its clock runs while the roles are chosen too. */
export const castle = (pathId: number, game: Partial<GameSettings> = {}): RoundKind =>
  timed(5, {
    contestType: 'team',
    gameType: 'castle',
    gameExtra: { difficulty: 'normal', pathId },
    roleSelectWaitTime: 30,
    ...game,
  })

/** Every right answer takes a runner a step towards the finish. */
export function relay(): RoundKind {
  const kind = untimed()
  return { ...kind, game: { ...kind.game, contestType: 'team', gameType: 'relay' } }
}

/** Levels of so many seconds each, with rests between them. The room closes when the pages end by themselves. */
export function levels(seconds: number, grassTime: number, names: readonly string[]): RoundKind {
  const time = { minute: Math.floor(seconds / 60), second: seconds % 60 }
  const set = names.map(levelName => ({ levelName, ...time, temCount: 1 }))
  const game: GameSettings = {
    ...plain,
    mode: 'level',
    levelSettings: { levelCount: set.length, grassTime, minute: 0, second: 0, rule1: 1, loopType: '', set },
  }
  return { game, length: timetable(game, normalPace.notice).at(-1)?.end ?? 0, endsWhenDone: false }
}
