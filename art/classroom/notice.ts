/*
 * Draws one 160 by 160 picture for each entry of a table of signs, and packs them together under
 * 'img'.
 */
import { emoji } from '../draw/emoji.ts'
import { circle } from '../draw/svg.ts'
import { packed, picture } from '../picture.ts'

const side = 160

/** What a kind of question asks for, each on a light disc. */
const signs = {
  eyes: 'eyes',
  ear: 'ear-light',
  flash: 'high-voltage',
  head: 'brain',
  abacus: 'abacus',
  digits: 'input-numbers',
  pencil: 'pencil',
  finger: 'index-pointing-up-light',
  times: 'multiply',
  plus: 'plus',
  friends: 'handshake',
}

/**
 * The tan circle ends at y 160 and the white one, with its stroke, at 152.5, so a tan rim shows
 * below.
 */
const disc = (name: string): string =>
  [
    circle(side / 2, side / 2 + 4, side / 2 - 4, '#d9b36c'),
    circle(side / 2, side / 2 - 3, side / 2 - 7, '#ffffff', { stroke: '#f2cf8d', 'stroke-width': 5 }),
    emoji(name, side * 0.17, side * 0.15, side * 0.66, { '#212121': '#e2504d' }),
  ].join('')

export const noticePictures = packed(
  'img',
  ...Object.entries(signs).map(([sign, name]) => picture(`img/notice/${sign}.png`, side, side, disc(name))),
)
