import { layout } from '#stage'
import {
  answerNodes,
  disturbBox,
  divisibilityKeys,
  hiddenTitle,
  keypad,
  rootSample,
  screen,
} from './questionNodes.ts'

/** A sum to read, beside the keypad. */
export const watchUI = layout({
  type: 'View',
  props: screen,
  child: [
    hiddenTitle('看心算'),
    disturbBox,
    rootSample,
    keypad,
    ...divisibilityKeys({ right: 200, y: 376 }),
    ...answerNodes(),
  ],
})
