/** Nodes that the views outside the exam's table share. */

import { keypadKeys, usualKeys } from '#shared/keypad/nodes'
import { backedKeypad } from './questionNodes.ts'

export const screen = { width: 1920, height: 1080 } as const

/** Both black figures and the abacus's white rods can be read on it. */
export const felt = '#5C96A6'

/** A ground for what is written in ink. It leaves the exam's white header on the page's own ground. */
export const sheetOf = (bgColor: string) => ({ left: 0, right: 0, top: 130, bottom: -2, bgColor }) as const
export const sheet = (bgColor: string) => ({ type: 'Box', props: sheetOf(bgColor) }) as const

/** The keypad that is as high as the screen. */
export const tallKeypad = (right = 0, look = usualKeys) =>
  backedKeypad({ height: 1080, top: 0, right }, keypadKeys(180, look, 20))

/** A game's question. */
export const whiteSum = { font: 'SimHei', fontSize: 80, color: '#ffffff' } as const
