/** The texts of one Chinese source text. Placeholders (【-x1-】) stay in every language, in the order it needs. */
export type LangTexts = readonly [EN: string, KOR: string, RUS: string, JA: string]

/** By the Chinese text, exactly as the screens write it. */
export type Entries = Readonly<Record<string, LangTexts>>

/** The order of the translations. */
export const languages: readonly string[] = ['EN', 'KOR', 'RUS', 'JA']
