import type { Entries } from './entries.ts'

/** Every text of the pages by its variant: 1 everywhere, 2 on the keypad. */
export const dictionary: Readonly<Record<number, Entries>> = {
  1: {},
  2: { 确定: ['Enter', '완료', 'ГОТОВО', '決定'] },
}
