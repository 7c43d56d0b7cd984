import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { DisturbView } from '#shared/flash/DisturbView'
import { questionStarted } from '#shared/keypad/secondTap'
import { widthIn } from '#shared/text/measure'
import { type Label, loader, type Sprite, stage, startStage } from '#stage'
import { holdTime, point, tap } from '#stage/testing'
import { GApi } from '../GApi/GApi.ts'
import type { DigitKey, ExamHost, ExamQuestion, QuestionView, ViewStartOptions } from '../model/contract.ts'
import { SApi } from '../SApi/SApi.ts'
import { $_RANK } from '../state/round.ts'
import { BeadAddDigit } from './beads/BeadAddDigit.ts'
import { BeadToDigit } from './beads/BeadToDigit.ts'
import { DigitChoiceBead } from './beads/DigitChoiceBead.ts'
import { DigitDrawBead } from './beads/DigitDrawBead.ts'
import { FormsDrawBead } from './beads/FormsDrawBead.ts'
import { DoubleCal } from './flash/DoubleCal.ts'
import { Light } from './flash/Light.ts'
import { Memory } from './flash/Memory.ts'
import { Listen, ListenBead } from './listen/Listen.ts'
import { Table } from './table/Table.ts'
import { StandInExam } from './testing.ts'
import { typeTests } from './typeTests.ts'
import { Watch, WatchBead } from './watch/Watch.ts'

const posted = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
vi.spyOn(SApi, 'get_shared_val').mockResolvedValue({})

let exam: StandInExam
let pass: (ms: number) => Promise<void>

/**
 * The exam must know the view before the start, because its `confirm` locks the reply through it.
 */
function open<View extends QuestionView>(
  Kind: new (exam: ExamHost) => View,
  questions: ExamQuestion[],
  options: ViewStartOptions = {},
): View {
  exam = new StandInExam(questions)
  const view = stage.addChild(new Kind(exam))
  exam.open(view)
  view.start?.(options)
  return view
}

const placeOf = (node: Sprite) => node.toStage({ x: 60, y: 40 })

/**
 * All places are worked out before the first tap, so a tap that moves or hides a node does not
 * shift the later ones.
 */
function press(...nodes: Sprite[]): void {
  for (const { x, y } of nodes.map(placeOf)) tap(x, y)
}

/**
 * With no digits this is a bare "ok", as on an empty reply.
 */
function type(view: QuestionView, digits: string, isDone = true): void {
  for (const digit of digits) view.onKeyboardBtnClick?.(digit as DigitKey)
  if (isDone) view.onKeyboardBtnClick?.('ok')
}

/** All that is drawn under a node, with where and how. */
const picture = (node: Sprite): unknown[] =>
  node.visible ? [node.x, node.y, node.alpha, Reflect.get(node, 'text'), ...node.children.map(picture)] : []

beforeAll(async () => {
  // Relative paths of pictures and sounds resolve against this, so it has to be in the page before
  // anything loads.
  document.head.append(Object.assign(document.createElement('base'), { href: '/game/vorpexExam/' }))
  await loader.load(['res/atlas/img.atlas', 'res/atlas/template/keyboard/img.atlas'])
  // Hardly anything here is judged by its pixels.
  await startStage({ background: '#0a1f34', renderScale: 0.1 })
  pass = holdTime()
})
beforeEach(() => {
  posted.mockClear()
  const musicSettings = { student: { mute: true } }
  // `gameSettings` is a new object each time, so what one test puts into it does not reach the
  // next.
  Object.assign($_RANK, { viewPoint: 'student', mode: 'pro', gameSettings: {}, musicSettings })
})
afterEach(() => stage.destroyChildren())

/**
 * A function, because `StandInExam` writes `qa` into its questions: each call gives objects of
 * their own.
 */
const sum = () => [{ t: 'plus', q: '1234,-56', a: '1178' }]

test('a flashed sum comes number by number, and may be seen once more with the reply kept', async () => {
  const view = open(Light, sum(), { time: 500, interval: 200 })
  const seen: string[] = []
  // The samples fall at 100, 600, 800 and 1300 ms. The first number stands until 500, the gap
  // lasts until 700 and the second number until 1200, after which the keys come.
  for (const wait of [100, 500, 200, 500]) {
    await pass(wait)
    seen.push(view.keyboardNode.visible ? 'keys' : view.questionLabelNode.text)
  }
  expect(seen).toEqual(['1,234', '', '-56', 'keys'])
  type(view, '11', false)
  press(view.btnAgainNode)
  expect(view.keyboardNode.visible).toBe(false)
  // The replay takes 2 × 500 + 200 = 1200 ms again, so 1300 is enough to see its end.
  await pass(1300)
  expect([view.keyboardNode.visible, view.btnAgainNode.visible, view.replyVal]).toEqual([true, false, '11'])
})

test('a flashed power has its exponent between number and equals sign', async () => {
  const { questionLabelNode: label } = open(Light, [{ t: 'pf_square', q: '12', a: '61917364224', ext: 10 }])
  await pass(100)
  const { x = 0, width = 0 } = label.child('ext') ?? {}
  // Where the equals sign begins: the width of the text without its last character. The exponent
  // must start right after "12" and end before this point.
  const start = widthIn(label, label.text.slice(0, -1))
  expect([label.text.at(-1), x, x + width <= start]).toEqual(['=', widthIn(label, '12'), true])
})

test('a gear holds from the next item on, whatever the question says', async () => {
  Object.assign($_RANK.gameSettings, { studentCanControlSpeed: true })
  const view = open(Memory, [{ q: '1,2,3' }], { time: 9000 })
  view.speedBox?.clickGear(1)
  await pass(950)
  expect(view.questionTextNode.text).toBe('1')
  // 1450 ms after the start the third item is up, which 9000 ms would not allow; so the time comes
  // from the gear.
  await pass(500)
  expect(view.questionTextNode.text).toBe('3')
  view.speedBox?.clickGear(3)
})

const distracted = { BeadToDigit, DigitDrawBead, Light, Memory }
test.each(Object.keys(distracted))(
  'nothing of %s moves or fires after its stop, with any distraction',
  async name => {
    const Kind: new (exam: ExamHost) => QuestionView = Reflect.get(distracted, name)
    for (const disturb of ['digit', 'twinking', 'internal', 'external', 'eat']) {
      const view = open(Kind, sum(), { time: 600, disturb })
      // Each `open` makes a new exam with sounds of its own, so the spy has to be set in every
      // round.
      const ticks = vi.spyOn(exam.sounds.switchAudio, 'play')
      await pass(100)
      const early = picture(view)
      await pass(250)
      // Proves that something was moving. Without this, a distraction that never started would
      // pass the check after the stop.
      expect(picture(view), disturb).not.toEqual(early)
      view.stop?.()
      // Ticks before the stop are allowed; only those after it count.
      ticks.mockClear()
      const stopped = picture(view)
      await pass(1000)
      expect(picture(view), disturb).toEqual(stopped)
      expect([view.child('eatImg'), view.child('Copy_TextNode'), ticks.mock.calls]).toEqual([
        undefined,
        undefined,
        [],
      ])
      // All distractions run within one test, and `afterEach` clears the stage only at its end, so
      // each view has to go before the next one opens.
      view.destroy()
    }
    expect(DisturbView.instance).toBeUndefined()
  },
)

test.each([
  [Light, ['questionLabelNode']],
  [Memory, ['questionTextNode']],
  [DoubleCal, ['leftQuestion', 'rightQuestion']],
  [BeadToDigit, []],
] as const)('without a time the last item stays, with the keys beside it: %o', async (Kind, items) => {
  // Two questions, as `DoubleCal` shows a pair.
  const pair = [...sum(), ...sum()]
  const view = open<Light | Memory | DoubleCal | BeadToDigit>(Kind, pair, {
    time: -1,
    trainMode: 'slic-bead',
  })
  await pass(2000)
  expect(view.keyboardNode.visible).toBe(false)
  await pass(10_000)
  // An empty `items` marks the view that shows beads instead of text: there one board must still
  // stand.
  expect([view.keyboardNode.visible, view.beads.length]).toEqual([true, items.length ? 0 : 1])
  for (const name of items) {
    const item: Label = Reflect.get(view, name)
    expect([item.text, item.visible]).toEqual(['-56', true])
    // The right end of the text, in stage coordinates, lies left of the keypad.
    expect(item.toStage({ x: item.width, y: 0 }).x).toBeLessThan(view.keyboardNode.x)
  }
})

test('digit by digit the keys wait for the last one', async () => {
  const view = open(BeadToDigit, [{ q: '305', a: '305' }], {
    time: 300,
    interval: 100,
    trainMode: 'slic-bead',
    slicSort: '2',
  })
  await pass(100)
  // The 5 of 305 comes first, with zeros in the other places.
  expect([view.beads[0].val, view.keyboardNode.visible]).toEqual(['005', false])
  // 800 ms in all leave room for two turns of 300 with a gap of 100, but not for three.
  await pass(700)
  expect([view.beads, view.keyboardNode.visible]).toEqual([[], true])
})

test('a board keeps its beads through a replay, can’t be handed in empty, and is exact at any length', async () => {
  const number = '1'.padEnd(16, '0')
  const view = open(DigitDrawBead, [{ q: number, a: number }], { time: 100 })
  const [board] = view.abacuses
  // The second tap takes back the bead that the first one set, so the board is empty again and
  // cannot be handed in.
  press(board.beads[0][1], board.beads[0][1])
  expect(view.btnConfirmNode.disabled).toBe(true)
  press(board.beads[0][1])
  await pass(150)
  // Handed in right after the replay is asked for. The bead in the first column, worth 1 followed
  // by 15 zeros, must have stayed.
  press(view.btnAgainNode, view.btnConfirmNode)
  expect(exam.confirm.mock.calls).toEqual([[number, false, 0]])
})

test('each running total has the decimals that it needs', () => {
  const view = open(FormsDrawBead, [{ q: '1.5,2.25', a: '1.5,3.75' }])
  const [first, second] = view.abacuses.map(({ beads }) => beads)
  // Bead 0 of a column counts five, and bead n above 0 sets n. Column 1 holds the ones and column
  // 2 the tenths, so these two taps make 1.5.
  press(first[1][1], first[2][0])
  expect(view.btnConfirmNode.disabled).toBe(true)
  // 3, then 5 + 2 = 7 tenths and 5 hundredths: 3.75. Only with both boards filled does the button
  // work.
  press(second[1][3], second[2][0], second[2][2], second[3][0], view.btnConfirmNode)
  expect(exam.confirm.mock.calls).toEqual([['1.5,3.75', true, 0]])
})

test('a long row moves by a drag, which sets no bead, and by a held arrow to its end', async () => {
  const view = open(FormsDrawBead, [{ q: '1234,1,1,1', a: '1234,1235,1236,1237' }])
  const [board] = view.abacuses
  const { x, y } = placeOf(board.beads[3][1])
  point('pointerdown', x, y)
  point('pointermove', x - 100, y)
  point('pointerup', x - 100, y)
  expect([Math.round(view.contentNode.x), board.val]).toEqual([-100, '0'])
  // The place is worked out anew, since the drag has moved the bead 100 to the left. A plain tap
  // there sets it, so the drag alone was ignored.
  press(board.beads[3][1])
  expect(board.val).toBe('1')
  const arrow = placeOf(view.btnRight)
  point('pointerdown', arrow.x, arrow.y)
  await pass(2000)
  point('pointerup', arrow.x, arrow.y)
  expect([view.contentNode.x, view.btnRight.disabled, view.btnLeft.disabled]).toEqual([
    view.rect.x,
    true,
    false,
  ])
})

test('only the first tap on an option counts, and its verdict has its time also without animations', async () => {
  Object.assign($_RANK.gameSettings, { resultAniEnabled: false })
  const view = open(DigitChoiceBead, [{ q: '12', a: '12', oa: ['21', '12', '13'] }])
  press(...view.beads)
  // The verdict lasts between 1800 and 1900 ms, which the two checks enclose.
  await pass(1800)
  expect([exam.confirm.mock.calls, exam.confirmDone.mock.calls]).toEqual([[['21', false, 0]], []])
  await pass(100)
  expect(exam.confirmDone).toHaveBeenCalledOnce()
})

test('the verdict on an option is heard to its end', async () => {
  const view = open(DigitChoiceBead, [{ q: '12', a: '12', oa: ['21', '12', '13'] }])
  // Every wrong sound claims to be playing, so it does not matter which one the view picks.
  const sounds = exam.sounds.wrongAudios.map(sound => vi.spyOn(sound, 'playing').mockReturnValue(true))
  press(view.beads[0])
  await pass(2500)
  expect(exam.confirmDone).not.toHaveBeenCalled()
  for (const playing of sounds) playing.mockReturnValue(false)
  await pass(1500)
  expect(exam.confirmDone).toHaveBeenCalledOnce()
})

test('a column of beads scrolls at its speed, by a tween or frame by frame', async () => {
  const view = open(BeadAddDigit, sum(), { speed: 100 })
  await pass(500)
  // Both samples fit one pace from 1080 upwards: 540 gone after 500 ms, and 270 after 250 ms,
  // which leaves 810.
  expect(view.questionNode.y).toBeCloseTo(540)
  await pass(1500)
  expect([view.questionNode.visible, view.btnAgainNode.visible]).toEqual([false, true])
  view.scrollAnimation()
  await pass(250)
  expect(view.questionNode.y).toBe(810)
})

test('a table is built anew for another shape, and is handed in with its last cell', async () => {
  const columns = ['1,2,3', '4,5,6', '7,8,9', '1000', '2', '3'].map(q => ({ q }))
  const view = open(Table, columns)
  view.hide()
  // The first three questions gave three rows; from question 3 on there is one row, so the cells
  // are built again. The index comes back as the last argument of `confirm`.
  view.start({}, 3)
  // A bare "ok" soon after a question starts counts as the second half of a double tap and asks
  // for nothing, so the wait has to come first.
  await pass(400)
  type(view, '')
  // The second tap of a double one asks for nothing.
  for (const total of ['1000', '', '9', '3']) type(view, total)
  expect(posted).toHaveBeenCalledExactlyOnceWith('alert', '请输入答案')
  // The 9 went into this cell, where 2 belongs. A tap on a filled cell brings its number back into
  // the reply, so "del" removes the 9 before the 2 is typed.
  press(view.tableCell.n11_ua)
  view.onKeyboardBtnClick('del')
  // After the correction the choice goes to the first cell still empty, not to the neighbour. The
  // last "ok" finds none and hands in the table.
  for (const total of ['2', '1005', '1005']) type(view, total)
  // Row 0 holds 1000, 2 and 3, row 1 the totals down and column 3 the totals across: 1000 + 2 + 3
  // = 1,005 in both n03 and n13.
  const a = { n10: '1,000', n11: '2', n03: '1,005', n12: '3', n13: '1,005' }
  expect(exam.confirm.mock.calls).toEqual([[JSON.stringify({ ua: a, a }), false, 3]])
})

test('a double tap on a choice answers only the question that was read', async () => {
  const view = open(Watch, [{ t: 'divide4_e', q: '84,/7', a: 'E' }])
  questionStarted()
  view.divisibleClick('E')
  expect(exam.confirm).not.toHaveBeenCalled()
  await pass(400)
  view.divisibleClick('E')
  expect(exam.confirm).toHaveBeenCalledOnce()
})

test('a pair needs both answers, and typing goes on in the box that is tapped', async () => {
  const view = open(
    DoubleCal,
    [
      { t: 'multiply', q: '1234,*5' },
      { t: 'multiply', q: '6,*7' },
    ],
    { time: 100 },
  )
  await pass(50)
  expect([view.leftLabel.text, view.rightLabel.text]).toEqual(['1,234×5', '6×7'])
  await pass(400)
  // The "ok" finds the right box empty, so nothing is handed in, but 1234 stays in the left one.
  type(view, '1234')
  expect(posted).toHaveBeenCalledExactlyOnceWith('alert', '请输入答案')
  press(view.rightAnswer)
  type(view, '42', false)
  press(view.leftAnswer)
  // The 5 is added to the 1234 already there. The box shows 12,345, while the answer goes out
  // without the separator and is joined to the other by "&&".
  type(view, '5')
  expect([view.leftAnswer.label, exam.confirm.mock.calls]).toEqual(['12,345', [['12345&&42', false, 0]]])
})

test('a view for the abacus counts as a watch view, but not as a plain listening one', () => {
  const views = [Watch, WatchBead, Listen, ListenBead].map(Kind =>
    stage.addChild(new Kind(new StandInExam([]))),
  )
  const { isWatch, isWatchBead, isListen } = typeTests
  // One string for each test, with one digit for each view in the order above.
  expect([isWatch, isWatchBead, isListen].map(is => views.map(is).map(Number).join(''))).toEqual([
    '1100',
    '0100',
    '0010',
  ])
})
