import { createPinia, type Pinia } from 'pinia'
import { createPersistedState } from 'pinia-plugin-persistedstate'
import { type PersistentKey, persistentData } from '#common/storage'
import { strict } from './strict.ts'

export * from './homework.ts'
export * from './pk.ts'
export * from './small.ts'
export * from './user.ts'
export * from './userUses.ts'

/** Goes on without what a browser refuses to keep. */
const persistedState = createPersistedState({
  storage: {
    getItem: key => persistentData.get(key as PersistentKey),
    setItem: (key, value) => persistentData.set(key as PersistentKey, value),
  },
})

/** The page's store; what it keeps over a restart is back before anything reads it. */
export function createStore(): Pinia {
  const store = createPinia().use(persistedState)
  // Watching every change costs time that a phone doesn't have.
  return import.meta.env.DEV ? store.use(strict) : store
}
