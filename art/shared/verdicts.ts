/*
 * Draws two round verdict buttons, two children's busts and an arrow as pictures. One function
 * draws both verdicts and another both children, so each pair shares its layout and differs in
 * colours, face and, for the verdicts, the abacus.
 */
import { abacus } from '../draw/bead.ts'
import { clear, darker, lighter, palette } from '../draw/colour.ts'
import { emoji } from '../draw/emoji.ts'
import { arrow } from '../draw/signs.ts'
import { at, circle, down, path, rect } from '../draw/svg.ts'
import { packed, picture } from '../picture.ts'

const { leaf, orange, berry, sun, paper } = palette

/** A child's own verdict: a set or a crooked abacus under a face. */
function report(right: boolean): string {
  const colour = right ? leaf : orange
  const frame = abacus({
    width: 168,
    height: 104,
    digits: right ? [1, 2, 3, 4] : [6, 1, 8, 3],
    wood: palette.wood,
    bead: right ? berry : '#8d7bd0',
  })
  // The darker circle lies 8 px lower and shows as the button's edge; it ends at 136 + 122 = 258,
  // just inside the 260 px picture. The inner at shifts the 168 by 104 abacus by half its size, so
  // that the scale and the turn of 9 degrees act around its middle.
  return [
    circle(130, 136, 122, darker(colour, 0.35)),
    circle(130, 128, 122, down(lighter(colour, 0.3), colour)),
    circle(130, 128, 106, clear('#ffffff', 0.16)),
    circle(130, 77, 62, paper),
    emoji(right ? 'grinning-face-with-smiling-eyes' : 'face-with-diagonal-mouth', 65, 12, 130),
    at(130, 184, at(-84, -52, rect(2, 2, 164, 100, 6, palette.cream) + frame), {
      scale: 0.78,
      turn: right ? 0 : 9,
    }),
  ].join('')
}

const mascot = (head: string, ground: string, clothes: string): string =>
  [
    circle(164.5, 164.5, 160, down(lighter(ground, 0.45), ground)),
    path('M74 300Q80 226 164 226T256 300Q216 325 164 325T74 300Z', down(lighter(clothes, 0.2), clothes)),
    emoji(head, 44, 24, 240),
  ].join('')

/** Where children judge their own abacus, and the two halves of the double questions. */
export const verdictPictures = [
  ...packed(
    'img',
    picture('img/btn_right_2.png', 260, 260, report(true)),
    picture('img/btn_wrong.png', 260, 260, report(false)),
  ),
  picture('img/double-cal/mascot-1.png', 329, 329, mascot('girl-light', '#ff9fb9', '#e0507a')),
  picture('img/double-cal/mascot-2.png', 329, 329, mascot('boy-light', '#8fd0ee', '#2f7fc4')),
  picture('img/double-cal/arrow.png', 80, 60, at(40, 30, arrow(50, 70, sun, paper, 3), { turn: 90 })),
]
