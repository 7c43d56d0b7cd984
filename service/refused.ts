import type { Journal } from './Journal.ts'

/** A request that is answered with a reason and changes nothing. */
export class Refused extends Error {
  constructor(
    reason: string,
    readonly err = 2,
  ) {
    super(reason)
  }
}

/** What a page is told about any error; one that nobody foresaw is noted with its place. */
export function refusalFor(error: unknown, journal: Journal): Refused {
  if (error instanceof Refused) return error
  journal.note(`Error: ${error instanceof Error ? error.stack : error}`)
  return new Refused('服务出错了，请稍后重试', 500)
}
