import { plain, shown } from '#shared/keypad/replyText'

/** What has been typed on the game window's keypad. */
export interface Entry {
  /** The number without separators; it decides what stands before a decimal point. */
  val: string
  /** With separators, and with all that was typed after the point. */
  display: string
}

/** The entry after a key; none when the key is ignored. */
export type Edit = (entry: Entry) => Entry | undefined

const longest = 31
/** Longer numbers would lose digits when they are read. */
const longestNormalised = 13

export const emptyEntry: Entry = { val: '0', display: '' }

export const entryOf = (val: string): Entry => ({ val, display: shown(val) })

export const withDigit =
  (digit: number): Edit =>
  ({ val, display }) => {
    const typed = plain(display)
    const point = typed.indexOf('.')
    if (typed.length >= longest) return undefined
    if (point < 0) return entryOf((val === '0' ? typed : val) + digit)
    const whole = val.slice(0, point) || '0'
    const sign = typed.includes('-') && !whole.includes('-') ? '-' : ''
    return entryOf(sign + whole + typed.slice(point) + digit)
  }

export const withPoint: Edit = ({ val, display }) =>
  display.includes('.') ? undefined : { val, display: `${display}.` }

export const withMinus: Edit = ({ val }) => {
  if (val === '0') return { val, display: '-' }
  return entryOf(val.includes('-') ? val.replace('-', '') : `-${val}`)
}

export const withoutLast: Edit = ({ display }) => {
  const rest = plain(display).slice(0, -1)
  if (display === '') return undefined
  return rest === '' || rest === '-' ? emptyEntry : entryOf(rest)
}

/** 05 becomes 5, 12.30 becomes 12.3; never a number with an exponent. */
export function normalised(val: string): string {
  const read = String(Number(val))
  return val.length <= longestNormalised && /^[-\d.]+$/.test(read) ? read : val
}
