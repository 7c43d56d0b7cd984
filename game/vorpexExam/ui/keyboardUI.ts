import { layout } from '#stage'
import { keypad } from './questionNodes.ts'

/** The views' keypad by itself. */
export const keyboardUI = layout({ type: 'View', props: { width: 1920, height: 1080 }, child: [keypad] })
