/*
 * Lays out a standalone keypad view from the shared key nodes, with pictures of its own.
 */
import { layout } from '#stage'
import { keypadKeys, usualKeys } from './nodes.ts'

/**
 * Only the pictures differ; `stateNum` and `labelColor` stay as in `usualKeys`.
 */
const looseKeys = {
  ...usualKeys,
  key: 'img/keyboard-btn-0.png',
  del: 'img/keyboard-btn-1.png',
  ok: 'img/keyboard-btn-2.png',
  field: 'img/keyboard-input.png',
}

/** A keypad by itself, which no view uses. */
export const keyboardUI = layout({
  type: 'View',
  props: { width: 800, height: 1080 },
  child: [
    {
      type: 'Box',
      props: { var: 'keyboardNode', x: 24, width: 748, height: 1080 },
      child: keypadKeys(180, looseKeys, 20),
    },
  ],
})
