import { type Sprite, stage } from '#stage'

const lowest = 1000
let overlays: Sprite[] = []

function openOverlays(): Sprite[] {
  overlays = overlays.filter(({ destroyed }) => !destroyed)
  return overlays
}

/** Rises with each overlay that opens, and falls with each that closes. */
export const overlayOrder = (): number => lowest + openOverlays().length

/** Something lies over the screen: what the shell draws above this page would hide it. */
export const isCovered = (): boolean => openOverlays().length > 0

/** Puts a node on the stage, above every overlay that was put there before. */
export function showOnTop<Node extends Sprite>(node: Node): Node {
  // When early ones have closed, the count alone would put it below a later one.
  node.zOrder = Math.max(overlayOrder() + 1, ...overlays.map(({ zOrder }) => zOrder))
  overlays.push(node)
  return stage.addChild(node)
}
