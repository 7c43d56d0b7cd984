/*
 * Pins title, colour and progress at the edges of the score table's rows.
 */
import { expect, test } from 'vitest'
import { getLevelColor, getLevelName, titleProgress } from './titles.ts'

test.each([
  [0, '计算新苗', '#4CAF50', 0, 200],
  [199, '计算新苗', '#4CAF50', 99.5, 1],
  [200, '计算新芽', '#4CAF50', 0, 400],
  [2000, '计算小能手', '#2196F3', 0, 1000],
  [160000, '法则掌控者', '#F44336', 100, 0],
  [-5, '计算新苗', '#4CAF50', 0, 205],
])('credit %s is %s', (credit, title, color, progressPercentage, remainingScore) => {
  expect([getLevelName(credit), getLevelColor(credit)]).toEqual([title, color])
  // For -5 the percentage is held at 0, but the missing points still count from -5: 200 + 5 = 205.
  expect(titleProgress(credit)).toEqual({ progressPercentage, remainingScore })
})
