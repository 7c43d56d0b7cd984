import { AlphaMask, type Container, type Effect, StencilMask, ViewContainer } from 'pixi.js'

/** Shows only what lies under the opaque pixels of `mask`; the result takes the mask off again. */
export function applyMask(display: Container, mask: Container): () => void {
  display.setMask({ channel: 'alpha' })
  const effect: Effect = isDrawn(mask) ? new StencilMask({ mask }) : pictureMask(mask)
  display.addEffect(effect)
  return () => {
    display.removeEffect(effect)
    effect.destroy()
  }
}

/** Masks with all that the node draws: a stretched picture is more than the renderer's own sprite. */
function pictureMask(mask: Container): AlphaMask {
  const effect = new AlphaMask({ mask })
  effect.renderMaskToTexture = true
  mask.renderable = true
  mask.includeInBuild = false
  return effect
}

/** A drawn shape is opaque or nothing, which the renderer cuts out without further pictures. */
function isDrawn(mask: Container): boolean {
  return !(mask instanceof ViewContainer) && mask.children.every(child => 'context' in child)
}
