import { createRequire } from 'node:module'
import type { CompatData, Identifier } from '@mdn/browser-compat-data'
import { floor } from './floor.ts'

export const compat: CompatData = createRequire(import.meta.url)('@mdn/browser-compat-data')

const browsers = [
  ['chrome', floor.chrome],
  ['safari_ios', floor.safari],
] as const

/** Whether both of the oldest browsers have a feature; with `prefix`, under that prefix. */
export function isAtFloor(feature: Identifier, prefix?: string): boolean {
  return browsers.every(([browser, oldest]) =>
    [feature.__compat?.support[browser] ?? []].flat().some(({ version_added, ...form }) => {
      const since = Number.parseFloat(String(version_added).replace('≤', ''))
      return (
        since <= oldest && !form.flags && !form.alternative_name && (!form.prefix || form.prefix === prefix)
      )
    }),
  )
}

/** The features below another, by their names. */
export const membersOf = (feature: Identifier): [string, Identifier][] =>
  Object.entries(feature).filter((entry): entry is [string, Identifier] => entry[0] !== '__compat')
