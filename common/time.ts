/** A duration in words: 01时02分05秒; hours and minutes only when there are any. */
export function timeFormat(seconds: number): string {
  const padded = (amount: number, unit: string) => `${String(amount).padStart(2, '0')}${unit}`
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
