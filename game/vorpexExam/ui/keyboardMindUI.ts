/*
 * Rebuilds the shared keypad as a narrow view, with the keys at their usual coordinates inside a
 * panel.
 */
import { layout } from '#stage'
import { keypadKeys } from './questionNodes.ts'

/**
 * Taken by position: the gap skips index 12, the minus key, so a new order in keypadKeys would
 * drop another key.
 */
const [field, k1, k2, k3, k4, k5, k6, k7, k8, k9, k0, dot, , clear, del, ok] = keypadKeys

/** A keypad without a sign key, on a ground of its own. */
export const keyboardMindUI = layout({
  type: 'View',
  props: { width: 800, height: 1080 },
  child: [
    {
      type: 'Image',
      props: { skin: 'img/keyboard3-bg.png', sizeGrid: '60,60,60,60', width: 800, y: 150, height: 930 },
    },
    {
      type: 'Panel',
      props: { var: 'keyboardNode', x: 25, width: 750, height: 1080 },
      child: [field, k1, k2, k3, k4, k5, k6, k7, k8, k9, k0, dot, clear, del, ok],
    },
  ],
})
