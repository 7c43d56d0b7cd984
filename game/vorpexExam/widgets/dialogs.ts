import { isRecord } from '#common/read'
import { type Label, Sprite, stage } from '#stage'
import { zoomInEffect } from '../Util/pressZoom.ts'
import { ConfirmDialogUI, InputConfirmDialogUI } from '../ui/dialogs.ts'

/** A text that is missing or empty leaves the layout's. */
interface DialogOptions {
  title?: string
  confirmButtonText?: string
  /** What the callbacks are called on, in place of the dialog. */
  scope?: object
  /** Whether a tap beside the dialog is answered; it is unless this is false. */
  clickMask?: boolean | null
  /** Properties to set, by the name of the node. */
  styleSetting?: Readonly<Record<string, unknown>>
}

export interface ConfirmOptions extends DialogOptions {
  message?: string
  cancelButtonText?: string
  confirmCallback?(): void
  cancelCallback?(): void
  /** In place of closing. */
  maskClickCallback?(): void
  /** The buttons leave the dialog open. */
  stopAutoDestory?: boolean
}

export interface InputConfirmOptions extends DialogOptions {
  inputText?: string
  inputLabel?: string
  placeHoder?: string
  /** It reads `contentInput`, and closes the dialog or says what is wrong. */
  confirmCallback?(dialog: InputConfirmDialog): void
}

/** Covers the stage, whatever its shape, and takes the caller's styles. */
function setUp(dialog: Sprite, covers: readonly Sprite[], { styleSetting = {} }: DialogOptions): void {
  for (const node of [dialog, ...covers]) node.set({ width: stage.width, height: stage.height })
  for (const [name, style] of Object.entries(styleSetting)) {
    const node: unknown = Object.hasOwn(dialog, name) && Reflect.get(dialog, name)
    if (node instanceof Sprite && isRecord(style)) Object.assign(node, style)
  }
}

const smallestText = 24

/** Keeps a long text between title and buttons. */
function fitHeight(text: Label): void {
  while (text.textHeight > text.height && text.fontSize > smallestText) text.fontSize -= 2
}

export class ConfirmDialog extends ConfirmDialogUI {
  constructor(options: ConfirmOptions = {}) {
    super()
    const { title, content, sureBtn, cancelBtn, bgmask } = this
    const { scope = this, maskClickCallback, stopAutoDestory } = options
    title.text = options.title || title.text
    content.text = options.message || content.text
    sureBtn.label = options.confirmButtonText || sureBtn.label
    cancelBtn.label = options.cancelButtonText || cancelBtn.label

    const answer = (callback?: () => void) => () => {
      callback?.call(scope)
      if (!stopAutoDestory) this.destroy()
    }
    sureBtn.on('click', this, answer(options.confirmCallback))
    cancelBtn.on('click', this, answer(options.cancelCallback))
    if (options.clickMask ?? true) {
      bgmask.on('click', this, () => (maskClickCallback ? maskClickCallback.call(scope) : this.destroy()))
    }
    setUp(this, [this.confirmBox, bgmask], options)
    fitHeight(content)
    for (const button of [sureBtn, cancelBtn]) zoomInEffect(button)
  }
}

export class InputConfirmDialog extends InputConfirmDialogUI {
  constructor(options: InputConfirmOptions = {}) {
    super()
    const { title, inputLabel, contentInput, saveBtn, bgmask } = this
    const { scope = this, confirmCallback } = options
    title.text = options.title || title.text
    inputLabel.text = options.inputLabel || inputLabel.text
    contentInput.text = options.inputText ?? ''
    contentInput.prompt = options.placeHoder || contentInput.prompt
    saveBtn.label = options.confirmButtonText || saveBtn.label

    saveBtn.on('click', this, () => confirmCallback?.call(scope, this))
    this.closeBtn.on('click', this, () => this.destroy())
    if (options.clickMask ?? true) bgmask.on('click', this, () => this.destroy())
    setUp(this, [bgmask], options)
  }

  setTips(text: string): void {
    this.tips.set({ text, visible: true })
  }

  hideTips(): void {
    this.tips.visible = false
  }
}
