import type { TemplateSetting } from '#common/wire/questions'

const sums = { from: 'custom', type: 'plus,minus' }

/** What a practice without parts may ask for, by `queId` of `$_TEST`. */
export const params: readonly Record<string, unknown>[] = [
  { ...sums, qcount: 8, place1: 5 },
  { ...sums, qcount: 25, place1: 5 },
  { ...sums, qcount: 1, place1: 5 },
  { ...sums, qcount: 3, place10: 10 },
  { ...sums, qcount: 8, place10: 20 },
]

const shown = (id: string, how: Partial<TemplateSetting>): TemplateSetting => ({ group: id, id, ...how })
const paced = { speed: 'medium', time: 1000 }
const still = { speed: -1, time: 0 }

/** How it may show them, by `temId`. */
export const templates: readonly TemplateSetting[] = [
  shown('watch', { time: 4000 }),
  shown('listen', paced),
  shown('light', paced),
  shown('watchBead', { ...still, readTimes: 10_000 }),
  shown('listenBead', paced),
  shown('watch', still),
  shown('watchBead', still),
]
