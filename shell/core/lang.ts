import { shallowRef } from 'vue'
import { currentLookup, type LangOptions, loadLanguage } from '#common/lang/onDemand'
import { log } from '#common/log'

export type { LangOptions }

const isThere = shallowRef(false)

/** Awaited before the first text. */
export async function loadTexts(langType: string): Promise<void> {
  if (isThere.value) return
  await loadLanguage(langType)
  if (langType !== 'CN') isThere.value = true
}

/** Whoever shows a text of a language that has been chosen since looks it up again once the dictionary is there. */
function lookup(langType: string) {
  if (langType !== 'CN') loadTexts(langType).catch(log.warn)
  return currentLookup()
}

export const getLang = (langType: string, text: string, options?: LangOptions): string =>
  lookup(langType).getLang(langType, text, options)

export const getLangArr = (langType: string, texts: readonly string[], options?: LangOptions) =>
  lookup(langType).getLangArr(langType, texts, options)
