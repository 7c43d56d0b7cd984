/*
 * Turns taps on the keypad and keys of the number pad into an edited entry, and hands it on
 * through the two callbacks given to `initWith`. The buttons that change the entry go through
 * `edit`, which lets a function of `entry.ts` work out the next entry from `val` and the shown
 * text, and writes both back. The shown text has no field of its own: the label on screen holds
 * it. One lock, `locked`, makes edits, OK and cancel do nothing, and it is set both by an accepted
 * OK and by the sound of a refusal.
 */
import { plain } from '#shared/keypad/replyText'
import type { KeyInfo, PointerInfo } from '#stage'
import { effects } from '#stage/sound'
import type { UI_AnswerBox } from '../../bindings/schulteGame.ts'
import { Dispatcher } from '../utils/Events/Dispatcher.ts'
import { EventName } from '../utils/Events/EventName.ts'
import { playClick } from './clickSound.ts'
import {
  type Edit,
  type Entry,
  emptyEntry,
  entryOf,
  normalised,
  withDigit,
  withMinus,
  withoutLast,
  withPoint,
} from './entry.ts'

const digits = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9] as const
const numberPadZero = 96

/** Drives the keypad of the game window. An accepted OK locks it until `reset`. */
export class AnswerBoxView {
  locked = false
  val = '0'
  cancelHandler: (() => void) | undefined
  private okHandler: (() => void) | undefined
  private valueHandler: ((value: string) => void) | undefined

  constructor(readonly ui: UI_AnswerBox) {}

  initWith(onOk: () => void, onValue?: (value: string) => void): void {
    const { ui } = this
    for (const digit of digits) ui[`num_${digit}`].on('click', this, this.onClickNumBtn, [Number(digit)])
    ui.num_39.on('click', this, this.onClickMinus)
    ui.num_dot.on('click', this, this.onClickDotBtn)
    ui.num_del.on('click', this, this.onClickDelBtn)
    ui.num_clear.on('click', this, this.onClickClearBtn)
    ui.num_ok.on('click', this, this.onClickOkBtn)
    ui.num_again.on('click', this, this.onClickAgainBtn)
    ui.num_ok.disabled = true
    ui.keyboardReplyNode.set({ font: 'tvhand', fontSize: 80 })
    this.okHandler = onOk
    // A later call without `onValue` keeps the earlier value handler, while the OK handler is
    // replaced each time.
    this.valueHandler = onValue ?? this.valueHandler
  }

  onClickNumBtn(digit: number): void {
    this.edit(withDigit(digit))
  }

  onClickDotBtn(): void {
    this.edit(withPoint)
  }

  onClickMinus(): void {
    this.edit(withMinus)
  }

  onClickDelBtn(): void {
    this.edit(withoutLast)
  }

  /**
   * A call from code passes no tap, so the clearing makes no click of its own.
   */
  onClickClearBtn(tap?: PointerInfo): void {
    this.edit(() => emptyEntry, tap !== undefined)
  }

  onClickOkBtn(): void {
    if (this.locked) return
    if (this.display === '') this.refuse()
    else if (this.okHandler) {
      // Locked before the handler runs, so that a `reset` from inside the handler still holds
      // afterwards. A second OK straight after the first does nothing.
      this.locked = true
      this.okHandler()
    }
  }

  onClickAgainBtn(): void {
    playClick()
    Dispatcher.dispatchEvent(EventName.ANSWERBOX_AGAIN)
  }

  onClickCancelBtn(): void {
    if (this.locked) return
    // Clearing has to come first, since `refuse` locks and `edit` would then ignore it.
    this.onClickClearBtn()
    this.refuse()
    this.cancelHandler?.()
  }

  /** The number pad of a keyboard. */
  onKeyDown(event: KeyInfo): void {
    const { keyCode } = event
    if (!this.ui.visible) return
    // Codes 96 to 105 are the digits 0 to 9, so 98 enters 2.
    if (keyCode >= numberPadZero && keyCode <= numberPadZero + 9) this.onClickNumBtn(keyCode - numberPadZero)
    else if (keyCode === 110) this.onClickDotBtn()
    else if (keyCode === 8 || keyCode === 46) this.onClickDelBtn()
    else if (keyCode === 13) this.onClickOkBtn()
    else if (keyCode === 109) this.onClickMinus()
    else return
    // Reached only by keys that are used here; the others have returned above and are not stopped.
    event.stop()
  }

  reset(): void {
    this.locked = false
    this.enter(emptyEntry)
  }

  /**
   * Sets the entry without a click and without telling the value handler. A "0" is shown as an
   * empty display.
   */
  setVal(text: string): void {
    this.val = text
    this.ui.keyboardReplyNode.text = text === '0' ? '' : entryOf(text).display
  }

  getReplyText(): string {
    return plain(this.display)
  }

  showIdle(): void {
    this.ui.status.page = 0
  }

  showWaiting(): void {
    this.ui.tip.play()
  }

  showWin(): void {
    this.ui.status.page = 1
    this.ui.win.play()
  }

  showLose(): void {
    this.ui.status.page = 2
    this.ui.lose.play()
  }

  private get display(): string {
    return this.ui.keyboardReplyNode.text
  }

  private enter({ val, display }: Entry): void {
    this.val = val
    this.ui.keyboardReplyNode.text = display
    this.ui.num_ok.disabled = display === ''
  }

  /**
   * Does nothing when the keypad is locked or the edit yields no entry: no click, no call of the
   * handler.
   */
  private edit(edit: Edit, isHeard = true): void {
    const entry = this.locked ? undefined : edit({ val: this.val, display: this.display })
    if (!entry) return
    this.enter(entry)
    if (isHeard) playClick()
    if (!this.valueHandler) return
    this.val = normalised(this.val)
    // An empty display is reported as an empty string and not as the value that stands for it. The
    // normalised value goes to `val` only; the display stays as it was typed.
    this.valueHandler(entry.display === '' ? '' : this.val)
  }

  /** Locked while it sounds; the effect also ends when it can't be loaded or played. */
  private refuse(): void {
    this.locked = true
    effects.play('sounds/click_keyboard.mp3', () => {
      this.locked = false
    })
  }
}
