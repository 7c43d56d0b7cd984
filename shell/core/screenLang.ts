import { getLang, getLangArr, type LangOptions } from '#common/lang/index'
import { type LangCode, useUserUses } from './store/index.ts'

export interface ScreenLookup {
  (text: string, options?: LangOptions): string
  (texts: readonly string[], options?: LangOptions): readonly string[]
}

/** The language of the signed-in student; Chinese for who has none. */
export const studentLang = (): LangCode => useUserUses().getUserUse?.langType ?? 'CN'

/** A screen's `getLang`: a text or a list of texts in the screen's language, and nothing for anything else. */
export const screenLang = (langType: () => string): ScreenLookup =>
  ((value: unknown, options?: LangOptions) => {
    if (typeof value === 'string') return getLang(langType(), value, options)
    return Array.isArray(value) ? getLangArr(langType(), value, options) : ''
  }) as ScreenLookup
