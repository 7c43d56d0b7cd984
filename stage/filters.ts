import { ColorMatrixFilter } from 'pixi.js'

/** Changes colours by a matrix of 4 rows (red, green, blue, alpha) × 5: shares of each and an offset up to 255. */
export class ColorFilter {
  readonly made = new ColorMatrixFilter()

  constructor(readonly matrix: readonly number[]) {
    // The renderer counts offsets from 0 to 1.
    this.made.matrix = matrix.map((value, i) =>
      i % 5 === 4 ? value / 255 : value,
    ) as ColorMatrixFilter['matrix']
  }
}

const greyRow = [0.3086, 0.6094, 0.082, 0, 0]

export const grey = new ColorFilter([...greyRow, ...greyRow, ...greyRow, 0, 0, 0, 1, 0])
