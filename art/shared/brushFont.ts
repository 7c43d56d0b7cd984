import opentype from 'opentype.js'
import { font } from '../draw/letters.ts'
import type { Recipe } from '../recipe.ts'

const digits = '0123456789'
const signs = ' ,.+-−×÷=()%:/?abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ'

/** The font "tvhand": brush-pen digits that are all equally wide, so that numbers don't jump when they change. */
export function brushFont(): opentype.Font {
  const source = font('brush')
  const digitWidth = 0.94 * Math.max(...[...digits].map(digit => source.charToGlyph(digit).advanceWidth ?? 0))
  const glyph = (letter: string): opentype.Glyph => {
    const { name, advanceWidth = 0 } = source.charToGlyph(letter)
    const width = digits.includes(letter) ? digitWidth : advanceWidth
    const shape = source.charToGlyph(letter).getPath((width - advanceWidth) / 2, 0, source.unitsPerEm)
    return new opentype.Glyph({
      name: name ?? letter,
      unicode: letter.codePointAt(0),
      advanceWidth: width,
      path: upright(shape),
    })
  }
  const missing = new opentype.Glyph({
    name: '.notdef',
    unicode: 0,
    advanceWidth: digitWidth,
    path: new opentype.Path(),
  })
  return new opentype.Font({
    familyName: 'tvhand',
    styleName: 'Regular',
    unitsPerEm: source.unitsPerEm,
    copyright: 'Made from Kalam, (c) 2014 Indian Type Foundry',
    license: 'SIL Open Font License 1.1',
    // Above and below the digits there is equal room, so that they stand in the middle of their line.
    ascender: 0.96 * source.unitsPerEm,
    descender: -0.24 * source.unitsPerEm,
    glyphs: [missing, ...[...digits, ...signs].map(glyph)],
  })
}

/** Drawn paths grow downwards, a font's upwards. */
function upright(path: opentype.Path): opentype.Path {
  for (const command of path.commands) {
    if ('y' in command) command.y *= -1
    if ('y1' in command) command.y1 *= -1
    if ('y2' in command) command.y2 *= -1
  }
  return path
}

export const fontFile: Recipe = {
  path: 'ttf/tvhand.ttf',
  make: async () => new Uint8Array(brushFont().toArrayBuffer()),
}
