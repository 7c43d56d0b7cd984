import type { KeyboardKey } from '#shared/keypad/keys'
import { remainderDots, typed } from '#shared/keypad/replyText'
import type { TextInput } from '#stage'
import { game } from '../../Game.ts'
import { type InputOrder, isFromLow } from './inputOrder.ts'

/** A classroom keypad: that of a question view, or of a duel's question panel. */
export interface Keypad {
  /** What has been typed, without separators. */
  readonly replyVal: string
  /** The type of the question. */
  readonly qt: string
  readonly inputOrder: InputOrder
  confirm(): void
  /** Takes a reply over, and shows it. */
  writeReply(reply: string): void
  /** The side of the field from which the reply grows; the field follows. */
  getInputOrder(): 'left' | 'right'
}

/** The point key stands for the dots before a remainder. */
export const typesRemainder = (type: string): boolean => type === 'remainder_divide'

export const pointLabel = (type: string): string => (typesRemainder(type) ? remainderDots : '.')

export function alignReply(field: TextInput, { qt, inputOrder }: Keypad): 'left' | 'right' {
  const side = isFromLow(qt, inputOrder) ? 'right' : 'left'
  field.align = side
  return side
}

export function pressKey(pad: Keypad, key: KeyboardKey): void {
  game.clickAudioPlay()
  if (key === 'ok') pad.confirm()
  else {
    const typing = { isFromLow: pad.getInputOrder() === 'right', hasRemainder: typesRemainder(pad.qt) }
    pad.writeReply(typed(pad.replyVal, key, typing))
  }
}
