import { nearEdge } from './geometry.ts'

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

/** The place of a tied node along one axis of its parent, measured to the drawn edges. */
export function tiedPlace(ties: Ties, room: number, length: number, scale: number, pivot: number): number {
  const { start, end = 0, centre } = ties
  const free = room - length * Math.abs(scale)
  const edge = centre === undefined ? (start ?? free - end) : free / 2 + centre
  return edge - nearEdge(scale, length, pivot)
}
