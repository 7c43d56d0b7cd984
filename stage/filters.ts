import { ColorMatrixFilter, type Container } from 'pixi.js'
import { keepPicture } from './node/bitmap.ts'

/** Changes colours by a matrix of 4 rows (red, green, blue, alpha) × 5: shares of each and an offset up to 255. */
export class ColorFilter {
  /** Set when the filter only weakens the colours, which needs no further pass over the picture. */
  readonly tint: number | undefined
  private pass: ColorMatrixFilter | undefined

  constructor(readonly matrix: readonly number[]) {
    const strengths = [matrix[0], matrix[6], matrix[12]]
    const rest = matrix.filter((_, i) => i !== 0 && i !== 6 && i !== 12 && i !== 18)
    const weakens = strengths.every(share => share >= 0 && share <= 1) && matrix[18] === 1
    if (weakens && rest.every(value => value === 0)) {
      this.tint = strengths.reduce((color, share) => color * 256 + Math.round(share * 255), 0)
    }
  }

  made(): ColorMatrixFilter {
    this.pass ??= new ColorMatrixFilter()
    const [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t] = this.matrix
    // The renderer counts offsets from 0 to 1.
    this.pass.matrix = [a, b, c, d, e / 255, f, g, h, i, j / 255, k, l, m, n, o / 255, p, q, r, s, t / 255]
    return this.pass
  }
}

/** Works the filters on a node's display, one after the other. */
export function applyFilters(display: Container, filters: readonly ColorFilter[]): void {
  const tint = filters.length === 1 ? filters[0].tint : undefined
  display.tint = tint ?? 0xffffff
  const passes = tint === undefined ? filters.map(filter => filter.made()) : []
  display.filters = passes
  keepPicture(display, 'filtered', passes.length > 0)
}

const greyRow = [0.3086, 0.6094, 0.082, 0, 0]

export const grey = new ColorFilter([...greyRow, ...greyRow, ...greyRow, 0, 0, 0, 1, 0])
