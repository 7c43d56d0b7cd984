import { getLang as find, type LangOptions } from '#common/lang/index'
import { $_GET } from './state/address.ts'

/** The page's language: "CN", "EN", "KOR", "RUS" or "JA"; under any other every text stays as it is. */
export const FONT_TYPE = $_GET.lang || 'CN'

/** A Chinese source text, or each of a list, in the page's language. */
export function getLang(text: string, options?: LangOptions): string
export function getLang(texts: readonly string[], options?: LangOptions): string[]
export function getLang(source: string | readonly string[], options?: LangOptions): string | string[] {
  if (Array.isArray(source)) return source.map(text => find(FONT_TYPE, text, options))
  return typeof source === 'string' ? find(FONT_TYPE, source, options) : ''
}
