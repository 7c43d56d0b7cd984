import { ColorFilter } from '#stage'

const tint = (...rows: number[][]) => new ColorFilter([...rows.flat(), 0, 0, 0, 1, 0])

export const tints = {
  hit: tint([1, 0, 0, 0, 0], [0, 0.3, 0, 0, 0], [0, 0, 0.3, 0, 0]),
  selected: tint([1.2, 0, 0, 0, 20], [0, 1.2, 0, 0, 20], [0, 0, 1.2, 0, 20]),
  cold: tint([0.7, 0, 0, 0, 0], [0, 0.8, 0, 0, 0], [0, 0, 1.2, 0, 0]),
  slow: tint([0.7, 0, 0, 0, 0], [1, 1, 0.7, 0, 0], [0.7, 0.7, 0.5, 0, 0]),
}
