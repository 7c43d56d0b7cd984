export interface Line {
  text: string
  /** Trailing spaces included. */
  width: number
}

type Measure = (text: string) => number

const ideograph = String.raw`\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}`
const closing = '，。！？、；：）》」』】”’…'
const opening = '（《「『【“‘'
/** Spaces; single ideographs with the marks that belong to them; words and numbers with the signs on them. */
const piece = new RegExp(
  `\\s+|[${opening}]*[${ideograph}][${closing}]*|[^\\s${ideograph}${closing}]+[${closing}]*|[${closing}]+`,
  'gu',
)
/** A piece too long for a line breaks between characters, but never inside a number. */
const crumb = /\d[\d.,]*|./gu
/** Sums of widths and the width they were taken from differ by a hair. */
const tolerance = 0.01

export function splitLines(text: string, measure: Measure): Line[] {
  return text.split('\n').map(line => ({ text: line, width: measure(line) }))
}

/** Breaks lines wider than `room`: at spaces (also those that don't break elsewhere) and between ideographs. */
export function wrapLines(lines: readonly Line[], room: number, measure: Measure): Line[] {
  return lines.flatMap(line => (line.width > room + tolerance ? wrapLine(line.text, room, measure) : line))
}

function wrapLine(text: string, room: number, measure: Measure): Line[] {
  const lines: string[] = []
  let line = ''
  let width = 0
  const add = (part: string, length: number): void => {
    if (line !== '' && width + length > room + tolerance && part.trim() !== '') {
      lines.push(line.trimEnd())
      line = ''
      width = 0
    }
    line += part
    width += length
  }
  for (const part of text.match(piece) ?? []) {
    const length = measure(part)
    const crumbs = length > room + tolerance && part.trim() !== '' ? (part.match(crumb) ?? []) : []
    if (crumbs.length > 1) for (const bit of crumbs) add(bit, measure(bit))
    else add(part, length)
  }
  return [...lines, line].map(wrapped => ({ text: wrapped, width: measure(wrapped) }))
}
