import { darker, lighter } from '../draw/colour.ts'
import { down, rect } from '../draw/svg.ts'
import { packed, picture } from '../picture.ts'
import { answerField, key, keypad } from '../shared/keypad.ts'

/** The keypad's body in the duel games. */
const body = (): string =>
  [
    rect(0, 8, 713, 888, 48, '#06152a'),
    rect(0, 0, 713, 886, 48, down('#5b8fca', '#2c5c96')),
    rect(7, 7, 699, 872, 42, down('#1d477c', '#123158')),
  ].join('')

/** Keys of the dark theme: pale faces for coloured labels. */
export const keypadPictures = [
  ...keypad({ erase: [170, 170], confirm: [170, 350] }),
  ...packed(
    'img',
    picture('img/keyboard3-btn-0.png', 170, 170, key(170, 170, '#cfe3f7')),
    picture('img/keyboard3-btn-1.png', 170, 170, key(170, 170, '#f9c7c1')),
    picture('img/keyboard3-btn-2.png', 170, 350, key(170, 350, '#b5e8be')),
  ),
  picture(
    'img/keyboard3-input.png',
    710,
    145,
    answerField(710, 145, lighter(darker('#6ea3d8', 0.1), 0.2), '#fbfdff'),
  ),
  picture('img/keyboard3-bg.png', 713, 896, body()),
]
