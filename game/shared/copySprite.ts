/*
 * Copies a tree of stage nodes: `sameKind` makes a node of the matching class with the values of
 * that class, then `copySprite` adds the general ones, filters and drawing, and calls itself for
 * the children. A property that isn't in a list or copied by hand keeps the new node's default.
 */
import { Box, Image, Label, Panel, Sprite, Text } from '#stage'

const lettering = [
  ...(['fontSize', 'font', 'text', 'color', 'align', 'valign', 'leading', 'wordWrap'] as const),
  ...(['overflow', 'bold', 'italic', 'underline', 'stroke', 'strokeColor'] as const),
]
const general = [
  ...(['x', 'y', 'scaleX', 'scaleY', 'alpha', 'zOrder', 'rotation', 'skewX', 'skewY'] as const),
  ...(['pivotX', 'pivotY', 'mouseThrough', 'name'] as const),
]

function take<Node>(from: Node, to: Node, names: readonly (keyof Node)[]): Node {
  for (const name of names) to[name] = from[name]
  return to
}

/**
 * A panel is told apart within the box branch; a node of no listed class becomes a plain `Sprite`.
 */
function sameKind(node: Sprite): Sprite {
  if (node instanceof Label) return take(node, new Label(), lettering)
  if (node instanceof Text) return take(node, new Text(), lettering)
  if (node instanceof Image) return take(node, new Image(), ['skin', 'sizeGrid', 'width', 'height'])
  if (node instanceof Box)
    return take(node, node instanceof Panel ? new Panel() : new Box(), ['width', 'height'])
  return new Sprite()
}

/** A new node that looks like this one, with copies of its children. It is visible, whatever the node is. */
export function copySprite(node: Label): Label
export function copySprite(node: Label | Text): Label | Text
export function copySprite(node: Sprite): Sprite
export function copySprite(node: Sprite): Sprite {
  const copy = take(node, sameKind(node), general)
  if (!node.mouseEnabled) copy.mouseEnabled = false
  // A new array, but with the same filter objects in it.
  copy.filters = [...node.filters]
  copy.draw.copy(node.draw)
  for (const child of node.children) copy.addChild(copySprite(child))
  return copy
}
