import { castleAnimations, castlePictures } from './classroom/castle/index.ts'
import { hallPictures } from './classroom/hall.ts'
import { keypadPictures } from './classroom/keypad.ts'
import { lessonPictures } from './classroom/lessons.ts'
import { noticePictures } from './classroom/notice.ts'
import { raceAnimations, racePictures } from './classroom/races.ts'
import { rankingPictures } from './classroom/ranking.ts'
import { robotAnimations, robotPictures } from './classroom/robots.ts'
import { competitionAnimations, competitionPictures } from './contest/competitions.ts'
import { examPictures } from './contest/exam.ts'
import { gameAnimations, gamePictures } from './contest/games.ts'
import { giftAnimations, giftPictures } from './contest/gift.ts'
import { otherGameAnimations, otherGamePictures } from './contest/otherGames/index.ts'
import { components } from './contest/packages/index.ts'
import { packagePictures } from './contest/packages/pictures.ts'
import { panelPictures } from './contest/panels.ts'
import { sudokuPictures } from './contest/sudoku.ts'
import { type Animation, type Picture, packed } from './picture.ts'
import type { Recipe } from './recipe.ts'
import { blanks } from './shared/blank.ts'
import { fontFile } from './shared/brushFont.ts'
import { fairyAnimations, fairyPictures } from './shared/fairy.ts'
import { sharedPictures } from './shared/signs.ts'
import { verdictPictures } from './shared/verdicts.ts'
import { shellPictures } from './shell/pictures.ts'

/** Everything drawn for one page. */
export interface Page {
  /** Below the pages' asset folder; the shell's files lie at its top. */
  folder: string
  pictures: Picture[]
  animations: Animation[]
  files: Recipe[]
  /** The components of each package of windows, by the name of its atlas. */
  components?: typeof components
  /** What a student waits for at the first visit: a release has it as small as can be, however long that takes. */
  isEarly?(path: string): boolean
}

const classroom: Page = {
  folder: 'game/vorpexExam/',
  pictures: [
    ...hallPictures,
    ...lessonPictures,
    ...rankingPictures,
    ...noticePictures,
    ...keypadPictures,
    ...sharedPictures,
    ...robotPictures,
    ...fairyPictures,
    ...verdictPictures,
    ...racePictures,
    ...castlePictures,
    ...blanks(
      'img/bg_border.png',
      'img/bg_mind.png',
      'img/bg_4.png',
      'img/vscroll_formula.png',
      'img/progress_time.png',
    ),
    ...packed('anis/tornado', ...blanks('anis/tornado/1.png')),
  ],
  animations: [...robotAnimations, ...fairyAnimations, ...raceAnimations, ...castleAnimations],
  files: [fontFile],
  // All but the duel games, which load with their rooms.
  isEarly: path => !/img\/(game|pk|seawave)\/|anis\/robot/.test(path),
}

const contest: Page = {
  folder: 'game/kqrt/',
  pictures: [
    ...examPictures,
    ...competitionPictures,
    ...gamePictures,
    ...giftPictures,
    ...otherGamePictures,
    ...sudokuPictures,
    ...packagePictures,
    ...panelPictures,
    ...sharedPictures,
    ...fairyPictures,
    ...verdictPictures,
  ],
  animations: [
    ...competitionAnimations,
    ...gameAnimations,
    ...giftAnimations,
    ...otherGameAnimations,
    ...fairyAnimations,
  ],
  components,
  files: [fontFile],
}

const shell: Page = { folder: '', pictures: shellPictures, animations: [], files: [] }

export const pages: Page[] = [shell, classroom, contest]
