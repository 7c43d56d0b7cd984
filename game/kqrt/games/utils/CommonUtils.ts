import { randomInt } from '#common/numbers'

const addZero = (n: number): string => (n < 10 ? `0${n}` : String(n))
const addZeroMilliseconds = (n: number): string => (n < 100 ? `0${addZero(n)}` : String(n))

function swap(list: unknown[], i: number, j: number): void {
  ;[list[i], list[j]] = [list[j], list[i]]
}

/** 62:03; the minutes don't wrap. */
function formateTime2(ms: number): string {
  const seconds = Math.floor(ms / 1000)
  return `${addZero(Math.floor(seconds / 60))}:${addZero(seconds % 60)}`
}

export const CommonUtils = {
  addZero,
  addZeroMilliseconds,
  formateTime2,

  /** 62:03.456 */
  formateTime: (ms: number): string => `${formateTime2(ms)}.${addZeroMilliseconds(Math.floor(ms % 1000))}`,

  /** 2026-03-09 08:05:07.040, in local time. */
  formatTimestamp(ms: number): string {
    const at = new Date(ms)
    const day = [at.getMonth() + 1, at.getDate()].map(addZero).join('-')
    const time = [at.getHours(), at.getMinutes(), at.getSeconds()].map(addZero).join(':')
    return `${at.getFullYear()}-${day} ${time}.${addZeroMilliseconds(at.getMilliseconds())}`
  },

  deepCopyByJson: <Value>(value: Value): Value => JSON.parse(JSON.stringify(value)),

  isNotEmpty: (value: unknown): boolean => value !== null && value !== undefined && value !== '',

  /** Shuffles in place; the ends of each draw have half the weight of the places between them. */
  upSet<Item>(list: Item[]): Item[] {
    for (let i = 0; i < list.length; i++) swap(list, i, i + Math.round(Math.random() * (list.length - 1 - i)))
    return list
  },

  /** Scrambles in place with three swaps for every four items. */
  randomArray(list: unknown[]): void {
    const last = list.length - 1
    for (let left = Math.floor(0.75 * list.length); left > 0; left--)
      swap(list, randomInt(last), randomInt(last))
  },
}
