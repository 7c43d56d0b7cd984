/** A question as the pages read it. */
export interface Question {
  /** What kind of sum it is. */
  t: string
  /** The items joined by ","; a later item carries its sign unless it is added. */
  q: string
  /** The answer as plain text, without separators or extra zeros. */
  a: string
  /** The options to choose from, as a JSON list. */
  o?: string
  /** The exponent of a power, the index of a root. */
  ext?: number
}

/** What a caller asks for: names and values as they travel, texts in a form, numbers in a practice set. */
export type QuestionParams = Readonly<Record<string, string | number | undefined>>
