import { twoDigits } from '#common/time'

/** "04:59", to the nearest second. */
export function clockText(ms: number): string {
  const seconds = Math.round(ms / 1000)
  return `${twoDigits(Math.floor(seconds / 60))}:${twoDigits(seconds % 60)}`
}

/** Milliseconds by the index of the part. */
export type PartTimes = Record<string, number>

/** With more time in one part. No part has used more than its limit; one without a limit keeps all. */
export function withUseTime(
  times: PartTimes,
  part: number,
  ms: number,
  limits: readonly string[],
): PartTimes {
  const grown = Object.entries<number>({ ...times, [part]: (times[part] ?? 0) + ms })
  return Object.fromEntries(grown.map(([key, used], k) => [key, Math.min(used, Number(limits[k]) || used)]))
}
