import { log } from '#common/log'
import { isRecord, listOf, numberOf, textOf } from '#common/read'
import {
  defaultSpeeds,
  gears,
  type SpeedGear,
  type SpeedTables,
  speedTitles,
  voicePaces,
} from '#common/speeds'

interface AllSpeedTables extends SpeedTables {
  /** The voice's pace in all other spoken questions. */
  otherSpeedArr: SpeedGear<string>[]
  /** Scrolling sums: seconds a question. */
  mentalSpeedArr: SpeedGear<number>[]
}

export type SpeedKind = 'listen' | 'memory' | 'light' | 'other' | 'mental'

const shortSeconds = [0.4, 0.6, 0.8, 1, 1.2]
const paces = voicePaces.slice(0, 4)

export const SpeedConfig: AllSpeedTables = {
  ...defaultSpeeds(),
  otherSpeedArr: gears(paces),
  mentalSpeedArr: gears([2, 3, 4, 7, 11]),
}

/** The field of the active gear; nothing when it is empty or 0. */
export function getSpeedConfig<Kind extends SpeedKind, Field extends 'value' | 'value2' = 'value'>(
  kind: Kind,
  field?: Field,
): AllSpeedTables[`${Kind}SpeedArr`][number][Field] | undefined {
  const list: readonly AllSpeedTables[`${Kind}SpeedArr`][number][] = SpeedConfig[`${kind}SpeedArr`] ?? []
  return list.find(({ active }) => active)?.[field ?? ('value' as Field)] || undefined
}

/** Makes a voice speak at a pace that a question brings itself; one that no gear has changes nothing. */
export function choosePace(pace: unknown): void {
  const gears = SpeedConfig.otherSpeedArr
  if (!gears.some(({ value }) => value === pace)) return
  for (const gear of gears) gear.active = gear.value === pace
}

/** Every reader keeps its list, so the gears change in place. */
function replace<Gear>(list: Gear[], next: readonly Gear[]): void {
  list.splice(0, list.length, ...next)
}

/** The speeds of the contest that brings its own. */
export function useContestSpeeds(): void {
  const listen = gears([0.2, 0.4, 0.6, 0.8, 1], ['x-fast', ...paces])
  replace(
    SpeedConfig.listenSpeedArr,
    listen.map(gear => ({ ...gear, label2: speedTitles[paces.indexOf(gear.value2)] })),
  )
  replace(SpeedConfig.lightSpeedArr, gears(shortSeconds, [0.1, 0.1, 0.1, 0.1, 0.1]))
  replace(SpeedConfig.memorySpeedArr, gears(shortSeconds))
}

/** Takes over the tables that a stored configuration holds; the others stay. */
export function applySpeedConfig(text: string | undefined): void {
  if (!text) return
  try {
    const tables: unknown = JSON.parse(text)
    if (!isRecord(tables)) return
    const { listenSpeedArr, lightSpeedArr, memorySpeedArr, mentalSpeedArr } = tables
    take(SpeedConfig.listenSpeedArr, listenSpeedArr, numberOf, textOf)
    take(SpeedConfig.lightSpeedArr, lightSpeedArr, numberOf, numberOf)
    take(SpeedConfig.memorySpeedArr, memorySpeedArr, numberOf, () => undefined)
    take(SpeedConfig.mentalSpeedArr, mentalSpeedArr, numberOf, () => undefined)
  } catch (error) {
    log.error('[SpeedSetBox init] 解析配置失败:', error)
  }
}

function take<Value, Value2>(
  list: SpeedGear<Value, Value2>[],
  given: unknown,
  readValue: (value: unknown) => Value,
  readValue2: (value: unknown) => Value2,
): void {
  if (!Array.isArray(given)) return
  const read = listOf(given, ({ title, active, value, value2, ...more }) => ({
    ...more,
    title: textOf(title),
    active: active === true,
    value: readValue(value),
    value2: readValue2(value2),
  }))
  replace(list, read)
}
