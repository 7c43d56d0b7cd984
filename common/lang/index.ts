import { chinese } from './chinese.ts'
import { type Entries, languages } from './entries.ts'

export interface LangOptions {
  /** When Chinese gives back the source text itself: always, or only for calls without options. */
  returnSelfIfCN?: 'auto' | 'always'
  /** Values of the placeholders 【-x1-】, 【-x2-】, … */
  customize?: readonly (number | string)[]
  /** The text is spaced for Chinese; other languages look it up without its spaces. */
  ignoreSpace?: boolean
  /** Another variant of the entry: 2 for the keypad. */
  TEP?: number
  /** Cuts the text into pieces with texts of their own. */
  split?: string
}

/** Entries by variant; empty until a page needs another language than Chinese. */
let dictionary: Readonly<Record<number, Entries>> = {}

/** Awaited before texts are shown in a language. Chinese needs no dictionary. */
export async function loadLanguage(langType: string): Promise<void> {
  if (langType !== 'CN') dictionary = (await import('./dictionary.ts')).dictionary
}

/** The text to show for a Chinese source text; the source text itself where the language has none. */
export function getLang(langType: string, text: string, options?: LangOptions): string {
  if (!text) return ''
  const { returnSelfIfCN, customize, ignoreSpace, TEP, split } = options ?? {}
  if (langType === 'CN' && (returnSelfIfCN === 'always' || !options)) return filled(text, customize)
  const source = ignoreSpace ? text.replace(/\s/g, '') : text
  const pieces = split ? source.split(split) : [source]
  return pieces
    .map(piece => filled(find(langType, piece.trim(), TEP || 1) || piece, customize))
    .join(split ?? '')
}

export function getLangArr(langType: string, texts: readonly string[], options?: LangOptions): string[] {
  return texts.map(text => getLang(langType, text, options))
}

function find(langType: string, text: string, variant: number): string | undefined {
  const own = <Value>(table: Readonly<Record<string, Value>> | undefined): Value | undefined =>
    table && Object.hasOwn(table, text) ? table[text] : undefined
  if (langType === 'CN') return own(chinese)
  return own(dictionary[variant])?.[languages.indexOf(langType)]
}

/** A placeholder without a value stays visible. */
function filled(text: string, values: readonly (number | string)[] = []): string {
  return text.replace(/【-(.*?)-】/gs, (placeholder, inner: string) => {
    const value = values[Number(inner.replace(/\D/g, '')) - 1]
    return value === undefined || value === '' || Number.isNaN(value) ? placeholder : String(value)
  })
}
