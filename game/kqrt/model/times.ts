const padded = (amount: number): string => String(amount).padStart(2, '0')

/** "04:59", to the nearest second. */
export function clockText(ms: number): string {
  const seconds = Math.round(ms / 1000)
  return `${padded(Math.floor(seconds / 60))}:${padded(seconds % 60)}`
}

/** In the device's time zone. */
export function dateFormat(date: Date, pattern: 'YYYY-MM-DD' | 'YYYY-MM-DD hh:mm:ss' = 'YYYY-MM-DD'): string {
  const day = `${date.getFullYear()}-${padded(date.getMonth() + 1)}-${padded(date.getDate())}`
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(padded).join(':')
  return pattern === 'YYYY-MM-DD' ? day : `${day} ${time}`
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
