import type { Rect } from '#stage'

export interface Header {
  /** The stage's. */
  width: number
  title: Rect
  /** Where they would stand if they were alone. */
  hearts: Rect | undefined
  /** What keeps its place: the clock, and the view's gears and keys. */
  fixed: readonly Rect[]
  /** Whether the view leaves room for a second row under the title. */
  hasSecondRow: boolean
}

/** Kept free between two things, and at the screen's edges. */
const gap = 20
const margin = 50
const rowPitch = 50
/** So far pictures may reach into each other's rows; their edges are empty. */
const slack = 8

/** The title shrinks before what stands in its way. The hearts take the free place that is nearest to theirs. */
export function fitHeader(header: Header): { titleScale: number; hearts?: Rect & { scale: number } } {
  const { width, title, hearts, fixed, hasSecondRow } = header
  const room = endOfRow(title, header) - title.x
  const titleScale = Math.min(1, room / title.width)
  if (!hearts) return { titleScale }

  const taken = [...fixed, { ...title, width: title.width * titleScale }]
  const inRow = nearestFree(hearts, taken, width)
  if (inRow !== undefined) return { titleScale, hearts: { ...hearts, x: inRow, scale: 1 } }
  const below = { ...hearts, x: margin, y: title.y + title.height + rowPitch }
  const inSecond = hasSecondRow ? nearestFree(below, taken, width) : undefined
  if (inSecond !== undefined) return { titleScale, hearts: { ...below, x: inSecond, scale: 1 } }

  // Both shrink alike, side by side.
  const share = (endOfRow({ ...hearts, x: title.x }, header) - title.x) / (title.width + gap + hearts.width)
  const scale = Math.min(1, share)
  return {
    titleScale: Math.min(titleScale, scale),
    hearts: { ...hearts, x: title.x + (title.width + gap) * scale, scale },
  }
}

const isBeside = (a: Rect, b: Rect): boolean => a.y + slack < b.y + b.height && b.y + slack < a.y + a.height

/** How far a row that begins at `from` may reach. */
function endOfRow(from: Rect, { fixed, width }: Header): number {
  const ahead = fixed.filter(each => isBeside(each, from) && each.x + each.width > from.x)
  return Math.min(width - margin, ...ahead.map(({ x }) => x - gap))
}

/** The place in its row that is nearest to the wanted one. */
function nearestFree(wanted: Rect, taken: readonly Rect[], width: number): number | undefined {
  const inRow = taken.filter(each => isBeside(each, wanted)).sort((a, b) => a.x - b.x)
  const places: number[] = []
  let start = margin
  for (const { x, width: length } of [...inRow, { x: width - margin + gap, width: 0 }]) {
    const last = x - gap - wanted.width
    if (last >= start) places.push(Math.min(Math.max(wanted.x, start), last))
    start = Math.max(start, x + length + gap)
  }
  return places.sort((a, b) => Math.abs(a - wanted.x) - Math.abs(b - wanted.x))[0]
}
