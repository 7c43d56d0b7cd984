/** Distances along one axis between a node's drawn edges (or centre) and its parent's. */
export interface Ties {
  start?: number
  end?: number
  centre?: number
}

export type TiedSide = keyof Ties

/** A tie set to `undefined` (or NaN) is taken off. The centre and the two edges exclude each other. */
export function tie(ties: Ties | undefined, side: TiedSide, value: number | undefined): Ties | undefined {
  const distance = Number.isNaN(value) ? undefined : value
  if (distance === undefined) {
    if (ties === undefined) return undefined
    ties[side] = undefined
    return ties.start === undefined && ties.end === undefined && ties.centre === undefined ? undefined : ties
  }
  const tied = ties ?? {}
  if (side === 'centre') tied.start = tied.end = undefined
  else tied.centre = undefined
  tied[side] = distance
  return tied
}

/** The drawn length that two tied edges leave for a node, or `undefined` when it keeps its own. */
export function stretched(ties: Ties, room: number): number | undefined {
  if (ties.start === undefined || ties.end === undefined) return undefined
  return Math.max(0, room - ties.start - ties.end)
}

/** Where the drawn near edge of a tied node lies in its parent. */
export function tiedEdge({ start, end, centre }: Ties, room: number, drawn: number): number {
  if (centre !== undefined) return (room - drawn) / 2 + centre
  return start ?? room - drawn - (end ?? 0)
}
