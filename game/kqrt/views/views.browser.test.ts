import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { AudioClip } from '#shared/audio/AudioClip'
import { type Sprite, startStage, timers } from '#stage'
import { holdTime, tap } from '#stage/testing'
import type { Exam } from '../exam/Exam.ts'
import { openExam } from '../exam/testing.ts'
import { viewClasses } from '../exam/views.ts'
import { GApi, GApiCordovaAudio } from '../GApi/GApi.ts'
import { type Block, type ContestOptions, contestOf } from '../model/testing.ts'
import { SApi } from '../SApi/SApi.ts'
import { Notice } from '../widgets/Notice.ts'
import { cellSkins } from './honeycomb/cells.ts'
import {
  type BeadToDigit,
  type ClearScreen,
  type Light,
  type Listen,
  type Memory,
  ObstacleView,
  type ReactionCount,
  type Watch,
  type WatchBead,
} from './index.ts'

const post = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
vi.spyOn(SApi, 'saveRankLiveData').mockResolvedValue({})
vi.spyOn(SApi, 'submitErrLog').mockResolvedValue({})
vi.spyOn(Notice.prototype, 'show').mockResolvedValue()

let exam: Exam
let pass: (ms: number) => Promise<void>
beforeAll(async () => {
  await startStage({ background: '#000000', renderScale: 0.1 })
  pass = holdTime()
  // It needs its packages.
  viewClasses.gameSchulte = undefined
  vi.spyOn(timers, 'now').mockImplementation(() => Math.round(timers.time))
})
beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  vi.clearAllMocks()
})
afterEach(() => exam.destroy())

const sums = (group: string, setting: object, ...texts: string[]): Block => ({
  questions: texts.map(q => ({ q, a: String(q.split(',').reduce((sum, item) => sum + Number(item), 0)) })),
  setting: { group, ...setting },
})

const settle = () => new Promise(done => setTimeout(done))

/** Gives the first view, just started. */
async function start<View>(blocks: Block | Block[], options?: ContestOptions): Promise<View> {
  exam = openExam(contestOf([blocks].flat(), options))
  await settle()
  return exam.template?.ui as View
}

function press(node: Sprite | undefined): void {
  const { x = 0, y = 0 } = node?.toStage({ x: node.width / 2, y: node.height / 2 }) ?? {}
  tap(x, y)
}

/** What `read` gives after each of these spans. */
async function film<Value>(spans: number[], read: () => Value): Promise<Value[]> {
  const values: Value[] = []
  for (const span of spans) {
    await pass(span)
    values.push(read())
  }
  return values
}

const booked = () => exam.replies.map(({ id, u, r, modeIndex }) => `${modeIndex}:${id}:${u}:${r}`)
const messages = () =>
  post.mock.calls.flatMap(([method, text]) => (method === 'message' ? JSON.parse(String(text)).message : []))

test('beads are flashed for the time of the gear, which may change on the way', async () => {
  const view = await start<BeadToDigit>(sums('beadToDigit', {}, '36,-1205,7', '1'))
  const rods = () =>
    view.beads.map(({ columns, operator }) => `${operator?.text ?? ''}${columns.length}`).join()
  expect(await film([950, 50], rods)).toEqual(['2', '4'])
  press(view.gearBox.child('btn_1'))
  expect(await film([950, 50, 350, 50], rods)).toEqual(['4', '1', '1', ''])
})

test('a remembered number has to be typed digit for digit', async () => {
  const view = await start<Memory>(sums('memory', {}, '4096', '7', '8'))
  const shown = () => (view.keyboardNode.visible ? 'keys' : view.questionTextNode.text)
  expect(await film([950, 50], shown)).toEqual(['4,096', 'keys'])
  view.confirm('4096.0')
  expect([booked(), exam.partUseTime[0]]).toEqual([['0:1:4096.0:F'], 1000])
})

test('a column rises through the band, and may be answered on its way', async () => {
  const view = await start<Watch>([
    { ...sums('watch', { speed: 50 }, '1200,-35'), part: 1 },
    { ...sums('watch', { speed: -1, isHorizontal: true }, '1200,-35'), part: 1 },
  ])
  await pass(1000)
  expect([view.questionRenderingText.text, Math.round(view.sprite.y)]).toEqual(['1,200\n-35', 540])
  view.confirm('1165')
  await pass(1000)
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
    expect([frames, view.gearBox.visible]).toEqual([['', '1,234', '1,234', '', '-5', '-5'], false])
    await pass(50)
    expect([seen(view), view.gearBox.visible, exam.speedNum]).toEqual(['keys', true, 800])
  })

  test('stand still in the grid, or plainly where it can’t hold them', async () => {
    exam = openExam(
      contestOf([sums('light', { intervalTime: 0.1 }, '12345,-25,3.5')], { init: { groupName: '' } }),
    )
    exam.disturbMode = 2
    await settle()
    const view = exam.template?.ui as Light
    const shown = () => {
      const { visible, narray = [] } = ObstacleView.instance ?? {}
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
    expect(booked()).toEqual(['0:1:-:F'])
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
    view.confirm('3')
    solve(view, 1, '3')
    expect([messages(), view.resultWrongNode.visible]).toEqual([['请点击要作答的题目'], true])
    view.confirm('7')
    solve(view, 0, '3')
    expect([booked(), exam.intermissionBox.visible]).toEqual([['0:2:7:T', '0:1:3:T'], true])
  })

  test('books what was solved when the time is up', async () => {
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

  beforeEach(() => {
    heard = []
    speak.mockImplementation(async ({ text_put }) => String(text_put).replaceAll(',', '|'))
    // Each clip takes 300 ms.
    vi.spyOn(GApiCordovaAudio, 'create').mockImplementation(async url => {
      const backEnd = {
        load: async () => {},
        play(done: () => void) {
          heard.push(url.split('?')[0])
          timers.once(300, backEnd, done)
        },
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
    expect(await film([450, 50, 750, 50, 750, 50], shown)).toEqual(['', '1200', '1200', '-35', '-35', 'keys'])
    view.confirm('1165')
    await pass(700)
    view.hide()
    await pass(2000)
    expect([heard, shown()]).toEqual([['1200', '-35', '1'], ''])
  })

  test('speech is asked for a few questions ahead, one after the other', async () => {
    await start([sums('watch', { speed: -1 }, '1', '2', '3'), sums('listen', {}, '4', '5', '6', '7')])
    expect(await film([1950, 50, 4000], asked)).toEqual([['4'], ['4', '5'], ['4', '5', '6']])
  })

  test('a reply that lacks a clip is asked for again, and in the end the student is offered a reload', async () => {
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

  test('a request without a reply is given up after twenty seconds', async () => {
    const detach = vi.fn()
    speak.mockImplementationOnce((_, hook) => new Promise(() => hook({ detach })))
    await start(sums('listen', {}, '7'))
    expect(await film([19_950, 50], () => asked().length)).toEqual([1, 2])
    expect(detach).toHaveBeenCalledOnce()
  })
})
