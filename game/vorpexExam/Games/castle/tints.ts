import { ColorFilter } from '#stage'

const tint = (...rows: number[][]) => new ColorFilter([...rows.flat(), 0, 0, 0, 1, 0])

export const tints = {
  hit: tint([1, 0, 0, 0, 0], [0, 0.3, 0, 0, 0], [0, 0, 0.3, 0, 0]),
  selected: tint([1.2, 0, 0, 0, 20], [0, 1.2, 0, 0, 20], [0, 0, 1.2, 0, 20]),
  cold: tint([0.7, 0, 0, 0, 0], [0, 0.8, 0, 0, 0], [0, 0, 1.2, 0, 0]),
  slow: tint([0.7, 0, 0, 0, 0], [1, 1, 0.7, 0, 0], [0.7, 0.7, 0.5, 0, 0]),
}

/**
 * The filters to draw with. One shade stands in for several: it weakens each colour as they would weaken white, which
 * the graphics card does on the way. A true filter is a drawing of its own, too much for a field of frozen monsters;
 * only "slow", which mixes the colours, needs it.
 */
export function drawnFilters(filters: readonly ColorFilter[]): readonly ColorFilter[] {
  if (filters.length === 0 || filters.includes(tints.slow)) return filters
  const [red, green, blue] = filters.reduce<number[]>(
    (colour, { matrix }) => colour.map((part, k) => Math.min(1, part * matrix[6 * k])),
    [1, 1, 1],
  )
  return [tint([red, 0, 0, 0, 0], [0, green, 0, 0, 0], [0, 0, blue, 0, 0])]
}
