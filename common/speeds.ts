/** One speed to choose. */
export interface SpeedGear<Value = number, Value2 = undefined> {
  title: string
  /** True for exactly one gear of a list. */
  active: boolean
  value: Value
  value2: Value2
  /** What `value2` is called, where a table says so. */
  label2?: string
}

/** The speeds a student may choose from, by what they time. */
export interface SpeedTables {
  /** Spoken questions: seconds, and the voice's pace. */
  listenSpeedArr: SpeedGear<number, string>[]
  /** Flashed numbers: seconds shown, and seconds between two of them. */
  lightSpeedArr: SpeedGear<number, number>[]
  /** Seconds that each thing to remember is shown. */
  memorySpeedArr: SpeedGear[]
}

export const speedTitles = ['特快', '快', '中', '慢', '特慢']
/** The paces of the voice, fastest first. */
export const voicePaces = ['x-fast', 'fast', 'medium', 'slow', 'x-slow']
/** What a contest with a fixed pause between flashed numbers uses, in seconds. */
export const fixedPause = 0.01

/** A list of gears, fastest first, with the middle one chosen. */
export function gears<Value>(values: readonly Value[]): SpeedGear<Value>[]
export function gears<Value, Value2>(
  values: readonly Value[],
  values2: readonly Value2[],
): SpeedGear<Value, Value2>[]
export function gears<Value>(values: readonly Value[], values2?: readonly unknown[]) {
  return values.map((value, i) => ({
    title: speedTitles[i],
    active: i === 2,
    value,
    ...(values2 && { value2: values2[i] }),
  }))
}

const seconds = [0.4, 0.8, 1, 1.5, 2]

/** Before a student has stored any. */
export const defaultSpeeds = (): SpeedTables => ({
  listenSpeedArr: gears(seconds, [...voicePaces.slice(0, 4), 'slow']),
  lightSpeedArr: gears(seconds, seconds),
  memorySpeedArr: gears(seconds),
})

/** The key of the cloud setting with a student's speeds; a contest with speeds of its own keeps them apart. */
export const speedsCloudKey = (matchId?: number | string): string =>
  matchId === undefined ? 'user-speed-config' : `user-speed-config-${matchId}`
