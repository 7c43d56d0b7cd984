/** Characters as wide as they are high: Chinese, Korean and Japanese ones, and full-width signs. */
const wide =
  /[\u3000-\u303f\u3040-\u30ff\u3400-\u4dbf\u4e00-\u9fff\uac00-\ud7af\uf900-\ufaff\ufe10-\ufe1f\ufe30-\ufe4f\uff00-\uffef]/g

/** The width of a text in halves of its font size, where those characters count twice. */
export const widthInUnits = (text: string, twice: RegExp): number =>
  text.length + (text.match(twice)?.length ?? 0)

export const countStrToBit = (text: string): number => widthInUnits(text, wide)

/** Where the space nearest to a text's middle stands; -1 for a single word. */
function centreOf(text: string): number {
  const middle = Math.floor(text.length / 2)
  const before = text.lastIndexOf(' ', middle)
  const after = text.indexOf(' ', middle)
  const isBefore = after < 0 || (before >= 0 && middle - before <= after - middle)
  return isBefore ? before : after
}

/** The text cut at that space; a single word stays whole. */
function halvesOf(source: string): string[] {
  const text = source.trim()
  const place = centreOf(text)
  return place < 0 ? [text] : [text.slice(0, place).trim(), text.slice(place).trim()]
}

/** Which of a text's spaces lies nearest to its middle, counted from 1, and the words on either side of it. */
export function findCenterSpace(text: string): { index: number; shortStr: string; longStr: string } {
  const [left, right] = halvesOf(text)
  if (right === undefined) return { index: 0, shortStr: left.slice(0, -1), longStr: left }
  const [shortStr, longStr] = right.length < left.length ? [right, left] : [left, right]
  const upToCentre = text.trim().slice(0, centreOf(text.trim()) + 1)
  return { index: upToCentre.split(' ').length - 1, shortStr, longStr }
}

/** With a line feed in place of a space, counted from 1, or behind the first of these words. */
export function breakLine(text: string, which: number | string): string {
  if (typeof which === 'string') return text.replace(which, '$&\n')
  let count = 0
  return text.replace(/ /g, space => (++count === which ? '\n' : space))
}

/** The size of the last threshold in a row that a width reaches; with falling thresholds, that it keeps within. */
export function sizeByThresholds(
  units: number,
  thresholds: readonly number[],
  sizes: readonly number[],
  isFalling = false,
): number | undefined {
  const missed = thresholds.findIndex(threshold => (isFalling ? units > threshold : units < threshold))
  return sizes[(missed < 0 ? sizes.length : missed) - 1]
}

export interface FitOptions {
  /** Chinese texts are fitted too; else they stay as they are. */
  isAcceptCN?: boolean
  /** Instead of the node's own width. */
  max_width?: number
  min_size?: number
  /** Breaks the text in two before it gets smaller than half of `originFontSize`, or than the next option says. */
  autoWarp?: boolean
  originFontSize?: number
  wrapOnFontSizeLessThan?: number
  max_size_when_wrap?: number
}

/** The font size at which a text fits, and the lines it must be broken into for that. Its width will do too. */
export function fitText(
  text: string | number,
  size: number,
  width: number,
  options: FitOptions = {},
  unitsOf = countStrToBit,
): { size: number; lines?: string[] } {
  const { min_size = 0, autoWarp, originFontSize, wrapOnFontSizeLessThan, max_size_when_wrap } = options
  const units = (typeof text === 'string' ? unitsOf(text) : text) || 1
  if (units * size < 2 * width) return { size: Math.max(size, min_size) }
  const within = (largest: number) => Math.max(Math.min(size, largest), min_size)
  const whole = Math.floor((2 * width) / units)
  const isTooSmall =
    wrapOnFontSizeLessThan === undefined ? whole < (originFontSize ?? 0) / 2 : whole <= wrapOnFontSizeLessThan
  if (!autoWarp || !originFontSize || !isTooSmall || typeof text !== 'string') return { size: within(whole) }
  const lines = halvesOf(text)
  const longest = Math.max(...lines.map(unitsOf), 1)
  return { size: within(Math.min(Math.floor((2 * width) / longest), max_size_when_wrap ?? size)), lines }
}
