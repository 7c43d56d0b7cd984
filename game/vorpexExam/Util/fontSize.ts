import { type FitOptions, fitText } from '#shared/text/textFit'
import { Button, type Label, type Text } from '#stage'
import { FONT_TYPE } from '../lang.ts'

/** Makes a text, given itself or by its width, fit the node that shows it. Gives the font size. */
export function fontSizeChangeByBitAuto(
  node: Button | Label | Text,
  text: string | number,
  size: number,
  options: FitOptions = {},
): number {
  const isButton = node instanceof Button
  if (FONT_TYPE === 'CN' && !options.isAcceptCN) return isButton ? node.labelSize : node.fontSize
  const width = options.max_width ?? node.width
  const fit = fitText(text, size, width, options)
  const shown = isButton ? node.label : node.text
  const next = fit.lines && !shown.includes('\n') ? fit.lines.join('\n') : shown
  if (isButton) {
    node.set({ label: next, labelSize: fit.size })
    return fit.size
  }
  node.set({ text: next, fontSize: fit.size })
  // Bold and Cyrillic letters are wider than the count of letters tells.
  const share = typeof text === 'string' ? width / node.textWidth : 1
  if (share < 1) node.fontSize = Math.max(Math.floor(fit.size * share), options.min_size ?? 0)
  return node.fontSize
}
