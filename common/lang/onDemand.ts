import { log } from '../log.ts'
import { type Lookup, lookupIn } from './lookup.ts'

export type { LangOptions } from './lookup.ts'

let lookup = lookupIn({})

/** Awaited before the page shows a text. Chinese needs no dictionary: that page has it soon after, without waiting. */
export async function loadLanguage(langType: string): Promise<void> {
  const loaded = import('./index.ts').then(whole => {
    lookup = whole
  })
  if (langType === 'CN') loaded.catch(log.warn)
  else await loaded
}

/** It has no entries until the dictionary is there. */
export const currentLookup = (): Lookup => lookup

/** For a page whose one language is known from its start. */
export const getLang: Lookup['getLang'] = (langType, text, options) => lookup.getLang(langType, text, options)
export const getLangArr: Lookup['getLangArr'] = (langType, texts, options) =>
  lookup.getLangArr(langType, texts, options)
