import { log } from '#common/log'
import { thousandBitSeparator } from '#common/numbers'
import { type Class, mixin } from '#shared/classes'
import { eventInit } from '#shared/keypad/keys'
import type { Sprite, TextInput, View } from '#stage'
import { game } from '../../Game.ts'
import { typed } from './keypad.ts'
import { replyLock } from './replyLock.ts'

export interface KeypadNodes {
  readonly keyboardNode: Sprite
  readonly keyboardReplyNode: TextInput
}

/** The keys of a layout, what they have typed, and their lock. A view's constructor calls `eventInit`. */
export const keypadView = mixin((Layout: Class<View & KeypadNodes>) => {
  abstract class Keyed extends replyLock(Layout) {
    /** As it was typed, without separators. */
    replyVal = ''
    /** Every key goes to the log, not only the refused ones. */
    protected readonly logsKeys: boolean = false

    /** What "ok" does; the view takes `replyVal` itself. */
    abstract confirm(): void

    /** The lock, as some games call it. */
    get isLock(): boolean {
      return this.isReplyLocked
    }

    set isLock(value: boolean) {
      this.isReplyLocked = value
    }

    /** Every key acts as soon as it is pressed. */
    eventInit(): void {
      eventInit(this, 'mousedown')
    }

    onKeyboardBtnClick(key: string): void {
      if (this.logsKeys) log.debug('[Keypad onKeyboardBtnClick]', key)
      if (this.isReplyLocked) {
        log.debug('[Keypad onKeyboardBtnClick]', this.logsKeys ? '操作已锁定' : '锁定回答，禁止作答')
        return
      }
      game.clickAudio.play()
      if (key === 'ok') this.confirm()
      this.write(key === 'ok' ? this.replyVal : typed(this.replyVal, key))
    }

    protected write(reply: string): void {
      this.replyVal = reply
      this.keyboardReplyNode.text = thousandBitSeparator(reply)
    }
  }
  return Keyed
})
