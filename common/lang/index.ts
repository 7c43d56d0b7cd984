import { chinese } from './chinese.ts'
import { dictionary } from './dictionary.ts'
import { languages } from './entries.ts'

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

/** The texts of each variant ("TEP1", "TEP2") by language. */
type LangEntry = Record<`TEP${string}`, Record<string, string | undefined>>

/** The results that were looked up before. */
export const cache = new Map<string, string>()

/** The text to show for a Chinese source text; the source text itself where the language has none. */
export function getLang(langType: string, text: string, options?: LangOptions): string {
  if (!text) return ''
  if (staysAsItIs(langType, options)) return filled(text, options?.customize)
  const key = `${langType}-${text}-${JSON.stringify(options)}`
  const result = cache.get(key) ?? translated(langType, text, options)
  cache.set(key, result)
  return result
}

export function getLangArr(
  langType: string,
  texts: readonly string[],
  options?: LangOptions,
): readonly string[] {
  if (!texts?.length) return []
  return staysAsItIs(langType, options) ? texts : texts.map(text => getLang(langType, text, options))
}

/** Every entry by its source text, for whoever looks into a running page. */
export function table(): Map<string, LangEntry> {
  const entries = new Map<string, LangEntry>()
  for (const [variant, texts] of Object.entries(dictionary)) {
    const name = `TEP${variant}` as const
    for (const [text, [EN, KOR, RUS, JA]] of Object.entries(texts)) {
      const entry = entries.get(text) ?? {}
      entry[name] = { CN: find('CN', text, Number(variant)), EN, KOR, RUS, JA }
      entries.set(text, entry)
    }
  }
  return entries
}

function find(langType: string, text: string, variant: number): string | undefined {
  const own = <Value>(texts: Readonly<Record<string, Value>> | undefined): Value | undefined =>
    texts && Object.hasOwn(texts, text) ? texts[text] : undefined
  const texts = own(dictionary[variant])
  if (langType === 'CN') return (variant === 1 && own(chinese)) || (texts && text)
  return texts?.[languages.indexOf(langType)]
}

function translated(langType: string, text: string, options: LangOptions = {}): string {
  const { customize, ignoreSpace, TEP, split } = options
  const source = ignoreSpace ? text.replace(/\s/g, '') : text
  return (split ? source.split(split) : [source])
    .map(piece => filled(find(langType, piece.trim(), TEP || 1) || piece, customize))
    .join(split ?? '')
}

/** Also notes the rule in force in the caller's options. */
function staysAsItIs(langType: string, options: LangOptions | undefined): boolean {
  if (options) options.returnSelfIfCN ||= 'auto'
  return langType === 'CN' && (!options || options.returnSelfIfCN === 'always')
}

/** A placeholder without a value stays visible. */
function filled(text: string, values: readonly (number | string)[] = []): string {
  return text.replace(/【-(.*?)-】/gs, (placeholder, inner: string) => {
    const value = values[Number(inner.replace(/\D/g, '')) - 1]
    return value === undefined || value === '' || Number.isNaN(value) ? placeholder : String(value)
  })
}
