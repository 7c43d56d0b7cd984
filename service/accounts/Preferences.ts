/*
 * Keeps named texts per user id in memory, beginning with a shared set of defaults, and refuses
 * writes beyond fixed limits.
 */
import { preferences } from '../data/preferences.ts'
import { Refused } from '../refused.ts'

const longest = { key: 100, value: 100_000 }
const mostKeys = 200

/** Each user's cloud settings, texts by name. */
export class Preferences {
  private readonly byUser = new Map<number, Map<string, string>>()

  /** What everybody finds at the start. */
  start(userId: number): void {
    this.byUser.set(userId, new Map(Object.entries(preferences)))
  }

  get(userId: number, key: string): string | undefined {
    return this.byUser.get(userId)?.get(key)
  }

  set(userId: number, key: string, value: string): void {
    const own = this.byUser.get(userId) ?? new Map<string, string>()
    const isTooLong = key.length > longest.key || value.length > longest.value
    // Only a new key counts against the limit: with 200 keys kept, replacing one of them still
    // works, and a 201st is refused.
    const isOneTooMany = !own.has(key) && own.size >= mostKeys
    if (!key || isTooLong || isOneTooMany) throw new Refused('无法保存此设置')
    this.byUser.set(userId, own.set(key, value))
  }
}
