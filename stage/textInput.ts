/*
 * Lets a drawn text be edited by laying an HTML input over it for as long as it has the focus.
 * Opening copies the text into the field, hides the drawn lettering and realigns the field every
 * tick. What is typed comes back through the `text` setter, and closing removes the field and
 * shows the lettering again. Whether `_field` is set is the one record of focus, so it has to
 * change before `_refresh` is called.
 */
import { stage } from './stage.ts'
import { familiesOf } from './text/style.ts'
import { Label, StyledText } from './text.ts'
import { timers } from './timers.ts'

/**
 * Shows what the page's own keypads write. Only an `editable` one brings up the system's keyboard: while it has the
 * focus, a field of the page lies over it. Reports 'input' and 'enter'.
 */
export class TextInput extends StyledText {
  maxChars = Number.POSITIVE_INFINITY
  private _editable = false
  private _field: HTMLInputElement | undefined
  private _hint: Label | undefined

  get editable(): boolean {
    return this._editable
  }

  set editable(value: boolean) {
    this._editable = value
    if (value) this.on('click', this, this._open)
    else this.off('click', this, this._open)._close()
  }

  override get text(): string {
    return super.text
  }

  override set text(value: string) {
    super.text = value
    // Typing arrives here with the field's own value, so only text set from code is written into
    // the field.
    if (this._field && this._field.value !== value) this._field.value = value
    this._refresh()
  }

  /** Shown faintly while there is no text. */
  get prompt(): string {
    return this._hint?.text ?? ''
  }

  set prompt(value: string) {
    this._hint ??= this.addChild(new Label().set({ alpha: 0.45, left: 0, right: 0, top: 0, bottom: 0 }))
    this._hint.text = value
    this._refresh()
    // Its style may be written after it.
    timers.later(this, this._refresh)
  }

  get focus(): boolean {
    return this._field !== undefined
  }

  set focus(value: boolean) {
    // Does nothing unless the input is editable and on stage, so `focus` may still be false
    // afterwards.
    if (value) this._open()
    else this._close()
  }

  override destroy(): void {
    // The field hangs on the page's body, not on this node, so it has to be removed separately.
    this._close()
    super.destroy()
  }

  private _refresh(): void {
    const { font, fontSize, color, align, valign, padding } = this
    this._hint?.set({ font, fontSize, color, align, valign, padding, visible: this.text === '' })
    this.lettering.renderable = !this._field
  }

  private _open(): void {
    if (this._field || !this._editable || !this.onStage) return
    const field = document.body.appendChild(document.createElement('input'))
    this._field = field
    field.value = this.text
    // An infinite maxLength would turn into 0 and block all typing. The limit is read at opening
    // and binds typing only, not text set from code.
    if (Number.isFinite(this.maxChars)) field.maxLength = this.maxChars
    field.style.cssText = 'position:fixed;box-sizing:border-box;margin:0;border:0;outline:0;background:none'
    field.addEventListener('input', () => {
      this.text = field.value
      this.event('input')
    })
    field.addEventListener('keydown', ({ key, isComposing }) => {
      // An Enter that merely confirms a composition, as when writing Chinese, is not reported.
      if (key === 'Enter' && !isComposing) this.event('enter')
    })
    field.addEventListener('blur', () => this._close())
    this._refresh()
    // Places the field at once, since the run armed below waits for a tick.
    this._trail(field)
    timers.everyTick(this, this._trail, [field])
    field.focus()
  }

  private _close(): void {
    const field = this._field
    if (!field) return
    // Unset first, so that a blur set off by removing the field finds nothing left to close.
    this._field = undefined
    timers.clear(this, this._trail)
    field.remove()
    this._refresh()
  }

  /** The node may move, and the system's keyboard changes the page's size. */
  private _trail(field: HTMLInputElement): void {
    if (!this.onStage) this._close()
    const from = stage.toPage(this.toStage({ x: 0, y: 0 }))
    const to = stage.toPage(this.toStage({ x: this.width, y: this.height }))
    // Turns stage units into page pixels by the node's shown height: if 100 units cover 50 pixels,
    // a font size of 24 becomes 12px.
    const pixels = (units: number): string => `${(units * (to.y - from.y)) / this.height}px`
    Object.assign(field.style, {
      left: `${from.x}px`,
      top: `${from.y}px`,
      width: `${to.x - from.x}px`,
      height: `${to.y - from.y}px`,
      padding: this.padding.split(',').map(Number).map(pixels).join(' '),
      font: `${this.bold ? 'bold ' : ''}${pixels(this.fontSize)} ${familiesOf(this.font)}`,
      color: this.color,
      textAlign: this.align,
    })
  }
}
