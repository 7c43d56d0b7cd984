import { shallowRef } from 'vue'
import { currentLookup, type LangOptions, loadDictionary } from '#common/lang/onDemand'
import { log } from '#common/log'

export type { LangOptions }

const isThere = shallowRef(false)

/** Chinese needs no dictionary; another language is awaited before its first text. */
export async function loadTexts(langType: string): Promise<void> {
  if (langType === 'CN' || isThere.value) return
  await loadDictionary()
  isThere.value = true
}

/** Whoever shows a text of a language that has been chosen since looks it up again once the dictionary is there. */
function lookup(langType: string) {
  loadTexts(langType).catch(log.warn)
  return currentLookup()
}

export const getLang = (langType: string, text: string, options?: LangOptions): string =>
  lookup(langType).getLang(langType, text, options)

export const getLangArr = (langType: string, texts: readonly string[], options?: LangOptions) =>
  lookup(langType).getLangArr(langType, texts, options)
