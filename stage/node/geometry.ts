export interface Point {
  x: number
  y: number
}

export interface Rect extends Point {
  width: number
  height: number
}

/** The smallest rectangle around both; one without any size adds nothing. */
export function around(a: Rect | undefined, b: Rect | undefined): Rect | undefined {
  if (a === undefined || b === undefined) return a ?? b
  const x = Math.min(a.x, b.x)
  const y = Math.min(a.y, b.y)
  const width = Math.max(a.x + a.width, b.x + b.width) - x
  const height = Math.max(a.y + a.height, b.y + b.height) - y
  return { x, y, width, height }
}

export function contains(rect: Rect, { x, y }: Point): boolean {
  return x >= rect.x && y >= rect.y && x < rect.x + rect.width && y < rect.y + rect.height
}

/** From the place of a node to its drawn left or top edge; a mirrored node reaches the other way. */
export function nearEdge(scale: number, length: number, pivot: number): number {
  return scale < 0 ? (length - pivot) * scale : -pivot * scale
}

/** The same to its right or bottom edge. */
export function farEdge(scale: number, length: number, pivot: number): number {
  return scale < 0 ? -pivot * scale : (length - pivot) * scale
}
