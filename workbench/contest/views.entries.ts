/*
 * Shows the contest's views one at a time, in the variants that are hard to reach in an ordinary
 * contest: long rows, many operands, products, disturbed flashes, failing speech. Most entries
 * hand one or two blocks to `contestExam`. `changed` alters the exam before its first question,
 * `disturbed` builds on it, and `replaced` swaps the class of a view before the exam is played. A
 * few scenes go further and call the view's own methods once `play` has returned.
 */
import type { Exam } from '../../game/kqrt/exam/Exam.ts'
import { type Block, type ContestOptions, contestOf } from '../../game/kqrt/model/testing.ts'
import type { ClearScreen } from '../../game/kqrt/views/clearScreen/ClearScreen.ts'
import { after, type Entry, group } from '../entry.ts'
import { contestExam, contestPage, contestScene } from '../hosts/contest.ts'
import { everyView, products, sums } from './viewsContest.ts'

const column = '1200,-35,7,4860'
const longRow = '1200,-35,7,4860,-1234,56789,-8,912,-3407,66,123456,-789'
/** So many that there is always one to look at. */
const flashes = Array.from({ length: 30 }, (_, k) => 1234 + 111 * k).join()
/**
 * Every third number is negative, the first included: `operands(8)` begins -987, 1110, 1233, -1356
 * and ends with 1848. The sizes grow by 123, so fifteen numbers reach 2709.
 */
const operands = (count: number) =>
  Array.from({ length: count }, (_, k) => (k % 3 ? 1 : -1) * (987 + 123 * k)).join()
const longProduct = '123456789,*987654321,*123456'
/**
 * Six questions for a `quesNum` of 5, so there is one more than that number. The decimal pair adds
 * up to 15.75.
 */
const batch = ['1200,35', '18,-9,4', '407,-58', '6,7,8,9', '12.5,3.25', '90,-45']

/** An exam of one block, and what happens to it before its first question. */
const changed = (
  title: string,
  block: Block,
  change: (exam: Exam) => unknown,
  options?: ContestOptions,
): Entry =>
  contestScene(title, async () => {
    const { play } = await import('../hosts/contestStage.ts')
    await play(contestOf([block], options), change)
  })

/**
 * The entries differ in the mode alone, except for the rolling strips, which get the four numbers
 * of `column` in place of the thirty flashes.
 */
const disturbed = (title: string, disturbMode: number, q = flashes): Entry =>
  after(
    1500,
    changed(
      `Flashed: ${title}`,
      sums('light', {}, q, '25,-8'),
      exam => Object.assign(exam, { disturbMode }),
      {
        init: { groupName: '' },
      },
    ),
  )

/** With another view in the place of the usual one. */
const replaced = (
  title: string,
  block: Block,
  load: () => Promise<object>,
  options?: ContestOptions,
): Entry =>
  contestScene(title, async () => {
    const [{ play }, { viewClasses }, View] = await Promise.all([
      import('../hosts/contestStage.ts'),
      import('../../game/kqrt/exam/views.ts'),
      load(),
    ])
    // Overwrites the entry in the table that all of the frame's code shares, under the block's
    // group. It has to happen before `play`, or the exam could already have made the usual view.
    // Nothing puts the old class back; the change lasts as long as the page.
    Object.assign(viewClasses, { [block.setting.group]: View })
    // The method is overridden on this one exam object, not on its class, and before the first
    // question.
    const exam = await play(contestOf([block], options), each =>
      Object.assign(each, { isDFPartTwo: () => true }),
    )
    // Only the replaced watch view gets the light background and the grey mode name; the listening
    // one ends here.
    if (block.setting.group !== 'watch') return
    exam.changeBg.set({ bgColor: '#FDF8F2', visible: true })
    exam.modeNameNode.set({ color: '#555', stroke: 0 })
  })

export default group('Contest: the views', {
  all: after(
    1500,
    contestPage('An ordinary contest through every view', contestOf(everyView), { practice: false }),
  ),
  watchColumn: after(
    3000,
    contestExam('Watch: a rising column', [sums('watch', { speed: 20 }, column, '8,9')]),
  ),
  watchRow: after(
    3000,
    contestExam('Watch: a passing row', [sums('watch', { speed: 20, isHorizontal: true }, longRow, column)]),
  ),
  watchStill: contestExam(
    'Watch: a still column, with hearts',
    [sums('watch', { speed: -1 }, column, longRow)],
    {
      lifes: [3],
    },
  ),
  watchLines: contestExam('Watch: a long still row', [
    sums('watch', { time: -1, isHorizontal: true }, longRow, '1,2'),
  ]),
  watchProduct: contestExam('Watch: products', [products('watch', { speed: -1 })]),
  watchLongProduct: contestExam('Watch: a very long product', [
    { ...products('watch', { speed: -1 }), questions: [{ t: 'multiply', q: longProduct, a: '1' }] },
  ]),
  watchBead: contestExam('For the abacus: a column', [sums('watchBead', {}, column, longRow)]),
  watchBeadEight: contestExam('For the abacus: eight numbers', [sums('watchBead', {}, operands(8))]),
  watchBeadFifteen: contestExam('For the abacus: fifteen numbers', [sums('watchBead', {}, operands(15))]),
  watchBeadLines: contestExam('For the abacus: a long row, for ten seconds', [
    sums('watchBead', { isHorizontal: true, time: 10_000 }, longRow, '75,-28'),
  ]),
  listen: after(
    3500,
    contestExam('Listen, with the numbers printed', [
      sums('listen', { intervalTime: 1, showQues: 'Y' }, longRow, column),
    ]),
  ),
  listenFailing: after(
    6000,
    changed("Listen: speech that doesn't come", sums('listen', {}, column), exam => {
      // Every load of speech now fails at once, and with a bare string rather than an `Error`, so
      // whatever catches it finds no `message`.
      exam.loadQuestionSpeech = () => Promise.reject('音频加载失败')
    }),
  ),
  light: contestExam('Flashed: plain', [sums('light', {}, flashes, '25,-8')]),
  lightKeys: after(
    1500,
    contestExam('Flashed: products, and the keypad', [products('light', {})], { lifes: [3] }),
  ),
  lightSpot: disturbed('anywhere', 1),
  lightGrid: disturbed('among changing digits', 2),
  lightInner: disturbed('flying outwards', 3),
  lightOuter: disturbed('flying in', 4),
  lightStrips: disturbed('on rolling strips', 5, column),
  lightning: after(
    2000,
    contestExam('Flashed: ten seconds for the answer', [sums('light', {}, '25', '6,7')], {
      lifes: [3],
      init: { matchTitle: 'Drell少年杯', groupName: '闪电算A组' },
    }),
  ),
  digitWall: contestScene('A wall of flickering digits', async () => {
    const { DisturbView } = await import('../../game/kqrt/views/light/DisturbView.ts')
    DisturbView.show()
  }),
  beadToDigit: contestExam('Beads to digits', [sums('beadToDigit', {}, flashes, '123456789')]),
  memory: contestExam('Number memory', [sums('memory', {}, flashes, '123456789012')]),
  clearScreen: contestExam('Clear the screen', [sums('clearScreen', { quesNum: 5 }, ...batch)], {
    lifes: [3],
  }),
  schulte: contestScene('Clear the screen: the honeycomb after it', async () => {
    const { play } = await import('../hosts/contestStage.ts')
    const init = { examTag: 'wzf-9', groupName: 'C组' }
    const exam = await play(contestOf([sums('clearScreen', { quesNum: 1 }, '1,2', '3,4')], { init }))
    // The cast isn't checked at run time: it holds because the contest's only block belongs to
    // `clearScreen`.
    const view = exam.template?.ui as ClearScreen
    // Answers the first item as a player would: the click has to choose the question before
    // `confirm` can answer it. The "3" is the total of "1,2", so it must change along with that
    // text.
    const [{ sprite, text }] = view.quesItemContainer
    view.onClickQuesText(sprite, text)
    view.confirm('3')
  }),
  reactionCount: after(
    2500,
    contestExam('Reaction count: in order, then all at once', [
      { ...sums('reactionCount', { sortMode: 'positive' }, '13,8,-5', '120,4'), part: 1 },
      { ...sums('reactionCount', { sortMode: 'random' }, '5,5,7'), part: 1 },
    ]),
  ),
  watch1: replaced(
    'The earlier watch view, comparing',
    { questions: [{ t: 'compare', q: '12,-5', a: '>' }], setting: { group: 'watch', speed: -1 } },
    async () => (await import('../../game/kqrt/views/guests.ts')).guestViews.Watch1,
  ),
  listenBead: after(
    2000,
    replaced(
      'Listening for the abacus',
      sums('listen', { intervalTime: 1 }, column),
      async () => (await import('../../game/kqrt/views/guests.ts')).guestViews.ListenBead,
    ),
  ),
})
