/** A game that a package may hold beside the shell. */
export interface CatalogueGame {
  /** The name of its folder. */
  id: string
  /** Tells apart two games of the same `id`. */
  id2: string
  /** Of its page, below the packaged files. */
  path: string
  group: '' | 'thought' | 'find' | 'mini'
  usePubilcBackBtn?: 'never'
  checkingStatus?: 'never'
}

const names = (list: string): string[] => list.trim().split(/\s+/)

const thought = names(`
  schulte maze tangram hanoi slidePuzzle magicSquare matchsticks balance patternNext mirrorImage cubeCount
  paperFold oddOneOut riverCrossing pourWater oneStroke colourWord shadowMatch numberChain gearTurn mapRoute
  blockFit codeBreak fairShare clockPuzzle`)

/** These bring a back button of their own, and need no sign-in check. */
const selfContained = names(`
  tkGame sum24 powerPlus lollipop beadConnect letterMemory sudoku beadMole beadMatch numberBalloons
  fishingSums fruitSlice numberSnake frogJump catchStars bubbleTen makeFive makeTen beadTrain rocketRace
  treasureDive mathBowling numberTower towerClimb iceBreaker gardenSums shopKeeper coinCount pizzaParts
  timesRace divideSweets missingSign quickCompare numberLine flashCards`)

const find = names(`
  beadReading beadDrawing fingerDrill listenPick listenRepeat photoMemory cardPairs spotChange
  hiddenNumber countAnimals placeValue roundOff estimate speedTap reaction clearScreen findFriend
  dailyChallenge storyBook songBook`)

const mini = names('schulte dice spinner stopwatch metronome abacus doodle jigsaw stickers piano')

/** In two groups. */
const twice = 'schulte'

const game = (group: CatalogueGame['group'], id: string, folder: string = group): CatalogueGame => ({
  id,
  id2: id === twice ? `${group}-${id}` : '',
  path: ['game', folder, id, 'index.html'].filter(Boolean).join('/'),
  group,
})

/** The first row of an id counts. */
export const StaticResourceInfo: readonly CatalogueGame[] = [
  game('', 'practiceHall'),
  game('', 'placementTest'),
  game('', 'luckyDraw', 'mini'),
  ...thought.map(id => game('thought', id)),
  { ...game('thought', 'chessSteps'), usePubilcBackBtn: 'never' },
  ...selfContained.map(
    id => ({ ...game('find', id), usePubilcBackBtn: 'never', checkingStatus: 'never' }) as const,
  ),
  ...find.map(id => game('find', id)),
  ...mini.map(id => game('mini', id)),
]
