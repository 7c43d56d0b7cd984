import type { KeyboardKey } from '../../model/contract.ts'

const digits = ['0', '1', '2', '3', '4', '5', '6', '7', '8', '9'] as const

/** By key code: on the main keyboard, and on the number pad. */
const keys = new Map<number, KeyboardKey>([
  ...digits.flatMap((digit, i) => [[48 + i, digit] as const, [96 + i, digit] as const]),
  [13, 'ok'],
  [46, 'del'],
  [8, 'del'],
  [190, '.'],
  [110, '.'],
  [189, 'minus'],
  [109, 'minus'],
])

/** The key of the keypad that a key of a keyboard stands for. */
export const keyOf = (keyCode: number): KeyboardKey | undefined => keys.get(keyCode)
