import { SeededRandom } from '../../Util/SeededRandom.ts'

export const columns = 10
/** The height of the strip above the board. */
export const stripHeight = 125

export type Geometry = ReturnType<typeof geometryOf>

/** The board's measures on a stage of this size. */
export function geometryOf(width: number, height: number) {
  const gap = Math.floor(Math.floor(width / columns) / (columns + 1))
  const pitch = Math.floor((width - gap) / columns)
  const side = pitch - gap
  return {
    pitch,
    side,
    labelSize: side > 60 ? Math.round(side / 2) : 30,
    burstScale: Math.floor((pitch / 150) * 100) / 100,
    columnX: (column: number): number => pitch * column + (gap + width - columns * pitch) / 2,
    /** On the board; slot 0 is the lowest. */
    slotY: (slot: number): number => height - pitch * (slot + 1) - stripHeight,
  }
}

export const makes24 = (hi: number, lo: number): boolean => [hi + lo, hi - lo, hi * lo, hi / lo].includes(24)

/**
 * The same order for the same numbers, on every device: a merge sort whose comparisons are seeded draws.
 * It must never change, since stored progress names the tiles by their places in it.
 */
export function shuffled(numbers: readonly number[]): number[] {
  const random = new SeededRandom(12345678)
  const sorted = (list: number[]): number[] => {
    if (list.length < 2) return list
    const half = Math.floor(list.length / 2)
    const [first, second] = [sorted(list.slice(0, half)), sorted(list.slice(half))]
    const merged: number[] = []
    while (first.length > 0 && second.length > 0)
      merged.push(...(random.next() - 0.5 < 0 ? first : second).splice(0, 1))
    return [...merged, ...first, ...second]
  }
  return sorted([...numbers])
}

/** An open item is written as its two numbers, "-" and its index in the exam: 195-36. */
export const openItem = (fields: readonly string[], idx: number): string => `${fields.join('')}-${idx}`

/** The first open item that is made of these numbers. */
export function itemOf(
  open: readonly string[],
  hi: number,
  lo: number,
): { at: number; idx: number } | undefined {
  for (const [at, entry] of open.entries()) {
    const dash = entry.lastIndexOf('-')
    if ([`${hi}${lo}`, `${lo}${hi}`].includes(entry.slice(0, dash)))
      return { at, idx: Number(entry.slice(dash + 1)) }
  }
  return undefined
}

/** Moves each tile towards the lowest free slot of its column; never up. */
export function fall(
  tiles: readonly { readonly x: number; y: number }[],
  speed: number,
  { slotY }: Geometry,
): void {
  const heights = new Map<number, number>()
  for (const tile of tiles.toSorted((one, other) => other.y - one.y)) {
    const slot = heights.get(tile.x) ?? 0
    heights.set(tile.x, slot + 1)
    if (tile.y < slotY(slot)) tile.y = Math.min(slotY(slot), tile.y + speed)
  }
}

/** Counts the frames between two tiles. */
export interface Pacing {
  /** Frames since the last turn. */
  createFrame: number
  /** How far the last tile of each column has come. */
  btnFrames: number[]
  /** The columns whose turn is to come. */
  createIndexs: number[]
  /** Turns taken in this block. */
  boxIndex: number
}

export const newCounters = (): number[] => Array.from({ length: columns }, () => 0)

interface Board {
  speed: number
  pitch: number
  isWaiting: boolean
  isGone(index: number): boolean
}

const framesBetween = 17
/** Makes a column ready at once. */
const headStart = 220

/** One frame: the column that the next tile enters now, if any. A tile that is gone keeps its turn empty. */
export function enteringColumn(
  pacing: Pacing,
  { speed, pitch, isWaiting, isGone }: Board,
): number | undefined {
  const { btnFrames, createIndexs } = pacing
  if (++pacing.createFrame < framesBetween) return undefined
  for (const column of btnFrames.keys()) btnFrames[column] += speed
  if (btnFrames.every(counter => counter < pitch)) return undefined
  pacing.createFrame = 0
  if (!isWaiting) return undefined
  if (createIndexs.length === 0)
    createIndexs.push(...Array.from({ length: 3 * columns }, (_, i) => i % columns))
  const turn = createIndexs.findIndex(column => btnFrames[column] >= pitch)
  if (turn < 0) return undefined
  const [column] = createIndexs.splice(turn, 1)
  btnFrames[column] = 0
  if (!isGone(++pacing.boxIndex)) return column
  if (column < columns - 1) btnFrames[column + 1] = headStart
  return undefined
}
