import { masked } from './mask.ts'

type Write = (...values: unknown[]) => void

/** A line begins with a tag of class and method, as in "[Lib recordGeolocation] error:". Secrets never reach it. */
export class Logger {
  readonly debug: Write = (...values) => console.debug(...values.map(masked))
  readonly info: Write = (...values) => console.info(...values.map(masked))
  readonly warn: Write = (...values) => console.warn(...values.map(masked))
  readonly error: Write = (...values) => console.error(...values.map(masked))
}

export const log = new Logger()
