/*
 * Draws a keypad as pictures: digit, erase and confirm keys, each at rest and pressed, and the
 * field for the answer. The caller sets only the sizes of the erase key and the plain confirm key;
 * the digit key, the L-shaped key and the field have fixed ones.
 */
import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { plate } from '../draw/plate.ts'
import { down, path, rect } from '../draw/svg.ts'
import { packed, picture, states } from '../picture.ts'

export const key = (width: number, height: number, colour: string): string =>
  plate(width, height, colour, { r: 30, depth: 11 })

/**
 * Radius and depth are those of key, so that both states have the same outline.
 */
const pressedKey = (width: number, height: number, colour: string): string =>
  plate(width, height, darker(colour, 0.12), { r: 30, depth: 11, pressed: true })

/** A keypad's key in both states. */
const keyStates = (width: number, height: number, colour: string): [number, number, string] =>
  states(width, height, key(width, height, colour), pressedKey(width, height, colour))

/** The field that shows the answer so far. */
export function answerField(width: number, height: number, edge: string, ground = '#ffffff'): string {
  // Both inner layers end 5 px above the lower edge, but the last one starts 7 px lower, so a
  // darker strip stays visible along the top like a shadow.
  return [
    rect(0, 0, width, height, 26, edge),
    rect(5, 5, width - 10, height - 10, 22, down(darker(ground, 0.1), ground)),
    rect(5, 12, width - 10, height - 17, 20, down(darker(ground, 0.03), ground)),
  ].join('')
}

const keyColours = { digit: '#7e97b9', erase: '#e0625a', confirm: '#34a853' }

/** The confirm key of the letter keyboard: an L that leaves room for one key at its upper left. */
function cornerKey(pressed: boolean): string {
  const colour = pressed ? darker(keyColours.confirm, 0.12) : keyColours.confirm
  // Outline of the L with its top at y. The free corner is about 176 px square, enough for a digit
  // key of 170. The lower edge is y + 338, so y = 11 ends at 349, within the picture's 350.
  const shape = (y: number): string =>
    `M206 ${y}H320Q349 ${y} 349 ${y + 30}V${y + 308}Q349 ${y + 338} 319 ${y + 338}H31Q1 ${y + 338} 1 ${y + 308}V${y + 206}Q1 ${y + 176} 31 ${y + 176}H146Q176 ${y + 176} 176 ${y + 146}V${y + 30}Q176 ${y} 206 ${y}Z`
  // The dark side stays at 11 while the face sinks from 1 to 8: it shows 10 px at rest and 3 px
  // when pressed.
  const top = pressed ? 8 : 1
  return [
    path(shape(11), darker(colour, 0.34)),
    path(shape(top), down(lighter(colour, pressed ? 0 : 0.2), colour)),
    rect(184, top + 6, 157, 60, 26, down(clear('#ffffff', 0.3), clear('#ffffff', 0))),
  ].join('')
}

interface Sizes {
  erase: [number, number]
  confirm: [number, number]
}

/** The light keypad; the two games cut its large keys differently. */
export const keypad = ({ erase, confirm }: Sizes): ReturnType<typeof packed> => [
  ...packed(
    'template/keyboard/img',
    picture('template/keyboard/img/keyboard-btn-0.png', ...keyStates(170, 170, keyColours.digit)),
    picture('template/keyboard/img/keyboard-btn-2.png', ...keyStates(...confirm, keyColours.confirm)),
    picture(
      'template/keyboard/img/keyboard-btn-3.png',
      ...states(350, 350, cornerKey(false), cornerKey(true)),
    ),
  ),
  picture('template/keyboard/img/keyboard-btn-1.png', ...keyStates(...erase, keyColours.erase)),
  picture(
    'template/keyboard/img/keyboard-input.png',
    710,
    145,
    answerField(710, 145, lighter(palette.wood, 0.25)),
  ),
]
