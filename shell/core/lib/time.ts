/** One run for a burst of calls: `wait` ms after the last of them, with its arguments. */
export function debounce<Args extends unknown[]>(
  run: (...args: Args) => void,
  wait: number,
): (...args: Args) => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  return (...args) => {
    clearTimeout(timer)
    timer = setTimeout(run, wait, ...args)
  }
}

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

/** Lets one event through, then none until `time` ms have passed. */
export class PreventConcurrent {
  private armed = false

  constructor(private readonly time = 900000) {}

  /** True while an earlier event still counts. */
  check(): boolean {
    if (this.armed) return true
    this.armed = true
    setTimeout(() => {
      this.armed = false
    }, this.time)
    return false
  }
}
