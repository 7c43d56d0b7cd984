import { layout } from '#stage'
import { answerNodes, divisibilityKeys, keypadKeys, keypadPanel } from './questionNodes.ts'

/** A sum to read, beside the keypad. */
export const watchUI = layout({
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    {
      type: 'Panel',
      props: { var: 'keyboardNode', ...keypadPanel },
      child: [
        { type: 'Label', props: { var: 'keyboardBg', x: 20, y: 180, width: 848, height: 900 } },
        {
          type: 'Label',
          props: { var: 'keepDecimalsNode', visible: false, fontSize: 38, align: 'center' },
        },
        ...keypadKeys,
      ],
    },
    ...divisibilityKeys({ right: 200, y: 376 }),
    ...answerNodes,
  ],
})
