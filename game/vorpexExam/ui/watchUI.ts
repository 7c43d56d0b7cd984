import { layout } from '#stage'
import { answerNodes, divisibilityKeys, keypad, screen } from './questionNodes.ts'

/** A sum to read, beside the keypad. */
export const watchUI = layout({
  type: 'View',
  props: screen,
  child: [keypad, ...divisibilityKeys({ right: 200, y: 376 }), ...answerNodes()],
})
