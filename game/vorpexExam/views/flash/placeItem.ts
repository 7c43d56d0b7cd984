interface Band {
  width: number
  left: number
  right: number
  /** What a moving item needs besides. */
  spare: number
}

/** An item stands in the middle of the view if that keeps it clear of both margins, and else between them. */
export function placeItem(
  textWidth: number,
  { width, left, right, spare }: Band,
): { x: number; scale: number } {
  const free = width - left - right - spare
  const scale = Math.min(1, free / textWidth)
  const isCentered = scale === 1 && textWidth <= width - 2 * Math.max(left, right)
  return { scale, x: isCentered ? (width - textWidth) / 2 : left + (free + spare - textWidth * scale) / 2 }
}
