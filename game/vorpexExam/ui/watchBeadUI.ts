import { layout } from '#stage'
import { answerNodes, divisibilityKeys, keypad, screen } from './questionNodes.ts'

/** A sum that never scrolls, beside the keypad. */
export const watchBeadUI = layout({
  type: 'View',
  props: screen,
  child: [
    { type: 'Box', props: { var: 'UIQuestion' } },
    keypad,
    ...divisibilityKeys({ right: 200, y: 376 }),
    ...answerNodes(),
  ],
})
