export const twoDigits = (part: number | string): string => String(part).padStart(2, '0')

/** In the device's time zone. */
export function dateFormat(date: Date, pattern: 'YYYY-MM-DD' | 'YYYY-MM-DD hh:mm:ss' = 'YYYY-MM-DD'): string {
  const day = `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':')
  return pattern === 'YYYY-MM-DD' ? day : `${day} ${time}`
}

/** A duration in words: 01时02分05秒; hours and minutes only when there are any. */
export function timeFormat(seconds: number): string {
  const padded = (amount: number, unit: string) => `${twoDigits(amount)}${unit}`
  const hours = Math.floor(seconds / 3600)
  const minutes = Math.floor((seconds % 3600) / 60)
  return [
    hours && padded(hours, '时'),
    minutes && padded(minutes, '分'),
    padded(Math.floor(seconds % 60), '秒'),
  ]
    .filter(Boolean)
    .join('')
}
