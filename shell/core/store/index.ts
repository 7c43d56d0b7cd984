import { createPinia, type Pinia } from 'pinia'
import persistedState from 'pinia-plugin-persistedstate'

export * from './homework.ts'
export * from './pk.ts'
export * from './small.ts'
export * from './user.ts'
export * from './userUses.ts'

/** The page's store; what it keeps over a restart is back before anything reads it. */
export function createStore(): Pinia {
  return createPinia().use(persistedState)
}
