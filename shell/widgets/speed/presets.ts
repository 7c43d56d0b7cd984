import { isRecord, listOf, numberOf, textOf } from '#common/read'
import { defaultSpeeds, fixedPause, speedTitles, voicePaces as voices } from '#common/speeds'

export type SpeedFamily = 'listen' | 'light' | 'memory'

/** One speed to choose. Fields that other versions of the app have stored stay as they are. */
export interface SpeedRow {
  title: string
  /** The chosen one of its list. */
  active: boolean
  /** Seconds: between spoken numbers, or that a number is shown. */
  value: number
  /** Flashed numbers: seconds between two of them. Spoken ones: the pace of the voice. */
  value2?: number | string
  /** The voice's pace in Chinese. */
  label2?: string
}

/** As it is stored, in this order. */
export interface SpeedPresets {
  listenSpeedArr: SpeedRow[]
  lightSpeedArr: SpeedRow[]
  memorySpeedArr: SpeedRow[]
}

const shortest = 0.01
const longest = 99

/** Before anything has been stored. */
export const defaultPresets: () => SpeedPresets = defaultSpeeds

const readRow = (row: Readonly<Record<string, unknown>>): SpeedRow => ({
  ...row,
  title: textOf(row.title),
  active: row.active === true,
  value: numberOf(row.value),
})

/** Takes over each list that `stored` holds; the others stay. */
export function withStored(presets: SpeedPresets, stored: unknown): SpeedPresets {
  const lists = isRecord(stored) ? stored : {}
  const list = (name: keyof SpeedPresets) =>
    Array.isArray(lists[name]) ? listOf(lists[name], readRow) : presets[name]
  return {
    listenSpeedArr: list('listenSpeedArr'),
    lightSpeedArr: list('lightSpeedArr'),
    memorySpeedArr: list('memorySpeedArr'),
  }
}

export const withFixedPause = (presets: SpeedPresets): SpeedPresets => ({
  ...presets,
  lightSpeedArr: presets.lightSpeedArr.map(row => ({ ...row, value2: fixedPause })),
})

/** Seconds between two flashed numbers; as long as a number is shown when nothing else is stored. */
export const pauseOf = ({ value, value2 }: SpeedRow): number => (typeof value2 === 'number' ? value2 : value)

/** A time after one step, without the rounding errors of binary fractions. */
export function steppedTime(seconds: number, step: number): number {
  const next = Number((seconds + step).toFixed(10))
  if (step > 0) return Math.min(next, longest)
  return next > 0 ? next : shortest
}

export const voiceLabel = (voice: unknown): string => speedTitles[voices.indexOf(textOf(voice))] ?? ''

/** The pace of the voice one step faster or slower. */
export function steppedVoice(voice: unknown, direction: 'faster' | 'slower'): string {
  const index = voices.indexOf(textOf(voice))
  if (index < 0) return 'medium'
  return voices[index + (direction === 'faster' ? -1 : 1)] ?? voices[index]
}

/** The first column that doesn't slow down from row to row, by its name. */
export function misorderedColumn(presets: SpeedPresets, isPauseFixed: boolean): string | undefined {
  const { listenSpeedArr, lightSpeedArr, memorySpeedArr } = presets
  const pauses = lightSpeedArr.flatMap(({ value2 }) => (typeof value2 === 'number' ? [value2] : []))
  const paces = listenSpeedArr.flatMap(({ value2 }) => (typeof value2 === 'string' ? [value2] : []))
  const columns: [name: string, values: number[]][] = [
    ['闪电算', lightSpeedArr.map(({ value }) => value)],
    ['听心算/听珠算', listenSpeedArr.map(({ value }) => value)],
    ['数码秒记', memorySpeedArr.map(({ value }) => value)],
    ['闪电算-间隔时长', isPauseFixed ? [] : pauses],
    // An unknown pace counts as -1, below every other.
    ['听心算/听珠算-语速', paces.map(pace => voices.indexOf(pace))],
  ]
  return columns.find(([, values]) => values.some((value, i) => value < (values[i - 1] ?? 0)))?.[0]
}

/** A typed time, within what a number may be shown for. */
export const typedTime = (text: string): number => Math.min(Math.max(numberOf(text), 0.1), 10)
