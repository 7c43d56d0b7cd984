/*
 * Plays whole exams on a real stage in the browser and judges the views by what they show, book
 * and send. A test turns texts into blocks with `sums`, opens them with `start` or `openExam`,
 * moves the held clock on with `pass` or `film`, and taps or calls `confirm` as a student would.
 * What comes of it is read from the replies of the exam and from the spies on the services. All
 * tests share the variable `exam`: each has to assign it, because the clean-up destroys whatever
 * exam it holds.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { settings } from '#common/settings'
import { AudioClip } from '#shared/audio/AudioClip'
import { type Button, loader, type Sprite, startStage, timers } from '#stage'
import { holdTime, tap } from '#stage/testing'
import type { Exam } from '../exam/Exam.ts'
import { openExam } from '../exam/testing.ts'
import { viewClasses } from '../exam/views.ts'
import { GApi, GApiCordovaAudio } from '../GApi/GApi.ts'
import { type Block, type ContestOptions, contestOf } from '../model/testing.ts'
import { SApi } from '../SApi/SApi.ts'
import { Notice } from '../widgets/Notice.ts'
import { Watch1 } from './dormant/Watch1.ts'
import { cellSkins } from './honeycomb/cells.ts'
import {
  type BeadToDigit,
  type ClearScreen,
  type Light,
  type Listen,
  type Memory,
  ObstacleView,
  type ReactionCount,
  Watch,
  type WatchBead,
} from './index.ts'

/**
 * The services answer at once and with nothing of use, so no test waits for a network; the
 * recorded calls serve `messages` and `logged`.
 */
const post = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
vi.spyOn(SApi, 'saveRankLiveData').mockResolvedValue({})
const errorLog = vi.spyOn(SApi, 'submitErrLog').mockResolvedValue({})
vi.spyOn(Notice.prototype, 'show').mockResolvedValue()

let exam: Exam
let pass: (ms: number) => Promise<void>
beforeAll(async () => {
  await startStage({ background: '#000000', renderScale: 0.1 })
  pass = holdTime()
  // It needs its packages.
  Reflect.deleteProperty(viewClasses, 'gameSchulte')
  // Whole milliseconds let the tests compare used times exactly, such as 9850.
  vi.spyOn(timers, 'now').mockImplementation(() => Math.round(timers.time))
})
// Some tests store gears, a speed or a game state that the next exam would pick up. Clearing the
// mocks forgets their calls but keeps the replies set above.
beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  vi.clearAllMocks()
})
afterEach(() => {
  exam.destroy()
  // One test puts `Watch1` in this place; without the reset the later ones would get it too.
  viewClasses.watch = Watch
})

/**
 * The answer is the sum of the operands: "36,-1205,7" gets "-1162". The entries of `setting` come
 * after `group` and so could replace it.
 */
const sums = (group: string, setting: object, ...texts: string[]): Block => ({
  questions: texts.map(q => ({ q, a: String(q.split(',').reduce((sum, item) => sum + Number(item), 0)) })),
  setting: { group, ...setting },
})

/**
 * Lets the promises that are ready run on, without moving the held clock.
 */
const settle = () => new Promise(done => setTimeout(done))

/** Gives the first view, just started. */
async function start<View>(blocks: Block | Block[], options?: ContestOptions): Promise<View> {
  exam = openExam(contestOf([blocks].flat(), options))
  await settle()
  // The cast is unchecked: the caller has to name the class that belongs to the group of the first
  // block.
  return exam.template?.ui as View
}

function press(node: Sprite | undefined): void {
  // The middle of the node is turned into a point of the stage. For a node that doesn't exist the
  // tap lands at 0,0 instead of throwing, so a wrong name shows up only in what the test expects
  // next.
  const { x = 0, y = 0 } = node?.toStage({ x: node.width / 2, y: node.height / 2 }) ?? {}
  tap(x, y)
}

/** What `read` gives after each of these spans. */
async function film<Value>(spans: number[], read: () => Value): Promise<Value[]> {
  const values: Value[] = []
  for (const span of spans) {
    // The spans add up: [950, 50] reads at 950 ms and at 1000 ms, just before and just at a
    // change.
    await pass(span)
    values.push(read())
  }
  return values
}

/**
 * One text for each reply, in the order of booking: mode index, question id, the reply given, and
 * T or F.
 */
const booked = () => exam.replies.map(({ id, u, r, modeIndex }) => `${modeIndex}:${id}:${u}:${r}`)
/**
 * Keeps the posts whose method is "message" and unpacks their text from the JSON.
 */
const messages = () =>
  post.mock.calls.flatMap(([method, text]) => (method === 'message' ? JSON.parse(String(text)).message : []))

test('beads are flashed for the time of the gear, which may change on the way', async () => {
  const view = await start<BeadToDigit>(sums('beadToDigit', {}, '36,-1205,7', '1'))
  const rods = () =>
    view.beads.map(({ columns, operator }) => `${operator?.text ?? ''}${columns.length}`).join()
  expect(await film([950, 50], rods)).toEqual(['2', '4'])
  press(view.gearBox.child('btn_1'))
  // The gear pressed at 1000 ms leaves the number on show its full second. The next one, which
  // comes at 2000 ms, is the first to get the shorter time and is gone after 400 ms.
  expect(await film([950, 50, 350, 50], rods)).toEqual(['4', '1', '1', ''])
})

test('dealing a list anew keeps every item, and the list itself', async () => {
  const view = await start<BeadToDigit>(sums('beadToDigit', {}, '1'))
  const list = [1, 2, 3, 4, 5]
  const deals = Array.from({ length: 40 }, () => view.randomArr(list))
  // If the list were shuffled in place and handed back, all forty deals would be one and the same
  // array and this set would hold a single entry.
  expect(new Set(deals.map(String)).size).toBeGreaterThan(1)
  // The list goes in unsorted, so a change to its own order would add a second entry.
  expect(new Set([list, ...deals.map(deal => deal.toSorted())].map(String))).toEqual(new Set(['1,2,3,4,5']))
  expect(view.randomArr([])).toEqual([])
})

// Each row brings its own test for "the question is on show", since the views show it by different
// nodes. The parameter is `never` so that predicates for different classes fit one table.
test.each<[string, object, (view: never) => unknown]>([
  ['beadToDigit', {}, (view: BeadToDigit) => view.beads.length === 1],
  ['memory', {}, (view: Memory) => view.questionTextNode.visible && !view.keyboardNode.visible],
  ['light', {}, (view: Light) => view.questionLabelNode.visible && !view.keyboardNode.visible],
  ['watch', { time: 1000 }, ({ sprite, bounds }: Watch) => sprite.y > -bounds.height],
  ['watchBead', { time: 1000 }, (view: WatchBead) => view.UIQuestion.visible],
])(
  'the again button of "%s" shows the question anew, unless the view is locked',
  async (group, setting, isShown) => {
    const view = await start<Memory>(sums(group, setting, '12'))
    // Long enough for the question to be over, so that only a new showing can make `isShown` true.
    await pass(1500)
    const pressAgain = async () => {
      view.btnAgainNode.visible = true
      press(view.btnAgainNode)
      await pass(100)
      return [isShown(view as never), view.canDoAgain, view.btnAgainNode.visible]
    }
    view.lockReply()
    // Under the lock the tap changes nothing: the right to see it again is still there, and so is
    // the button. Once unlocked, the tap uses up that right and hides the button.
    expect(await pressAgain()).toEqual([false, true, true])
    view.unlockReply()
    expect(await pressAgain()).toEqual([true, false, false])
  },
)

test('the earlier watch view answers a comparison with its sign, and anything else by the keys', async () => {
  viewClasses.watch = Watch1
  const questions = [
    { t: 'compare', q: '12,-5', a: '<' },
    { q: '1,2', a: '3' },
  ]
  exam = openExam(contestOf([{ questions, setting: { group: 'watch', speed: -1 } }]))
  // Set between opening and settling, so that it is in place when the first question starts; it
  // holds for that question alone.
  Object.assign(exam, { isDFPartTwo: () => exam.current === 0 })
  await settle()
  const view = exam.template?.ui as Watch1
  const offered = () => [view.optionList?.visible, view.keyboardNode.visible]
  expect(offered()).toEqual([true, false])
  await pass(500)
  // The child named "2" is the sign "<", as the booked reply shows.
  press(view.optionList?.child('2'))
  await settle()
  expect(offered()).toEqual([false, true])
  for (const key of [view.keyboardBtn3Node, view.keyboardBtnOkNode]) press(key)
  // The 500 ms that went by before the tap are not charged to the part.
  expect([booked(), exam.partUseTime[0]]).toEqual([['0:1:<:T', '0:2:3:T'], 0])
})

test('a remembered number has to be typed digit for digit', async () => {
  const view = await start<Memory>(sums('memory', {}, '4096', '7', '8'))
  const shown = () => (view.keyboardNode.visible ? 'keys' : view.questionTextNode.text)
  expect(await film([950, 50], shown)).toEqual(['4,096', 'keys'])
  // Equal as a number, but not as text, so it is booked as wrong. The second for which the number
  // was shown counts as used time.
  view.confirm('4096.0')
  expect([booked(), exam.partUseTime[0]]).toEqual([['0:1:4096.0:F'], 1000])
})

test('a column rises through the band, and may be answered on its way', async () => {
  // Both blocks name part 1, so the second question follows without a break and their times go to
  // the same `partUseTime[0]`.
  const view = await start<Watch>([
    { ...sums('watch', { speed: 50 }, '1200,-35'), part: 1 },
    { ...sums('watch', { speed: -1, isHorizontal: true }, '1200,-35'), part: 1 },
  ])
  await pass(1000)
  expect([view.questionRenderingText.text, Math.round(view.sprite.y)]).toEqual(['1,200\n-35', 540])
  view.confirm('1165')
  await pass(1000)
  // The second question is laid out in one line and, with speed -1, stands still. It is not
  // answered yet, so the 1000 below is the first question's time alone.
  expect([view.questionRenderingText.text, view.sprite.y, view.isReplyLocked]).toEqual([
    '1,200-35',
    482,
    false,
  ])
  expect([booked(), exam.partUseTime[0]]).toEqual([['0:1:1165:T'], 1000])
})

test('a sum for the abacus goes after its time, or stays; its time is not the part’s', async () => {
  const view = await start<WatchBead>([
    { ...sums('watchBead', { time: 300 }, '1,2'), part: 1 },
    { ...sums('watchBead', {}, '3,4'), part: 1 },
  ])
  expect(await film([250, 50], () => view.UIQuestion.visible)).toEqual([true, false])
  view.confirm('3')
  await pass(1000)
  // The first sum is gone after its 300 ms; the second names no time and is still there after a
  // second.
  expect([view.UIQuestion.visible, view.UIQuestionText.text, exam.partUseTime[0]]).toEqual([true, '3\n4', 0])
})

describe('flashed numbers', () => {
  const seen = ({ keyboardNode, questionLabelNode }: Light) =>
    keyboardNode.visible ? 'keys' : questionLabelNode.visible ? questionLabelNode.text : ''

  test.each([0, 1, 3, 4])('keep their gaps and times in mode %i', async disturbMode => {
    exam = openExam(contestOf([sums('light', { intervalTime: 0.5 }, '1234,-5')], { init: { groupName: '' } }))
    exam.disturbMode = disturbMode
    await settle()
    const view = exam.template?.ui as Light
    const frames = await film([450, 50, 750, 50, 500, 750], () => seen(view))
    // A gap of 500 ms comes before each number, and each stays for 800 ms: 500 to 1300, then 1800
    // to 2600, when the keys take over. The gears are offered only then.
    expect([frames, view.gearBox.visible]).toEqual([['', '1,234', '1,234', '', '-5', '-5'], false])
    await pass(50)
    expect([seen(view), view.gearBox.visible, exam.speedNum]).toEqual(['keys', true, 800])
  })

  test('stand still in the grid, or plainly where it can’t hold them', async () => {
    // Both whole numbers lie in a row whatever is drawn: one has more than four characters, the
    // other begins with a minus. The point in 3.5 makes `cellsFor` return no cells, so
    // `showNumber` gives false and the plain label is used.
    exam = openExam(
      contestOf([sums('light', { intervalTime: 0.1 }, '12345,-25,3.5')], { init: { groupName: '' } }),
    )
    exam.disturbMode = 2
    await settle()
    const view = exam.template?.ui as Light
    const shown = () => {
      const { visible, narray = [] } = ObstacleView.instance ?? {}
      // The grid is full of changing digits; yellow marks the cells that hold the number, and the
      // rest are left out.
      return visible
        ? `[${narray.map(({ color, text }) => (color === '#fff000' ? text : '')).join('')}]`
        : seen(view)
    }
    expect(await film([800, 900, 900, 100], shown)).toEqual(['[12345]', '[-25]', '3.5', 'keys'])
  })

  test('are answered by the clock in a lightning group, but never after their part', async () => {
    sessionStorage.gameState = 'practice'
    const init = { matchTitle: 'Drell少年杯', groupName: '闪电算', partWaitTime: '60' }
    const blocks = [sums('light', {}, '1', '2', '3'), sums('light', {}, '4')]
    const view = await start<Light>(blocks, { init, timeLimits: 13_000 })
    expect(await film([850, 9000], () => view.countdownText.text)).toEqual(['10', '1'])
    await pass(13_000)
    // The first question is booked as "-" when its ten seconds end, at about 10.8 s. The part
    // closes at 13 s, before the second one's count-down can end, and nothing is booked for that
    // one, though the clock runs on to 22.85 s.
    expect(booked()).toEqual(['0:1:-:F'])
  })

  test('hide the part’s clock in a lightning group, though from no other kind of question', async () => {
    const init = { matchTitle: 'Drell少年杯', groupName: '闪电算' }
    await start([sums('light', {}, '1', '2'), sums('watch', { speed: -1 }, '3')], { init })
    const shown = []
    for (const index of [0, 1, 2]) {
      exam.go(index)
      await settle()
      shown.push(exam.timeNodeBG.visible)
    }
    expect(shown).toEqual([false, false, true])
  })

  test('wait for the service’s word in a lightning contest, with the count-down ended', async () => {
    // The first attempt to save fails and the later ones succeed, so the view has to stay locked
    // until a repeat gets through.
    const save = vi
      .spyOn(SApi, 'saveRoomReply')
      .mockRejectedValueOnce('offline')
      .mockResolvedValue({ err: 0 })
    const init = { matchTitle: 'Drell少年杯', groupName: '闪电算' }
    const view = await start<Light>(sums('light', {}, '1', '2'), { init })
    await pass(9850)
    // OK is pressed twice; the second press must not send the reply again, hence the single call
    // after 1500 ms.
    for (const key of [view.keyboardBtn1Node, view.keyboardBtnOkNode, view.keyboardBtnOkNode]) press(key)
    const state = () => [exam.current, view.isReplyLocked, save.mock.calls.length]
    expect(await film([1500, 1000], state)).toEqual([
      [0, true, 1],
      [1, false, 2],
    ])
    // The count-down had about a second left when OK was pressed. It ran out during the wait, yet
    // the typed reply stands, and the time is that of the press.
    expect([booked(), exam.partUseTime[0]]).toEqual([['0:1:1:T'], 9850])
  })

  test('halt on their strips, each in the colour of its sign', async () => {
    exam = openExam(contestOf([sums('light', {}, '120,-35')], { init: { groupName: '' } }))
    exam.disturbMode = 5
    await settle()
    const view = exam.template?.ui as Light
    // Spied on before the first number is prepared, because the strips can be had only from the
    // method's result.
    const getRoll = vi.spyOn(view, 'getRoll')
    await pass(50)
    await vi.waitFor(() => expect(getRoll).toHaveReturned(), 50_000)
    const strips: ReturnType<Light['getRoll']> = getRoll.mock.results[0].value
    const lit = () =>
      strips
        .flatMap(({ cells, color }) => (cells[0].color === color ? cells.map(({ text }) => text) : []))
        .join('')
    const shown = await film(Array(60).fill(100), () => seen(view) || lit())
    // Repeats are dropped, so only the order of the pictures counts. -35 appears as "35", because
    // the colour tells its sign.
    expect(shown.filter((each, k) => each !== shown[k - 1])).toEqual(['', '120', '', '35', '', 'keys'])
  })

  test('may have their time stepped, between a tenth and one and a half seconds', async () => {
    const view = await start<Light>(sums('light', {}, '1'))
    view.initSpeedBox()
    view.speedBox.visible = true
    const steps = [view.btn_left, view.btn_left_big, view.btn_right, view.btn_right_big, view.btn_right_big]
    const times = steps.map(button => {
      press(button)
      return view.time
    })
    // From 800 the small step takes 100 and the big one 1000: 700, then held at 100, then 200 and
    // 1200, and the last is held at 1500.
    expect([times, view.speedText.text]).toEqual([[700, 100, 200, 1200, 1500], '1.5'])
  })
})

describe('clearing the screen', () => {
  function solve(view: ClearScreen, slot: number, answer: string): void {
    press(view.quesItemContainer[slot].box)
    view.confirm(answer)
  }

  test('takes only the chosen sum’s answer, and ends with its part', async () => {
    const blocks = [sums('clearScreen', { quesNum: 5 }, '1,2', '3,4'), sums('clearScreen', {}, '5,6')]
    const view = await start<ClearScreen>(blocks)
    await pass(400)
    // No sum is chosen yet, so this reply brings only the message that asks for one.
    view.confirm('3')
    solve(view, 1, '3')
    // The second tap of a double one.
    view.confirm('')
    expect([messages(), view.resultWrongNode.visible]).toEqual([['请点击要作答的题目'], true])
    // Nothing is pressed before it: the sum in slot 1 stays chosen after a wrong answer. Only the
    // right answer is booked, and in the order of solving, so question 2 comes first.
    view.confirm('7')
    solve(view, 0, '3')
    expect([booked(), exam.intermissionBox.visible]).toEqual([['0:2:7:T', '0:1:3:T'], true])
  })

  test('the earlier scatter parts two sums that overlap, and leaves the others alone', async () => {
    const view = await start<ClearScreen>(sums('clearScreen', {}, '1,2', '3,4'))
    const [first, second] = view.quesItemContainer.map(({ box }) => box.set({ x: 0, y: 0 }))
    second.x = 500
    view.checkPosition1(0)
    expect([first.x, second.x]).toEqual([0, 500])
    second.set({ x: 10, y: 10 })
    view.checkPosition1(0)
    // It is enough to be clear of each other along one axis.
    const isApart =
      Math.abs(first.x - second.x) >= first.width || Math.abs(first.y - second.y) >= first.height
    expect(isApart).toBe(true)
  })

  test('books what was solved when the time is up', async () => {
    // One of two sums is solved before the limit; the other leaves no reply behind.
    solve(await start(sums('clearScreen', {}, '1,2', '3,4'), { timeLimits: 1000 }), 0, '3')
    await pass(1000)
    expect([booked(), exam.isFinished]).toEqual([['0:1:3:T'], true])
  })

  test('is booked after the honeycomb in the contest that has one', async () => {
    const view = await start<ClearScreen>(sums('clearScreen', {}, '1,2'), { init: { examTag: 'wzf-9' } })
    solve(view, 0, '3')
    const cells = [...view.schulteUI.gridList.values()].sort(
      (a, b) => Number(a.num.text) - Number(b.num.text),
    )
    press(cells[1])
    // The right cell, but tapped while the wrong one is still marked, so it does not count. Half a
    // second later the cells can be taken in rising order, and only then is the sum booked.
    press(cells[0])
    expect([cells[1].skin, cells[0].destroyed, booked()]).toEqual([cellSkins.wrong, false, []])
    await pass(500)
    cells.forEach(press)
    expect(booked()).toEqual(['0:1:3:T'])
  })
})

describe('the reaction count', () => {
  const operandCells = ({ gridList }: ReactionCount) =>
    [...gridList.values()]
      .filter(({ num }) => num.tag !== 'none')
      .sort((a, b) => Number(a.num.tag.split('_')[1]) - Number(b.num.tag.split('_')[1]))

  test('lights its operands in turn, and takes them only in their order', async () => {
    const view = await start<ReactionCount>(sums('reactionCount', { sortMode: 'positive' }, '3,8,3'))
    await pass(2100)
    const cells = operandCells(view)
    press(cells[1])
    press(cells[2])
    const { lit, wrong, plain } = cellSkins
    // By 2100 ms two cells are lit. Both taps come before the first operand's turn and are marked
    // wrong; 200 ms later each cell has back the look it had before. The third cell is refused
    // although it shows the same 3 as the first: the place counts, not the number.
    expect(await film([0, 200], () => cells.map(({ skin }) => skin))).toEqual([
      [lit, wrong, wrong],
      [lit, lit, plain],
    ])
    expect(cells.map(({ num }) => num.text)).toEqual(['3', '8', '3'])
    cells.forEach(press)
    expect([view.keyboardNode.visible, view.gridList.size]).toEqual([true, 0])
  })

  test('comes again for operands that the comb has no room for', async () => {
    const view = await start<ReactionCount>(
      sums('reactionCount', { sortMode: 'random' }, Array(20).fill(5).join()),
    )
    // The comb takes 18 of the twenty operands and then the other 2; the keypad waits for both
    // rounds. With "random" the cells may be tapped in any order, here backwards.
    for (const count of [18, 2]) {
      await pass(1200)
      expect([operandCells(view).length, view.keyboardNode.visible]).toEqual([count, false])
      operandCells(view).reverse().forEach(press)
    }
    expect(view.keyboardNode.visible).toBe(true)
  })
})

describe('listening', () => {
  const speak = vi.spyOn(SApi, 'onlineTtsV2')
  const asked = () => speak.mock.calls.map(([data]) => data.text_put)
  let heard: string[]
  /** How many plays go wrong before one works. */
  let stumbles: number
  const logged = () => errorLog.mock.calls.map(([{ content }]) => String(content).split(' ')[0])
  settings.speechHosts = ['first', 'second', 'third']

  beforeEach(() => {
    heard = []
    stumbles = 0
    // Set anew for each test, since some replace it. The reply names one clip per operand, split
    // by bars: "1200,-35" gives "1200|-35".
    speak.mockImplementation(async ({ text_put }) => String(text_put).replaceAll(',', '|'))
    // Each clip takes 300 ms.
    vi.spyOn(GApiCordovaAudio, 'create').mockImplementation(async url => {
      if (url.startsWith('first')) throw '加载失败'
      const backEnd = {
        load: async () => {},
        play(done: () => void, failed: (reason: string) => void) {
          // Noted before the outcome is known, so a play that goes wrong is in the list too.
          heard.push(url.split('?')[0])
          if (stumbles-- > 0) failed('busy')
          else timers.once(300, backEnd, done)
        },
        // A stopped clip loses its pending `done`, so it can't set off the next operand.
        stop: async () => timers.clearAll(backEnd),
        release: async () => {},
      }
      return new AudioClip('library', url, backEnd)
    })
  })

  test('speaks each operand with its gap, and nothing once it is stopped', async () => {
    const view = await start<Listen>(
      sums('listen', { intervalTime: 0.5, showQues: 'Y' }, '1200,-35', '1,2,3'),
    )
    const shown = () => (view.keyboardNode.visible ? 'keys' : view.questionTextNode.text)
    // The first clip starts at 500 ms and ends at 800; the gap of 500 brings the second at 1300,
    // and after 1600 and another gap the keys come at 2100.
    expect(await film([450, 50, 750, 50, 750, 50], shown)).toEqual(['', '1200', '1200', '-35', '-35', 'keys'])
    view.confirm('1165')
    await pass(700)
    view.hide()
    await pass(2000)
    // The second question was hidden 200 ms into its first clip, so "2" and "3" are never heard.
    expect([heard, shown()]).toEqual([['1200', '-35', '1'], ''])
  })

  test('a clip comes from the next host, and is played until it has been heard', async () => {
    speak.mockResolvedValueOnce('first/1|2')
    stumbles = 1
    const view = await start<Listen>(sums('listen', {}, '1,2'))
    await pass(500)
    await vi.waitFor(() => expect(exam.loadTips?.text).toBe('音频播放异常，正在重新播放...'), 50_000)
    await pass(800)
    // The first host fails to load and the second one's clip stumbles once, so it is played twice.
    // Only one report is sent for the two mishaps.
    expect([heard, logged()]).toEqual([['second/1', 'second/1', '2'], ['[]']])
    expect([exam.loadTips, view.keyboardNode.visible]).toEqual([undefined, true])
  })

  test('stored gears set the gap once they are offered, and the again button speaks anew', async () => {
    localStorage.speedFourArr = JSON.stringify(
      [1, 2, 3, 4, 0.1].map(value => ({ value, active: value === 2 })),
    )
    const view = await start<Listen>(sums('listen', {}, '1,2'))
    const [second, last] = ['btn_2', 'btn_5'].map(name => view.gearBox.child<Button>(name))
    view.initGearBox()
    expect([view.gearTime, second?.skin]).toEqual([2000, 'img/num_btn_2.png'])
    press(last)
    // Here a gear sets only the silence after a number; `time` keeps its value.
    expect([view.gearTime, second?.skin, view.time]).toEqual([100, 'img/num_btn.png', 3000])
    await pass(1400)
    press(view.btnAgainNode.set({ visible: true }))
    // Two clips of 300 ms with 100 ms after each take 800 ms, so speaking again can't include the
    // 500 ms wait of a fresh question.
    expect(await film([0, 900], () => view.keyboardNode.visible)).toEqual([false, true])
    expect(heard).toEqual(['1', '2', '1', '2'])
  })

  test('the older request speaks each question at its pace, and tells of an empty reply', async () => {
    // The newer request never answers, so its speech can't mix with what the older one brings.
    speak.mockReturnValue(new Promise(() => {}))
    const ask = vi.spyOn(SApi, 'onlineTts').mockResolvedValueOnce('').mockResolvedValue('a|b')
    await start([sums('listen', { speed: 'slow' }, '1,2'), sums('listen', {}, '3,4')])
    const load = vi.spyOn(loader, 'load').mockResolvedValueOnce(undefined as never)
    localStorage.txsSpeed = 2
    await exam.questionTextToSpeech()
    // A speed named by the question is used as it is; the question without one is asked for at
    // "medium", with 2 stored.
    expect(ask.mock.calls.map(([{ text, spd }]) => `${text} ${spd}`)).toEqual(['1,2 slow', '3,4 medium'])
    expect(post).toHaveBeenCalledWith('alert', '合成音频错误，返回数据为空，text_put：1,2')
    expect(exam.questionAudios.map(({ generated }) => generated)).toEqual([false, true])
    expect(load).toHaveBeenCalledWith(['a', 'b'].map(url => ({ url, type: 'sound' })))
  })

  test('an audio element that fails moves its question and the later ones to the next host', async () => {
    speak.mockReturnValue(new Promise(() => {}))
    await start(sums('listen', {}, '1', '2', '3'))
    // The address holds plain text instead of sound, so a real audio element fails on it without
    // any network.
    for (const { list } of exam.questionAudios) list[0].url = 'data:,first'
    const urls = () => exam.questionAudios.map(({ list }) => list[0].url?.slice('data:,'.length))
    const loading = new Promise<void>((done, fail) => exam.loopLoadAudio(done, fail, exam.questionAudios[1]))
    await expect(loading).rejects.toBe('音频加载失败')
    // Only the question that failed and those after it move on; the earlier one keeps its host
    // until `replaceAudioUrl(0)` moves them all.
    expect([urls(), logged()]).toEqual([['first', 'second', 'second'], ['[H5音频错误]']])
    expect(messages()).toEqual([expect.stringMatching(/；正在重试\.\.\.$/)])
    exam.replaceAudioUrl(0)
    expect([urls(), exam.resetAudioIdx]).toEqual([['second', 'third', 'third'], 2])
  })

  test('speech is asked for a few questions ahead, one after the other', async () => {
    await start([sums('watch', { speed: -1 }, '1', '2', '3'), sums('listen', {}, '4', '5', '6', '7')])
    // The watch questions need no speech, so the first request is for "4". The next follows at
    // 2000 ms, and "7" is still not asked for after six seconds.
    expect(await film([1950, 50, 4000], asked)).toEqual([['4'], ['4', '5'], ['4', '5', '6']])
  })

  test('a reply that lacks a clip is asked for again, and in the end the student is offered a reload', async () => {
    // One clip for two operands counts as a failure. The first two failures are only counted; the
    // third finds the patience of two used up and brings the reload button. The fourth reply has a
    // clip too many, which is never played.
    for (let k = 0; k < 3; k++) speak.mockResolvedValueOnce('1')
    speak.mockResolvedValueOnce('1|2|surplus')
    const view = await start<Listen>(sums('listen', {}, '1,2'))
    const cover = () => [view.loadingNode.visible, view.reloadAudiosNode.visible]
    expect(await film([2500, 2000], cover)).toEqual([
      [true, false],
      [true, true],
    ])
    await pass(3000)
    expect([asked().length, heard, view.loadingNode.visible, exam.loadTips]).toEqual([
      4,
      ['1', '2'],
      false,
      undefined,
    ])
  })

  test('a request without a reply is given up after ten seconds', async () => {
    const detach = vi.fn()
    // The request hands out its handle through `hook` and then stays silent; letting go of that
    // handle is part of giving up.
    speak.mockImplementationOnce((_, hook) => new Promise(() => hook({ detach })))
    await start(sums('listen', {}, '7'))
    expect(await film([9950, 50], () => asked().length)).toEqual([1, 2])
    expect(detach).toHaveBeenCalledOnce()
  })
})
