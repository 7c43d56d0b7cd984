import { clear, darker, lighter } from '../../draw/colour.ts'
import { down, rect } from '../../draw/svg.ts'

/** A dark plate in a rim, for a white question. */
export const strip = (width: number, height: number, colour: string, rim: string): string =>
  rect(0, 4, width, height - 4, 44, darker(rim, 0.35)) +
  rect(0, 0, width, height - 6, 44, down(lighter(rim, 0.3), rim)) +
  rect(9, 9, width - 18, height - 24, 36, down(darker(colour, 0.25), colour)) +
  rect(30, 15, width - 60, 5, 2.5, clear('#ffffff', 0.16))
