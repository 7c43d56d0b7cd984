/*
 * Checks the sums behind the team bars with plain numbers, without a stage.
 */
import { expect, test } from 'vitest'
import { boatPlace, shareOf, skyColor } from './race.ts'

test('a lead of 150 takes three quarters of the bar, on either side', () => {
  expect([shareOf(300, 150), shareOf(150, 300), shareOf(0, 0)]).toEqual([0.75, 0.25, 0.5])
})

test('a boat sails by the points of each of its players', () => {
  // 800 × 1920 × 0.01 is 15360, and ten players in each team make it 1536; no players give 0.
  expect([boatPlace(800, 1920, 30, 3), boatPlace(0, 1920, 0, 3)]).toEqual([1536, 0])
})

test.each([
  [5, 59, '#1a2a3a'],
  [6, 0, '#eafffe'],
  [17, 30, '#f2e8d5'],
  [18, 0, '#f9d2ad'],
  [19, 0, '#857b71'],
  [19, 56, '#1a2a3a'],
])('the sky at %d:%d is %s', (hours, minutes, color) => expect(skyColor(hours, minutes)).toBe(color))
