import { AlphaMask, Container, type Effect, StencilMask, ViewContainer } from 'pixi.js'

/** Lets a node's display show only under the opaque pixels of another one. */
export class Mask {
  /** To be laid into the masked node, for its place. A holder, since a picture's own parts would be left out. */
  readonly holder = new Container()
  private readonly effect: Effect

  constructor(
    private readonly display: Container,
    private readonly cut: Container,
  ) {
    this.holder.addChild(cut)
    this.effect = isDrawn(cut) ? new StencilMask({ mask: this.holder }) : new AlphaMask({ mask: this.holder })
    display.setMask({ channel: 'alpha' })
    display.addEffect(this.effect)
  }

  remove(): void {
    this.display.removeEffect(this.effect)
    this.effect.destroy()
    this.holder.removeChild(this.cut)
    this.holder.destroy()
  }
}

/** A drawn shape is opaque or nothing, which the renderer cuts out without further pictures. */
function isDrawn(cut: Container): boolean {
  return !(cut instanceof ViewContainer) && cut.children.every(child => 'context' in child)
}
