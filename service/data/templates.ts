/*
 * Builds a complete setting for a question template out of shared defaults, the template's own
 * values and the caller's changes.
 */
import type { TemplateSetting } from '#common/wire/questions'

/** Every field that a page would otherwise take over from the question before. */
const common = { time: 0, speed: -1, isHorizontal: false, showAgainTime: 1, score: 10 } as const

/**
 * The spread copies only the top level, so settings of one template share their `op1` array unless
 * the caller brings another.
 */
const own: Record<string, Partial<TemplateSetting>> = {
  watch: {},
  watchBead: {},
  verticalMultiply: { score: 5 },
  light: { time: 1000, interval: 0.5 },
  memory: { time: 2000 },
  doubleCal: { time: 2000 },
  listen: { time: 500, speed: 'medium', isReadUnit: 'T' },
  listenBead: { time: 500, speed: 'medium', isReadUnit: 'T' },
  listenBeadToDigit: { speed: 'medium', readOrder: 1 },
  beadToDigit: { time: 3000, op1: [2] },
  digitDrawBead: { time: 3000, op1: [2] },
  listenDrawBead: { speed: 'medium', op1: [2] },
  listenPluckBead: { speed: 'medium', op1: [2] },
  beadAddDigit: { time: 8000, beadNumber: 1 },
  digitChoiceBead: { type: 'choice' },
  formsDrawBead: {},
  table: {},
  formulaOpt: { modeType: 'formula' },
}

/** A working setting for questions of this template. */
export function template(group: string, changes: Partial<TemplateSetting> = {}): TemplateSetting {
  // Later spreads win: `light` with `id` "light2" and `score` 5 keeps its `time` of 1000.
  return { group, id: group, ...common, ...own[group], ...changes }
}
