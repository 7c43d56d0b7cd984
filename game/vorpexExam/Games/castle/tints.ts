import { ColorFilter } from '#stage'

const tint = (...rows: number[][]) => new ColorFilter([...rows.flat(), 0, 0, 0, 1, 0])

export const tints = {
  hit: tint([1, 0, 0, 0, 0], [0, 0.3, 0, 0, 0], [0, 0, 0.3, 0, 0]),
  selected: tint([1.2, 0, 0, 0, 20], [0, 1.2, 0, 0, 20], [0, 0, 1.2, 0, 20]),
  cold: tint([0.7, 0, 0, 0, 0], [0, 0.8, 0, 0, 0], [0, 0, 1.2, 0, 0]),
  slow: tint([0.7, 0, 0, 0, 0], [1, 1, 0.7, 0, 0], [0.7, 0.7, 0.5, 0, 0]),
}

/**
 * Stands in for some filters by weakening each colour as they would weaken white. The graphics card does that on the
 * way, while each true filter is a drawing of its own: too much for a field of frozen monsters.
 */
export function shadeOf(filters: readonly ColorFilter[]): ColorFilter {
  const [red, green, blue] = filters.reduce<number[]>(
    (colour, { matrix }) =>
      [0, 5, 10].map(row =>
        Math.min(
          1,
          colour.reduce((sum, part, k) => sum + part * matrix[row + k], 0),
        ),
      ),
    [1, 1, 1],
  )
  return tint([red, 0, 0, 0, 0], [0, green, 0, 0, 0], [0, 0, blue, 0, 0])
}
