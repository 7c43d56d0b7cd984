interface PresetTemplate {
  /** The template id of the view. */
  group: string
  /** Milliseconds; -1 stays until it is answered. */
  time?: number
  type: 'fill' | 'choice'
  speed?: string
}

export interface ChapterPreset {
  /** The code of its kind of exercise. */
  type: string
  /** The digits that a number may have; and how many numbers there are, or the digits of a second factor. */
  op1: readonly number[]
  op2: readonly number[]
  qcount: number
  templates: readonly PresetTemplate[]
}

const fill = (group: string, time?: number): PresetTemplate => ({
  group,
  ...(time && { time }),
  type: 'fill',
})

const firstTemplates = [fill('beadAddDigit', -1), fill('beadAddDigit', -1), fill('beadToDigit', -1)]
const usualTemplates: readonly PresetTemplate[] = [
  fill('watch', 5000),
  fill('watchBead'),
  fill('light', 1000),
  { ...fill('listen', 500), speed: 'fast' },
  fill('beadToDigit', 2000),
  fill('beadAddDigit', 2000),
  { group: 'digitChoiceBead', time: 3000, type: 'choice' },
  fill('memory', 2000),
  fill('digitDrawBead'),
  fill('match'),
]

/** Adding each number below a base by way of that base, and then taking each away. */
function complements(base: number): string[] {
  const below = Array.from({ length: base - 1 }, (_, k) => k + 1)
  return [...below.map(n => `+${n}=+${base}-${base - n}`), ...below.map(n => `-${n}=-${base}+${base - n}`)]
}

const crossings = (from: number, to: number): string[] => [
  ...[`${from}-${to}:+10`, `${from}-${to}:6-9:+`],
  ...[`${to}-${from}:-10`, `${to}-${from}:6-9:-`],
]

const operations = ['', 'decimal_'].flatMap(kind =>
  ['plus', 'minus', 'multiply', 'divide'].map(op => kind + op),
)
/** How many of them each level has, from level 10 down to 1. */
const operationCounts = [2, 2, 2, 2, 4, 6, 8, 8, 8, 8]

const types = [
  ...['+-:0-4', '+-:0-5', '+-:6-9'],
  ...complements(5),
  ...complements(10),
  ...['+', '-'].flatMap(sign => [9, 8, 7, 6].map(n => `6-9:${sign}${n}`)),
  ...crossings(40, 50),
  ...crossings(90, 100),
  ...operationCounts.flatMap((count, k) =>
    operations.slice(0, count).map(op => `level_cn2017-${10 - k}-${op}`),
  ),
]

/** The chapters of the course, each with its questions and their views. Both game pages offer it; neither reads it. */
export const ChapterSetsData: { readonly data: readonly ChapterPreset[] } = {
  data: types.map((type, k) => ({
    type,
    op1: [1, 2, 3],
    op2: [2, 3],
    ...(k === 0 ? { qcount: 11, templates: firstTemplates } : { qcount: 7, templates: usualTemplates }),
  })),
}
