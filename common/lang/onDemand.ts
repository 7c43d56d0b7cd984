import { log } from '../log.ts'
import { type Lookup, lookupIn } from './lookup.ts'

export type { LangOptions } from './lookup.ts'

let lookup = lookupIn({})

/** Milliseconds in which a page that needs no dictionary has the line to itself, were it a slow one. */
const headStart = 15_000

async function loadDictionary(): Promise<void> {
  lookup = await import('./index.ts')
}

/** Awaited before the page shows a text. Chinese needs no dictionary: such a page has it later, without waiting. */
export async function loadLanguage(langType: string): Promise<void> {
  if (langType === 'CN') setTimeout(() => loadDictionary().catch(log.warn), headStart)
  else await loadDictionary()
}

/** It has no entries until the dictionary is there. */
export const currentLookup = (): Lookup => lookup

/** For a page whose one language is known from its start. */
export const getLang: Lookup['getLang'] = (langType, text, options) => lookup.getLang(langType, text, options)
export const getLangArr: Lookup['getLangArr'] = (langType, texts, options) =>
  lookup.getLangArr(langType, texts, options)
