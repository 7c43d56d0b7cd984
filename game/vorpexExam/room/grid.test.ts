/*
 * Checks the grid's size for a number of players, and its place and scale on a screen.
 */
import { expect, test } from 'vitest'
import { gridFor, placeGrid } from './grid.ts'

const stage = { width: 1920, height: 1080 }

// For 21 players a fifth row is needed: four are shown, and the scroll bar widens 1175 to 1240.
test.each([
  [1, 1, 223, 207, false],
  [4, 4, 937, 207, false],
  [5, 3, 699, 444, false],
  [11, 5, 1175, 681, false],
  [20, 5, 1175, 918, false],
  [21, 5, 1240, 918, true],
  [0, 0, 0, 0, false],
])('%i players stand in %i columns', (count, columns, width, height, scrolls) => {
  expect(gridFor(count)).toEqual({ columns, width, height, scrolls })
})

// Each row meets another limit: largest scale, width, height.
test.each([
  [1, 2, 737, 390],
  [4, 1.5326, 242, 438.4],
  [21, 0.9935, 344, 141],
])('%i players on a usual screen', (count, scale, x, y) => {
  const place = placeGrid(gridFor(count), stage, { header: 114, button: 242 })
  expect(place.scale).toBeCloseTo(scale, 4)
  expect([place.x, place.y]).toEqual([expect.closeTo(x, 0), expect.closeTo(y, 0)])
})
