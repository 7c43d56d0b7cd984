import { wordsOf } from '#shared/text/textTools'
import type { Sprite } from '#stage'
import { fontSizeChangeByBitAuto } from '../Util/fontSize.ts'
import { isTextNode, originOf } from './translation.ts'

/** Makes a text, or every text under a node, fit its width. */
export function qucikAdapterFontSize(node: Sprite): void {
  if (!isTextNode(node)) {
    node.children.forEach(qucikAdapterFontSize)
    return
  }
  const { originFontSize } = originOf(node)
  const text = wordsOf(node)
  if (text)
    fontSizeChangeByBitAuto(node, text, originFontSize, { max_width: 0.95 * node.width, isAcceptCN: true })
}
