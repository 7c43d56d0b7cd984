interface Size {
  width: number
  height: number
}

/** How the cards of a room without teams stand. */
export interface Grid extends Size {
  columns: number
  /** Not all rows are seen at once. */
  scrolls: boolean
}

export const cardSize = { width: 223, height: 207 }
export const gap = { x: 15, y: 30 }
const scrollBarWidth = 65
const mostRows = 4
const largestScale = 2

function columnsFor(count: number): number {
  if (count <= 4) return count
  return count <= 10 ? Math.ceil(count / 2) : 5
}

export function gridFor(count: number): Grid {
  if (count === 0) return { columns: 0, scrolls: false, width: 0, height: 0 }
  const columns = columnsFor(count)
  const rows = Math.ceil(count / columns)
  const scrolls = rows > mostRows
  const shown = Math.min(rows, mostRows)
  return {
    columns,
    scrolls,
    width: cardSize.width * columns + gap.x * (columns - 1) + (scrolls ? scrollBarWidth : 0),
    height: cardSize.height * shown + gap.y * (shown - 1),
  }
}

/** Place and scale of the grid in the room: below the title plate, and clear of the ready button on both sides. */
export function placeGrid(
  { width, height }: Size,
  room: Size,
  { header, button }: { header: number; button: number },
): { scale: number; x: number; y: number } {
  const scale = Math.min(
    (room.width - 2 * button) / width,
    (0.95 * room.height - header) / height,
    largestScale,
  )
  return {
    scale,
    x: (room.width - width * scale) / 2,
    y: (room.height + header - height * scale) / 2,
  }
}
