import type { Button } from '#stage'

export type DigitKey = '0' | '1' | '2' | '3' | '4' | '5' | '6' | '7' | '8' | '9'
export type KeyboardKey = DigitKey | '.' | 'minus' | 'clear' | 'del' | 'ok'

type KeyName = `keyboardBtn${DigitKey | 'Dot' | 'Minus' | 'Clear' | 'Del' | 'Ok'}Node`

/** A keypad need not have every key. */
interface KeypadView extends Readonly<Partial<Record<KeyName, Button>>> {
  onKeyboardBtnClick(key: KeyboardKey): void
}

const keys: Readonly<Record<KeyName, KeyboardKey>> = {
  keyboardBtn0Node: '0',
  keyboardBtn1Node: '1',
  keyboardBtn2Node: '2',
  keyboardBtn3Node: '3',
  keyboardBtn4Node: '4',
  keyboardBtn5Node: '5',
  keyboardBtn6Node: '6',
  keyboardBtn7Node: '7',
  keyboardBtn8Node: '8',
  keyboardBtn9Node: '9',
  keyboardBtnDotNode: '.',
  keyboardBtnMinusNode: 'minus',
  keyboardBtnClearNode: 'clear',
  keyboardBtnDelNode: 'del',
  keyboardBtnOkNode: 'ok',
}

/** Half of what lies between two keys; it belongs to them, since small fingers don't hit the middle. */
const margin = 5

/** Sends the keys of a view's keypad to it: as soon as they are pressed, but an answer only on `okEvent`. */
export function eventInit(view: KeypadView, okEvent: 'click' | 'mousedown' = 'click'): void {
  for (const [name, key] of Object.entries(keys)) {
    const button = view[name as KeyName]
    if (!button) continue
    const { width, height } = button
    button.hitRect = { x: -margin, y: -margin, width: width + 2 * margin, height: height + 2 * margin }
    button.on(key === 'ok' ? okEvent : 'mousedown', view, view.onKeyboardBtnClick, [key])
  }
}
