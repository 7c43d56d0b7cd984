/*
 * Gives a view a row of comparison buttons, through functions that take the view as their `this`.
 * A click leaves the sign's index on the view and then follows the path of the "ok" key.
 */
import { usualKeys } from '#shared/keypad/nodes'
import { Box, Button, type Sprite } from '#stage'

export const symbolList = ['>', '=', '<'] as const

/** A view on which a comparison could be answered. */
export interface ComparingView extends Sprite {
  readonly exam: { readonly lockInput: boolean }
  optionList: Box | undefined
  symbolIndex: number
  onKeyboardBtnClick(key: string): void
}

/** Adds the three buttons, hidden. */
export function initOptionList(this: ComparingView): void {
  const row = this.addChild(new Box()).set({ visible: false })
  for (const [k, label] of symbolList.entries()) {
    const button = row.addChild(new Button())
    // Gaps of 300 separate the buttons: they start at 0, 600 and 1200.
    button.set({ name: String(k), x: 600 * k, width: 300, height: 150, stateNum: 2, skin: usualKeys.key })
    button.set({ label, labelSize: 120, labelColors: '#555,#333,#333,#ccc' })
    button.on('click', this, onClickSymbolBtn, [k])
  }
  this.optionList = row
}

export function onClickSymbolBtn(this: ComparingView, index: number): void {
  if (this.exam.lockInput) return
  // Set before "ok", since a view's `confirm` may read it at once.
  this.symbolIndex = index
  this.onKeyboardBtnClick('ok')
}
