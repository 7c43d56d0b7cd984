import { randomInt, thousandBitSeparator, versionLess } from '#common/numbers'
import { encoded, stringify } from '#common/url'
import { getPlatform, query } from './address.ts'
import { isError } from './failureReports.ts'

export const UtilUrl = { query, stringify, encoded }

/** What the `Util` of either game page begins with. */
export const utilBasics = {
  randomInt,
  thousandBitSeparator,
  getPlatform,
  isError,
  versionLess,
  versionGreater: (a: string, b: string): boolean => versionLess(b, a),
  Url: UtilUrl,

  /** A cookie's value as it stands there, up to a further "=". */
  cookie: (name: string, cookies = document.cookie): string | undefined =>
    cookies
      .split('; ')
      .map(entry => entry.split('='))
      .find(([key, value]) => key === name && value !== undefined)?.[1],

  /** The function as a handler: bound to `self`, and without its result. */
  proxy:
    <Self, Args extends unknown[]>(act: (this: Self, ...args: Args) => unknown, self: Self) =>
    (...args: Args): void =>
      void act.apply(self, args),
}
