import { dictionary } from './dictionary.ts'
import { lookupIn } from './lookup.ts'

export type { LangOptions } from './lookup.ts'

/** Every language at any time, for the weight of the whole dictionary; a page of one language takes `onDemand.ts`. */
export const { getLang, getLangArr, table, cache } = lookupIn(dictionary)
