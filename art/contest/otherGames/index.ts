import { letters } from '../../draw/letters.ts'
import { range } from '../../draw/svg.ts'
import { picture } from '../../picture.ts'
import { defendAnimations, defendPictures } from './castle.ts'
import { eaterAnimations, eaterPictures } from './eater.ts'
import { fishPictures } from './fish.ts'
import { molePictures } from './moles.ts'
import { skiAnimations, skiPictures } from './ski.ts'

/** Of the link game's tiles; white on a chosen one. */
const digits = range(10).flatMap(digit => [
  picture(
    `ui/${digit}_0.png`,
    41,
    70,
    letters(String(digit), 20.5, 33, 62, '#ffffff', { stroke: '#c26a10', 'stroke-width': 7 }),
  ),
  picture(`ui/${digit}_1.png`, 41, 70, letters(String(digit), 20.5, 33, 66, '#5a3418')),
])

/** The games that only a host of their own shows. Nothing of them is loaded with a contest. */
export const otherGamePictures = [
  ...skiPictures,
  ...eaterPictures,
  ...defendPictures,
  ...molePictures,
  ...fishPictures,
  ...digits,
]
export const otherGameAnimations = [...skiAnimations, ...eaterAnimations, ...defendAnimations]
