import { hallPictures } from './classroom/hall.ts'
import { keypadPictures } from './classroom/keypad.ts'
import { rankingPictures } from './classroom/ranking.ts'
import { robotAnimations, robotPictures } from './classroom/robots.ts'
import type { Animation, Picture } from './picture.ts'
import type { Recipe } from './recipe.ts'
import { sharedPictures } from './shared/signs.ts'

/** Everything drawn for one page. */
export interface Page {
  /** Below the pages' asset folder; the shell's files lie at its top. */
  folder: string
  pictures: Picture[]
  animations: Animation[]
  files: Recipe[]
}

export const pages: Page[] = [
  {
    folder: 'game/vorpexExam/',
    pictures: [...hallPictures, ...rankingPictures, ...keypadPictures, ...sharedPictures, ...robotPictures],
    animations: [...robotAnimations],
    files: [],
  },
]
