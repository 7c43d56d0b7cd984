/*
 * Lists the contest's games as workbench entries. The first ones run a game as the exam does, from
 * blocks that set its size and options. The others go through withGame, which starts a game and
 * then calls one function of eventsScenes.ts to bring up a window or state the exam alone wouldn't
 * show. An act belongs to its game, so the block and the function have to match.
 */
import { type Block, contestOf } from '../../game/kqrt/model/testing.ts'
import { after, group } from '../entry.ts'
import { contestExam, contestScene } from '../hosts/contest.ts'
import { beads, four, lollipop, pairs, schulte, solution, sudoku } from './gameBlocks.ts'

/**
 * Wraps one block in a contest and resolves when the stage's play does; withGame waits for that
 * before it acts.
 */
const play = async (shown: Block) => (await import('../hosts/contestStage.ts')).play(contestOf([shown]))

/** A game, and then something that the exam never does with it. */
const withGame = (title: string, shown: Block, act: (games: typeof import('./eventsScenes.ts')) => unknown) =>
  after(
    2500,
    contestScene(title, async () => {
      // Loaded before the game starts, so that the loading time doesn't fall between the start and
      // the act.
      const games = await import('./eventsScenes.ts')
      await play(shown)
      await act(games)
    }),
  )

/**
 * A small board is enough here, since these entries put something else in front of it or in its
 * place.
 */
const few = schulte(0, 4)

/**
 * In a sudoku string # is an empty cell, read row by row. The board 342112342143431# has a single
 * gap, in its last row 431#, so one entry of 2 solves it.
 */
export default group('Contest: the games', {
  schulte: after(2500, contestExam('Honeycomb: 36 cells, upwards', [schulte(4, 36)])),
  schulteDown: after(
    2500,
    contestExam('Honeycomb: 25 cells, downwards, with a long sanction', [
      schulte(3, 25, { schulteSort: 'desc', errorSanctionTime: '3' }),
    ]),
  ),
  point24: after(10_000, contestExam('24 points', [pairs])),
  lollipop: after(700, contestExam('Find the lollipop: one row', [lollipop(4, 1, 10), lollipop(3, 2, 15)])),
  lollipopNine: after(
    2500,
    contestExam('Find the lollipop: nine boxes, four swaps at once', [lollipop(3, 3, 15)]),
  ),
  beads: after(1000, contestExam('Digits and beads: 6 by 4, then 8 by 4', [beads(6), beads(8)])),
  beadsLarge: after(1000, contestExam('Digits and beads: 8 by 4', [beads(8)])),
  sudoku: contestExam('Sudoku', [four]),
  sudokuSix: contestExam('Sudoku: 6 by 6', [
    sudoku('1#3##6#5#12#2##5#4#6#2#13#2##5#4#31#', '123456456123231564564231312645645312'),
  ]),

  schulteWelcome: withGame('Honeycomb: the welcome window', few, games => games.welcome()),
  schulteRace: withGame('Honeycomb: the race bar, and hearts', few, games => games.startRace()),
  schulteKeypad: withGame("Honeycomb: the scene's questions (the answer is 12)", few, games =>
    games.keypad(),
  ),
  schulteLost: withGame("Honeycomb: the scene's lost run", few, games => games.loseScene()),
  schulteResult: withGame("Honeycomb: the window's result", few, games => games.windowResult()),
  schulteAlert: withGame('Honeycomb: the question whether to leave, and a stepper', few, games =>
    games.alertAndStepper(),
  ),
  sudokuWon: withGame('Sudoku: the panel of a solved board', sudoku('342112342143431#', solution), games =>
    games.solveSudoku(),
  ),
  point24Paused: withGame('24 points: paused', pairs, games => games.pause24()),
  lollipopResult: withGame('Find the lollipop: the result panel', lollipop(4, 1, 0), games =>
    games.lollipopResult(),
  ),
})
