/*
 * Joins a skinned node with a text and, once asked for, a border, both laid into it as drawings.
 * Size and text depend on each other: without a set size or a texture the node measures its text,
 * and a changed size has the text arranged anew and the border fitted. The style properties are
 * added on top by styled(), and the concrete classes only extend the result.
 */
import type { Rect } from './node/geometry.ts'
import { Skinned } from './picture/skinned.ts'
import { Border } from './text/border.ts'
import { Lettering } from './text/lettering.ts'
import { styled } from './text/styled.ts'

/** What all nodes that show a text share. Width 0 counts as not set: the node is as wide as its text. */
export abstract class Lettered extends Skinned {
  /**
   * Set only once super() has returned, so nothing that runs in there may use it.
   */
  readonly lettering = new Lettering(this)
  private _border: Border | undefined
  private _lineColor = ''

  constructor() {
    super()
    this.lay(this.lettering, 'drawing')
  }

  get text(): string {
    return this.lettering.text
  }

  set text(value: string) {
    this.lettering.text = value
  }

  /** The text's own size, whatever that of the node. */
  get textWidth(): number {
    return this.lettering.textWidth
  }

  get textHeight(): number {
    return this.lettering.textHeight
  }

  get borderColor(): string {
    return this._lineColor
  }

  set borderColor(value: string) {
    this._lineColor = value
    if (!this._border) {
      this._border = new Border()
      this.lay(this._border, 'drawing')
    }
    // An empty colour hides the border but keeps it for later; it is no valid tint, so the old one
    // stays.
    this._border.renderable = value !== ''
    if (value !== '') this._border.tint = value
    this._border.fit(this.width, this.height)
  }

  override contentBounds(): Rect | undefined {
    return super.contentBounds() ?? this.lettering.area
  }

  protected override ownWidth(): number {
    return this.texture?.width ?? this.lettering.naturalWidth
  }

  protected override ownHeight(): number {
    // Depends on the node's width, since wrapping adds lines.
    return this.texture?.height ?? this.lettering.naturalHeight
  }

  protected override zeroIsUnset(): boolean {
    return true
  }

  protected override sizeChanged(): void {
    super.sizeChanged()
    // Alignment follows the node's size; this call also tells the lettering that a change of text
    // needs no second redraw.
    this.lettering.redraw()
    this._border?.fit(this.width, this.height)
  }
}

export const StyledText = styled(Lettered, {
  font: 'font',
  fontSize: 'fontSize',
  color: 'color',
  bold: 'bold',
  italic: 'italic',
  underline: 'underline',
  align: 'align',
  valign: 'valign',
  leading: 'leading',
  padding: 'padding',
  wordWrap: 'wordWrap',
  overflow: 'overflow',
  stroke: 'stroke',
  strokeColor: 'strokeColor',
})

export class Text extends StyledText {}

/** With a background colour and no text it's a plain bar. */
export class Label extends StyledText {}
