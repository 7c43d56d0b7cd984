import { dateFormat, timeFormat } from '#common/time'

/** China's, as `getTimezoneOffset` tells it. */
const chinaOffset = -480

/** Hours, minutes and seconds, unpadded. */
export const formatTime = (seconds: number): string[] =>
  [Math.floor(seconds / 3600), Math.floor((seconds % 3600) / 60), seconds % 60].map(String)

export const time = {
  timeFormat,
  dateFormat,

  /** The instant at which the clocks in China show what this device's show at `instant`. */
  getTruthTime(instant: Date | number | string = Date.now()): number {
    const date = new Date(instant)
    return date.getTime() + (chinaOffset - date.getTimezoneOffset()) * 60_000
  },

  /** A burst of calls ends in one, `wait` milliseconds after the last. */
  debounce<Given extends unknown[]>(run: (...given: Given) => unknown, wait: number) {
    let timer: ReturnType<typeof setTimeout> | undefined
    return (...given: Given): void => {
      clearTimeout(timer)
      timer = setTimeout(() => run(...given), wait)
    }
  },
}
