import { thousandBitSeparator } from '#common/numbers'
import type { KeyboardKey } from './keys.ts'

/** Between a quotient and its remainder; one key types it. */
export const remainderDots = '......'

export type TypingKey = Exclude<KeyboardKey, 'ok'>

export interface Typing {
  /** From the units up: each digit goes in front. */
  isFromLow?: boolean
  /** The point key stands for the dots before a remainder. */
  hasRemainder?: boolean
}

/** The reply after a key. */
export function typed(reply: string, key: TypingKey, { isFromLow, hasRemainder }: Typing = {}): string {
  switch (key) {
    case 'clear':
      return ''
    case 'del': {
      const rest = isFromLow ? reply.slice(1) : reply.slice(0, -1)
      return rest === '-' ? '' : rest
    }
    case 'minus':
      return reply.startsWith('-') ? reply.slice(1) : `-${reply}`
    default: {
      const text = key === '.' && hasRemainder ? remainderDots : key
      if (!isFromLow) return reply + text
      return reply.startsWith('-') ? `-${text}${reply.slice(1)}` : text + reply
    }
  }
}

/** As the reply field shows it, and back. */
export const shown = (reply: string): string => thousandBitSeparator(reply)
export const plain = (text: string): string => text.replaceAll(',', '')
