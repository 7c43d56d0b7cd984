/*
 * Builds an exam with hearts around each event's block, and two contests in which a game follows
 * number memory. Blocks come from the helper modules or are written here; `withHearts` and
 * `afterMemory` turn them into entries with a settle of 2500 ms. The default export files each
 * event under its block's own `setting.group`.
 */
import type { Block } from '../../game/kqrt/model/testing.ts'
import { after, type Entry, group } from '../entry.ts'
import { contestExam, contestScene } from '../hosts/contest.ts'
import { beads, four, lollipop, pairs, schulte } from './gameBlocks.ts'
import { sums } from './viewsContest.ts'

const letters: Block = {
  questions: [{ t: 'alphabetMemory', q: 'a,b,c,d', a: 'abcd' }],
  setting: { group: 'alphabetMemory' },
}
/** Long enough to be on screen when the picture is taken. */
const flashes = Array.from({ length: 30 }, (_, k) => 1234 + 111 * k).join()

/**
 * The groups must differ from one another: they become the keys of the entries, and a second block
 * of the same group would silently replace the first.
 */
const events: readonly Block[] = [
  sums('watch', { speed: -1 }, '1200,-35,7'),
  sums('watchBead', {}, '326,-118,54'),
  sums('listen', { intervalTime: 0.3, showQues: 'Y' }, flashes),
  sums('light', { intervalTime: 0.2 }, flashes),
  sums('beadToDigit', {}, flashes),
  sums('memory', {}, flashes),
  sums('clearScreen', { quesNum: 5 }, '1200,35', '18,-9,4', '407,-58', '6,7,8,9', '12.5,3.25'),
  sums('reactionCount', { sortMode: 'positive' }, '3,8,5'),
  letters,
  schulte(4, 36),
  pairs,
  lollipop(3, 3, 15),
  beads(8),
  four,
]

/** With a title as long as schools write them. */
const withHearts = (block: Block): Entry =>
  after(
    2500,
    contestExam(`Hearts: ${block.setting.group}`, [block], {
      lifes: [5],
      init: { groupName: '小学三年级提高B组' },
    }),
  )

/** Number memory gives the clock a place of its own; the game that follows doesn't. */
const afterMemory = (game: Block): Entry =>
  after(
    2500,
    contestScene(`After number memory: ${game.setting.group}`, async () => {
      const [{ play }, { skipIntro }, { contestOf }] = await Promise.all([
        import('../hosts/contestStage.ts'),
        import('../../game/kqrt/exam/testing.ts'),
        import('../../game/kqrt/model/testing.ts'),
      ])
      // Number memory stands first in the list, so the game is at index 1, the number that `go`
      // gets.
      const exam = await play(contestOf([sums('memory', {}, '4096'), game]))
      exam.go(1)
      await skipIntro(exam)
    }),
  )

export default group("Contest: the exam's frame around each event", {
  ...Object.fromEntries(events.map(block => [block.setting.group, withHearts(block)])),
  sudokuAfterMemory: afterMemory(four),
  schulteAfterMemory: afterMemory(schulte(4, 36)),
})
