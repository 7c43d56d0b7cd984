/** A board's or a picture's width, and how far its beam reaches beyond it. */
interface Beads {
  contentWidth: number
  spaceLeft: number
  spaceRight: number
}

/** Between the beams of two options. */
const apart = 20

/** Options stand at equal gaps; they shrink where their beams would run into each other, or to the `largest` scale. */
export function placeOptions(
  options: readonly Beads[],
  width: number,
  largest = 1,
): { scale: number; xs: number[] } {
  const [{ spaceLeft = 0, spaceRight = 0 } = {}] = options
  const beads = options.reduce((sum, { contentWidth }) => sum + contentWidth, 0)
  const scale = Math.min(largest, width / (beads + (options.length + 1) * (spaceLeft + spaceRight + apart)))
  const gap = (width - beads * scale) / (options.length + 1)
  let x = 0
  const xs = options.map(({ contentWidth }) => {
    const own = x + gap
    x = own + contentWidth * scale
    return own
  })
  return { scale, xs }
}

export const rowScale = 0.8
export const columnGap = 80

/**
 * Where a row of boards stands in a window: `x` at first, and `lowest` when it is scrolled to its end; the same when
 * it all fits. `total` is the boards' width with their beams.
 */
export function placeRow(total: number, count: number, width: number): { x: number; lowest: number } {
  const centered = (width - total) / 2 - 40
  if (width > total) return { x: centered, lowest: centered }
  const drawn = rowScale * (total + columnGap * (count - 1))
  const fitted = (width - drawn) / 2 - rowScale * 2 * columnGap
  if (drawn + 40 <= width) return { x: fitted, lowest: fitted }
  return { x: 0, lowest: width - rowScale * total - columnGap * count - 110 }
}

/** With the beam's ends. */
export const fullWidth = ({ contentWidth, spaceLeft, spaceRight }: Beads): number =>
  spaceLeft + contentWidth + spaceRight
