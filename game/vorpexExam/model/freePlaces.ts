import type { Point, Rect, Sprite } from '#stage'

/** Whoever gives way keeps this distance. */
const gap = 5

/** What a node without an anchor covers in its parent. */
export const boxOf = ({ x, y, displayWidth: width, displayHeight: height }: Sprite): Rect => ({
  x,
  y,
  width,
  height,
})

export const meet = (a: Rect, b: Rect): boolean =>
  a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height

/** The place nearest to the wished one where a box covers nothing of what is `taken`, on a screen of this size. */
export function freePlace(
  wish: Rect,
  taken: readonly Rect[],
  screen: { width: number; height: number },
): Point {
  const { x, y, width, height } = wish
  const xs = [x, ...taken.flatMap(other => [other.x - width - gap, other.x + other.width + gap])]
  const ys = [y, ...taken.flatMap(other => [other.y - height - gap, other.y + other.height + gap])]
  const isFree = (at: Point) =>
    at.x >= 0 &&
    at.y >= 0 &&
    at.x + width <= screen.width &&
    at.y + height <= screen.height &&
    !taken.some(other => meet({ ...at, width, height }, other))
  const way = (to: Point) => Math.hypot(to.x - x, to.y - y)
  const free = xs.flatMap(x => ys.map(y => ({ x, y }))).filter(isFree)
  return (
    free.reduce<Point | undefined>((best, at) => (best && way(best) <= way(at) ? best : at), undefined) ?? {
      x,
      y,
    }
  )
}

/** Where the stage's lower half begins; it is always as high. Whatever begins below stands at the bottom. */
const middle = 540

/** Where the room begins that nothing at the top reaches into, between two edges. */
export function freeTop(taken: readonly Rect[], left: number, right: number): number {
  const above = taken.filter(({ x, y, width }) => y < middle && x < right && left < x + width)
  return Math.max(0, ...above.map(({ y, height }) => y + height + gap))
}

/** Where it ends because of something at the bottom; infinity if nothing stands there. */
export function freeBottom(taken: readonly Rect[], left: number, right: number): number {
  const below = taken.filter(({ x, y, width }) => y >= middle && x < right && left < x + width)
  return Math.min(Number.POSITIVE_INFINITY, ...below.map(({ y }) => y - gap))
}

/** How far a line can go to the right before it meets something, or the screen's edge at `end`. */
export function freeUntil(
  taken: readonly Rect[],
  { x, y, height }: Omit<Rect, 'width'>,
  end: number,
): number {
  const inWay = taken.filter(other => other.x >= x && other.y < y + height && y < other.y + other.height)
  return Math.min(end, ...inWay.map(other => other.x))
}

/** Of a keypad, in its own units: where its reply field begins, and where its last keys end. */
const field = 180
const end = 1050
/** Keys may come so near to the lower edge of the screen. */
const lowest = 1070

/**
 * Moves a keypad down to leave free what is above `top`, smaller if need be, or if it would reach below `bottom`;
 * `head` is what it shows above its field.
 */
export function lowerKeypad(
  { y, scale }: { y: number; scale: number },
  top: number,
  head = 0,
  bottom = Number.POSITIVE_INFINITY,
): { y: number; scale: number } {
  const begin = field - head
  if (y + begin * scale >= top && y + end * scale <= bottom) return { y, scale }
  const start = Math.max(top, y + begin * scale)
  const fitted = Math.min(scale, (Math.min(lowest, bottom) - start) / (end - begin))
  return { y: start - begin * fitted, scale: fitted }
}
