/** Parts of the games in which an answer is typed. */

import { keypadKeys, usualKeys } from './questionNodes.ts'

export const darkLabels = { ...usualKeys, labelColor: '#555555' }

/** As high as the view, so many pixels from its right edge. */
export const tallKeypad = (right: number) =>
  ({
    type: 'Box',
    props: { var: 'keyboardNode', width: 748, height: 1080, top: 0, right },
    child: keypadKeys(180, darkLabels, 20),
  }) as const

export const whiteSum = { font: 'SimHei', fontSize: 80, color: '#ffffff' } as const
