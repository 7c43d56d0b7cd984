export interface Edges {
  top: number
  right: number
  bottom: number
  left: number
}

export const noEdges: Edges = { top: 0, right: 0, bottom: 0, left: 0 }

/** Reads "top,right,bottom,left", as paddings and slice borders are written. */
export function readEdges(text: string): Edges {
  const [top = 0, right = 0, bottom = 0, left = 0] = text.split(',').map(part => Number.parseFloat(part) || 0)
  return { top, right, bottom, left }
}
