import { type Sprite, stage } from '#stage'

let zOrder = 1000

/** Puts a node on the stage, above everything that was put there before. */
export function showOnTop<Node extends Sprite>(node: Node): Node {
  node.zOrder = ++zOrder
  return stage.addChild(node)
}
