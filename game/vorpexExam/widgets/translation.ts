import type { FitOptions } from '#shared/text/textFit'
import { Button, Label, type Sprite, Text, TextInput } from '#stage'
import { FONT_TYPE, getLang } from '../lang.ts'
import { fontSizeChangeByBitAuto } from '../Util/fontSize.ts'

type TextNode = Button | Label | Text | TextInput

export const isTextNode = (node: Sprite): node is TextNode =>
  [Button, Label, Text, TextInput].some(kind => node instanceof kind)

/** Cyrillic letters run wider than the fitting reckons. */
const isRussian = FONT_TYPE === 'RUS'
const spare = isRussian ? 0.1 : 0

/** Text and font size of a node as they were first met. Every fitting and translation starts from them. */
interface Origin {
  originText?: string
  originLabel?: string
  originFontSize?: number
}

export function originOf(node: TextNode & Origin): { originText: string; originFontSize: number } {
  if (node instanceof Button) {
    node.originLabel ??= node.label
    node.originFontSize ??= node.labelSize
    return { originText: node.originLabel, originFontSize: node.originFontSize }
  }
  node.originText ??= node.text
  node.originFontSize ??= node.fontSize
  return { originText: node.originText, originFontSize: node.originFontSize }
}

/** Lets a text shrink until it fits its node, or grow back. Chinese texts take part only if `isAcceptCN` is set. */
export function quicklyAdaptfontSize(node: TextNode, options: FitOptions = {}): void {
  const { originFontSize } = originOf(node)
  const isButton = node instanceof Button
  const text = isButton ? node.label : node.text
  useFont(node)
  if (!text) return
  fontSizeChangeByBitAuto(node, text, originFontSize, {
    autoWarp: true,
    originFontSize,
    max_width: node.width * (0.95 - spare),
    ...(isButton && { max_size_when_wrap: node.height / 2 }),
    ...options,
  })
}

/** Shows a wrapped text in the page's language, at the given size or as much smaller as its label needs. */
export function showParagraph(label: Label, source: string, fontSize: number): void {
  label.set({ text: getLang(source), fontSize })
  while (label.textHeight > label.height && label.fontSize > 12) label.fontSize--
}

/** Puts every text under a node into the page's language. */
export function replaceTextAll(node: Sprite): void {
  for (const child of node.children) {
    if (isTextNode(child)) translate(child)
    else replaceTextAll(child)
  }
}

function translate(node: TextNode): void {
  const { originText, originFontSize } = originOf(node)
  const isKey = node instanceof Button && node.skin.includes('img/keyboard')
  // On a keypad the word for "confirm" is that of an enter key.
  const text = isKey && originText === '确定' ? getLang(originText, { TEP: 2 }) : getLang(originText)
  useFont(node)
  if (node instanceof Button) node.label = text
  else node.text = text
  // A node without a width of its own has room for any text.
  if (!text || (!(node instanceof Button) && node.width === node.textWidth)) return
  const max_width = node.width * (0.95 - spare - (isKey ? 0.2 : 0))
  fontSizeChangeByBitAuto(node, text, originFontSize, { autoWarp: true, originFontSize, max_width })
}

function useFont(node: TextNode): void {
  if (!isRussian) return
  if (node instanceof Button) node.labelFont = 'Arial'
  else node.font = 'Arial'
}
