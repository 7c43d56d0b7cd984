import { createPinia, type Pinia } from 'pinia'
import persistedState from 'pinia-plugin-persistedstate'
import { strict } from './strict.ts'

export * from './homework.ts'
export * from './pk.ts'
export * from './small.ts'
export * from './user.ts'
export * from './userUses.ts'

/** The page's store; what it keeps over a restart is back before anything reads it. */
export function createStore(): Pinia {
  const store = createPinia().use(persistedState)
  // Watching every change costs time that a phone doesn't have.
  return import.meta.env.DEV ? store.use(strict) : store
}
