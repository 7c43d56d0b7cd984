import { log } from '#common/log'
import { typed } from '#shared/keypad/replyText'
import { questionStarted } from '#shared/keypad/secondTap'
import { game } from '../Game.ts'
import { KeyboardMindUI } from '../ui/stageLayouts.ts'
import { promptAnswer } from '../views/frame/keypad.ts'
import { keypadView } from '../views/frame/keypadView.ts'

/** The stage's keypad, with a key for the sign. It knows nothing of questions: "ok" hands the text on. */
export class KeyboardMind extends keypadView(KeyboardMindUI) {
  constructor(readonly callbackFun: (answer: string) => void = () => {}) {
    super()
    this.visible = false
    this.lock()
    this.initEvent()
  }

  /** Empty, and ready for the next answer. */
  show(): void {
    questionStarted()
    this.write('')
    this.visible = true
    this.unlock()
  }

  lock(): void {
    this.lockReply()
  }

  unlock(): void {
    this.unlockReply()
  }

  initEvent(): void {
    this.eventInit()
  }

  override onKeyboardBtnClick(key: string): void {
    if (this.isReplyLocked) log.debug('[KeyboardMind onKeyboardBtnClick] 键盘已锁定！')
    else if (key === 'minus') {
      game.clickAudio.play()
      this.write(typed(this.replyVal, key))
    } else super.onKeyboardBtnClick(key)
  }

  confirm(): void {
    const answer = this.replyVal
    this.write('')
    if (answer) this.callbackFun(answer)
    else promptAnswer()
  }
}
