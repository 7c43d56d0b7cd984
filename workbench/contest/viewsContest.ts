/*
 * Builds the blocks for the keypad views. `sums` computes each answer from its text and marks a
 * question as `minus` as soon as it has one "-": "1200,-35,7" is a `minus` with the total 1172.
 */
import { exactSum } from '#shared/exactSum'
import type { Block } from '../../game/kqrt/model/testing.ts'

/** Additions and subtractions; each text is one question. */
export const sums = (group: string, setting: object, ...texts: string[]): Block => ({
  questions: texts.map(q => ({ t: q.includes('-') ? 'minus' : 'plus', q, a: exactSum(q.split(',')) })),
  setting: { group, ...setting },
})

/**
 * The two questions undo each other: 1234 × 56 = 69104, and 69104 ÷ 56 = 1234.
 */
export const products = (group: string, setting: object): Block => ({
  questions: [
    { t: 'multiply', q: '1234,*56', a: '69104' },
    { t: 'divide', q: '69104,/56', a: '1234' },
  ],
  setting: { group, ...setting },
})

/** A part for each view with a keypad. */
export const everyView: readonly Block[] = [
  sums('watch', { speed: 30 }, '1200,-35,7', '48,16,-9'),
  sums('watchBead', { time: 4000 }, '326,-118,54', '75,-28'),
  sums('listen', { intervalTime: 0.3, showQues: 'Y' }, '12,-5', '3,4'),
  sums('light', { intervalTime: 0.2 }, '25,1300,-8', '6,7'),
  sums('beadToDigit', {}, '1205', '36'),
  sums('memory', {}, '4096', '73152'),
  sums('clearScreen', { quesNum: 2 }, '1200,35', '18,-9,4'),
  sums('reactionCount', { sortMode: 'positive' }, '3,8,5', '14,-6'),
]
