import { Button, Label, type Sprite, Text } from '#stage'
import { fontSizeChangeByBitAuto } from '../Util/fontSize.ts'

/** Each text's size before it was fitted for the first time. */
const designSizes = new WeakMap<Sprite, number>()

/** Makes a text, or every text under a node, fit its width. */
export function qucikAdapterFontSize(node: Sprite): void {
  if (!(node instanceof Button || node instanceof Label || node instanceof Text)) {
    node.children.forEach(qucikAdapterFontSize)
    return
  }
  const isButton = node instanceof Button
  const size = designSizes.get(node) ?? (isButton ? node.labelSize : node.fontSize)
  designSizes.set(node, size)
  const text = isButton ? node.label : node.text
  if (text) fontSizeChangeByBitAuto(node, text, size, { max_width: 0.95 * node.width, isAcceptCN: true })
}
