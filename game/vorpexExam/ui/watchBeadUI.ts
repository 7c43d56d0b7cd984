import { layout } from '#stage'
import { answerNodes, divisibilityKeys, hiddenTitle, keypad, screen } from './questionNodes.ts'

/** A sum that never scrolls, beside the keypad. */
export const watchBeadUI = layout({
  type: 'View',
  props: screen,
  child: [
    hiddenTitle('看珠算'),
    { type: 'Box', props: { var: 'UIQuestion' } },
    keypad,
    ...divisibilityKeys({ right: 200, y: 376 }),
    ...answerNodes(),
  ],
})
