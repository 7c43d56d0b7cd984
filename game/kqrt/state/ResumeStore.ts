import { log } from '#common/log'
import {
  type GameCacheKey,
  persistentData,
  type ResumeKey,
  type RunningKey,
  resumeKeys,
  sessionData,
} from '#common/storage'
import { read, type Schema } from '#common/wire/lenient'
import type { CacheOwner, GameCache } from '../model/contract.ts'
import type { ContestInitParam } from '../model/records.ts'

const cachesOf: Readonly<Record<Exclude<CacheOwner, ''>, readonly GameCacheKey[]>> = {
  beadDigitConnect: ['beadDigitConnectCacheData', 'beadDigitDelete'],
  gameSchulte: ['schulteCacheData', 'schulteDelete'],
  game24Point: ['point24CacheData', 'point24Delete'],
  sudoku: ['sudokuCacheData'],
}

type Run = Pick<ContestInitParam, 'bsId' | 'groupId' | 'roomId' | 'round' | 'playerId' | 'userId'>
/** Numbers are stored as decimal text, lists and records as JSON. */
type Stored = number | object

/**
 * What a run stores to go on after a reload. A practice keeps its state in the session, for the shell's result
 * screen, and never touches what an interrupted contest has left.
 */
export class ResumeStore {
  constructor(readonly isPractice: boolean) {}

  /** To be called before anything is read: what another run has left is cleared. */
  claim({ bsId, groupId, roomId, round, playerId, userId }: Run): void {
    if (this.isPractice) {
      this.save('bsScore', 0)
      this.save('partScore', [])
      this.save('partUseTime', {})
      return
    }
    const run = JSON.stringify({ bsId, groupId, roomId, round, playerId, userId })
    if (persistentData.get('contestRun') === run) return
    this.remove(...resumeKeys)
    persistentData.set('contestRun', run)
  }

  /** For a contest and a practice alike, each in its own storage. */
  save(key: RunningKey, value: Stored): void {
    if (this.isPractice) sessionData.set(key, JSON.stringify(value))
    else this.keep(key, value)
  }

  /** For a contest only. */
  keep(key: ResumeKey, value: Stored): void {
    if (!this.isPractice) persistentData.set(key, JSON.stringify(value))
  }

  remove(...keys: readonly ResumeKey[]): void {
    if (!this.isPractice) for (const key of keys) persistentData.remove(key)
  }

  /** As it is stored; a practice finds nothing. */
  text(key: ResumeKey): string | undefined {
    return this.isPractice ? undefined : (persistentData.get(key) ?? undefined)
  }

  /** A value that hasn't the form is dropped. */
  read<Value>(key: ResumeKey, schema: Schema<Value>): Value | undefined {
    if (this.text(key) === undefined) return undefined
    const value = read(schema, persistentData.read(key))
    if (value === undefined) {
      log.warn('[ResumeStore read] dropped, since it cannot be read:', key)
      this.remove(key)
    }
    return value
  }

  /** Only one game at a time has a board to resume. */
  keepGameCache(owner: CacheOwner, cache: GameCache): void {
    if (this.isPractice) return
    for (const [game, keys] of Object.entries(cachesOf)) if (game !== owner) this.remove(...keys)
    for (const [key, text] of Object.entries(cache)) persistentData.set(key as GameCacheKey, text)
  }
}
