import { Button, type Image, type Label, type Text } from '#stage'
import { widthIn } from './measure.ts'
import { breakLine, countStrToBit, type FitOptions, fitText, sizeByThresholds } from './textFit.ts'

export type TextNode = Button | Label | Text

export const wordsOf = (node: TextNode): string => (node instanceof Button ? node.label : node.text)
export const sizeOf = (node: TextNode): number => (node instanceof Button ? node.labelSize : node.fontSize)

function drawnWidth(node: TextNode): number {
  if (!(node instanceof Button)) return node.textWidth
  const style = { font: node.labelFont, fontSize: node.labelSize, bold: node.labelBold }
  return Math.max(...node.label.split('\n').map(line => widthIn(style, line)))
}

function show(node: TextNode, text: string, size = sizeOf(node)): void {
  if (node instanceof Button) node.set({ label: text, labelSize: size })
  else node.set({ text, fontSize: size })
}

interface PageWays {
  /** How wide a text counts. */
  unitsOf?(text: string): number
  /** `wordWrap` takes a new `x` also without a new alignment. */
  movesUnaligned?: boolean
}

/** What a page does to its texts in other languages than Chinese, for which the layouts were made. */
export function textTools(language: () => string, { unitsOf = countStrToBit, movesUnaligned }: PageWays) {
  const isIdle = ({ isAcceptCN }: FitOptions = {}) => language() === 'CN' && !isAcceptCN
  return {
    /** Makes a text, given itself or by its width, fit the node that shows it. Gives the font size that it has set. */
    fontSizeChangeByBitAuto(
      node: TextNode,
      text: string | number,
      size: number,
      options: FitOptions = {},
    ): number | undefined {
      if (isIdle(options)) return undefined
      const width = options.max_width ?? node.width
      const fit = fitText(text, size, width, options, unitsOf)
      const shown = wordsOf(node)
      show(node, fit.lines && !shown.includes('\n') ? fit.lines.join('\n') : shown, fit.size)
      // Bold and Cyrillic letters are wider than the count of letters tells.
      const share = typeof text === 'string' ? width / drawnWidth(node) : 1
      if (share < 1) show(node, wordsOf(node), Math.max(Math.floor(fit.size * share), options.min_size ?? 0))
      return sizeOf(node)
    },

    /** The same by a table: each threshold that the text's width reaches has its size. */
    fontSizeChangeByBit(
      node: TextNode,
      text: string,
      size: number,
      thresholds: readonly number[],
      sizes: readonly number[],
      options: { isAcceptCN?: boolean; type?: 'reverse' } = {},
    ): void {
      if (isIdle(options) || thresholds.length !== sizes.length) return
      const found = sizeByThresholds(unitsOf(text), thresholds, sizes, options.type === 'reverse')
      show(node, wordsOf(node), found ?? size)
    },

    /** Breaks a node's text at a space, counted from 1, or behind some words. */
    wordWrap(
      node: TextNode,
      which: number | string,
      size?: number,
      { align, x }: { align?: Label['align']; x?: number } = {},
    ): void {
      const text = wordsOf(node)
      if (isIdle() || (typeof which === 'number' && text.split(' ').length <= which)) return
      if (align && node instanceof Button) node.labelAlign = align
      else if (align && !(node instanceof Button)) node.align = align
      if ((align || movesUnaligned) && x !== undefined) node.x = x
      show(node, breakLine(text, which), size)
    },

    wordWrap2: (text: string, which: number | string): string | undefined =>
      isIdle() ? undefined : breakLine(text, which),

    fontChange(node: TextNode, text: string, size?: number): void {
      if (!isIdle()) show(node, text, size)
    },

    /** Shows each picture's variant in the page's language: "title.png" becomes "title_EN.png". */
    imageLoadingChangeAll(images: readonly Image[]): void {
      const ending = `_${language()}.`
      for (const image of isIdle() ? [] : images) {
        if (!image.skin.includes(ending)) image.skin = image.skin.replace('.', ending)
      }
    },
  }
}
