/*
 * Turns text into SVG path data. A font is read and parsed at its first use and then kept in a map
 * for the life of the module. The text is laid out at the origin, measured, and shifted while its
 * commands are written out.
 */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import opentype from 'opentype.js'
import { type Attributes, path } from './svg.ts'

const files = {
  /** Round and fat: digits and Latin letters. */
  round: '@fontsource/fredoka/files/fredoka-latin-700-normal.woff',
  /** Brush pen: digits and signs. */
  brush: '@fontsource/kalam/files/kalam-latin-700-normal.woff',
  /** Playful Chinese letters. */
  chinese: '@fontsource/zcool-kuaile/files/zcool-kuaile-chinese-simplified-400-normal.woff',
}

type Lettering = keyof typeof files

const open = new Map<Lettering, opentype.Font>()

export function font(name: Lettering): opentype.Font {
  let found = open.get(name)
  if (!found) {
    // A Node buffer can be a view into a larger block of memory, so only its own bytes are cut out
    // for the parser.
    const { buffer, byteOffset, length } = readFileSync(createRequire(import.meta.url).resolve(files[name]))
    found = opentype.parse(buffer.slice(byteOffset, byteOffset + length))
    open.set(name, found)
  }
  return found
}

/** Letters as outlines, centred on a point, so that no machine needs the font. */
export function letters(
  text: string,
  centerX: number,
  centerY: number,
  size: number,
  fill: string,
  { lettering = 'round' as Lettering, ...more }: Attributes & { lettering?: Lettering } = {},
): string {
  const shape = font(lettering).getPath(text, 0, 0, size)
  const box = shape.getBoundingBox()
  // A box from 2 to 42 with a centre of 100 gives a shift of 78, so the outline runs from 80 to
  // 120.
  const left = centerX - (box.x1 + box.x2) / 2
  const top = centerY - (box.y1 + box.y2) / 2
  // The caller's attributes come last and can replace these two. A stroke is painted first, so it
  // does not eat into the letters.
  return path(outline(shape.commands, left, top), fill, {
    'stroke-linejoin': 'round',
    'paint-order': 'stroke',
    ...more,
  })
}

function outline(commands: opentype.PathCommand[], left: number, top: number): string {
  const point = (x: number, y: number): string => `${(x + left).toFixed(1)} ${(y + top).toFixed(1)}`
  return commands
    .map(c => {
      if (c.type === 'Z') return 'Z'
      if (c.type === 'Q') return `Q${point(c.x1, c.y1)} ${point(c.x, c.y)}`
      if (c.type === 'C') return `C${point(c.x1, c.y1)} ${point(c.x2, c.y2)} ${point(c.x, c.y)}`
      // Only M and L are left here, and both carry a single point.
      return c.type + point(c.x, c.y)
    })
    .join('')
}
