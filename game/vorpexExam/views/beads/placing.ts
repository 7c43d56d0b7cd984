/** The boards of a drawing practice, one for each running total. Once a total has decimals, the later boards keep them. */
export function boardShapes(
  firstItem: string,
  totals: readonly string[],
): { rods: number; decimals: number }[] {
  let decimals = 0
  return totals.map(total => {
    const [whole, fraction = ''] = total.split('.')
    decimals = Math.max(decimals, fraction.length)
    const spare = firstItem.includes('.') || decimals > 0 ? 1 : 0
    return { rods: Math.max(whole.length + decimals + spare, 2), decimals }
  })
}

interface Column {
  /** Of the widest abacus with its sign and beam, and of all that stands in the column. */
  width: number
  height: number
  /** The room for it. */
  free: number
  viewHeight: number
  /** The factor of the wanted size. */
  size: number
  isScrolling: boolean
}

/** How large a column of beads and numbers is drawn, and where its right edge lies in the room. */
export function placeColumn({ width, height, free, viewHeight, size, isScrolling }: Column) {
  const across = Math.min(1, free / width)
  const right = width > free ? free : (free + width) / 2
  const down = (viewHeight - (height + 150 < viewHeight ? 300 : 180)) / height
  return { right, scale: isScrolling ? across * size : Math.min(across, down, size) }
}
