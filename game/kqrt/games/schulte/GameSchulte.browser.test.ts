/*
 * Plays the honeycomb game in a browser through its real windows, with a made-up exam that records
 * what is booked. `start` replaces the running game by a new one on the numbers 7, 5, 8, 6, and
 * `pass` lets the game's time run, so the waits in the tests are set just below or above the
 * game's own delays. Windows, `GameData` and `localStorage` outlive a single test, which is why
 * each test ends with a clean-up.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { Label, loader, stage } from '#stage'
import { packages, uiRoot } from '#stage/packages'
import { UI_LabaComponent, UI_NumberStepper } from '../../bindings/common.ts'
import { LoadingBinder, UI_LoadFrame } from '../../bindings/Loading.ts'
import { UI_AnswerBox, UI_BeeBox } from '../../bindings/schulteGame.ts'
import { GApi } from '../../GApi/GApi.ts'
import { examOf, prepareGames, seen, settingOf, tapOn } from '../testing.ts'
import { Dispatcher } from '../utils/Events/Dispatcher.ts'
import { EventName } from '../utils/Events/EventName.ts'
import { NumberStepper } from '../utils/NumberStepper.ts'
import { GameData, race } from './GameData.ts'
import { GameSchulte } from './GameSchulte.ts'
import { GameWindow } from './GameWindow.ts'
import { SchulteSceneView } from './SchulteSceneView.ts'

let pass: (ms: number) => Promise<void>
let game: GameSchulte
/**
 * Shared by the whole file. The first test expects exactly one call, so a test that posts must not
 * be put before it.
 */
const posted = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)

beforeAll(async () => {
  pass = await prepareGames()
  stage.addChild(uiRoot)
})

// Progress left in `localStorage` would make the next test resume a partly solved block, and
// leftover questions would stay with the scene.
afterEach(() => {
  game.hide()
  localStorage.clear()
  GameData.inst.gameType = 1
  if (SchulteSceneView.gameview) SchulteSceneView.gameview.questions = []
})

/** Four cells, flown in unless there is no time for it. */
async function start(setting = {}, { isPractice = false, wait = 2000 } = {}) {
  const exam = examOf([7, 5, 8, 6], isPractice)
  // The old game has to let go of its event handlers, or it would answer the taps of the new one
  // too.
  game?.hide()
  game = new GameSchulte(exam)
  // A sanction of 0.5 seconds lies below the default of 1300 ms, so by default a wrong tap blocks
  // its own cell only.
  game.start(settingOf({ totalNum: 4, schulteLevel: 0, errorSanctionTime: 0.5, ...setting }))
  // The longest flight takes just under 2 seconds, so after the default wait the cells are in
  // place.
  await pass(wait)
  return exam
}

const cells = () => seen(UI_BeeBox)
const cell = (number: number) => cells().find(({ info }) => info.text === String(number))
/**
 * All cells are looked up before the first tap, so a number may be listed twice even if its cell
 * changes in between.
 */
const tapCells = (...numbers: number[]) => numbers.map(cell).forEach(tapOn)
const texts = () => seen(Label).map(({ text }) => text)
const gameWindow = () => GameWindow.s_instance as GameWindow

test('each right tap books its item, and the block ends 600 ms after the last', async () => {
  const exam = await start({ schulteSort: 'desc' })
  expect(texts()).toContain('从大到小依次点击')
  tapCells(8, 7, 6, 5)
  // Pairs of index in the exam and number: 8 is third in 7, 5, 8, 6, hence 2.
  expect(exam.booked.map(({ idx, ua }) => [idx, ua])).toEqual([
    [2, 8],
    [0, 7],
    [3, 6],
    [1, 5],
  ])
  // The four taps fall in the same moment, so the time booked is just the wait of 2000 ms.
  expect([exam.useTime, localStorage.schulteDelete]).toEqual([2000, '[1,2,3,4]'])
  // 550 ms is still short of the delay of 600; the next 100 go past it.
  await pass(550)
  expect(exam.nextQuestion).not.toHaveBeenCalled()
  await pass(100)
  expect([exam.nextQuestion.mock.calls, localStorage.schulteDelete]).toEqual([[[4]], undefined])
  // A contest that ends here leaves this view on screen.
  expect(seen(UI_AnswerBox).length).toBe(0)
  expect(posted.mock.calls).toEqual([['antiAddictionStop']])
})

test('a short sanction blocks the wrong cell only, a long one all cells', async () => {
  let exam = await start()
  // 5 is due first, so the first 6 is wrong. The second 6 meets a cell that still looks wrong and
  // is ignored, which leaves one booking.
  tapCells(6, 5, 6)
  expect(exam.booked).toHaveLength(1)
  await pass(1350)
  tapCells(6)
  expect(exam.booked).toHaveLength(2)

  exam = await start({ errorSanctionTime: 2 }, { isPractice: true })
  tapCells(6)
  // 500 of the 2000 ms are over, so the tip names 1.5 seconds. The later 1550 bring the total to
  // 2050, past the end of the sanction.
  await pass(500)
  tapCells(5)
  expect([exam.booked, texts()]).toEqual([[], expect.arrayContaining(['延时中，1.5 秒后，继续游戏...'])])
  await pass(1550)
  tapCells(5)
  expect(exam.booked).toHaveLength(1)
})

test("a reload and the window's own restart keep what is solved; a time-out does not", async () => {
  await start()
  tapCells(5)
  const exam = await start()
  tapCells(6)
  tapOn(gameWindow().mainWindow.btnClose)
  await pass(2000)
  // The second exam gets only the 6, as the 5 was booked in the first; 7 and 8 are the two cells
  // left.
  expect([exam.booked.map(({ ua }) => ua), cells().length]).toEqual([[6], 2])
  game.lastOver()
  await start()
  expect(cells()).toHaveLength(4)
})

test('a resumed block without open cells ends at once', async () => {
  localStorage.schulteDelete = '[1,2,3,4]'
  // 50 ms is far less than the usual 600 after a last tap, so the block must end without that
  // delay.
  const exam = await start({}, { wait: 50 })
  expect([exam.booked, exam.nextQuestion.mock.calls]).toEqual([[], [[4]]])
})

test('hidden before its first frame, the game never starts', async () => {
  await start({}, { wait: 0 })
  game.hide()
  await pass(100)
  expect(texts()).toEqual([])
})

test('the race bar ends the block as lost', async () => {
  GameData.inst.gameType = race
  GameData.inst.gameRaceTime = 2000
  const exam = await start({}, { wait: 1050 })
  expect(gameWindow().mainWindow.bar.value).toBeCloseTo(50, 0)
  // 1050 + 1100 ms exceed the race time of 2000. The block ends through the same call as a solved
  // one; only `bWin` differs.
  await pass(1100)
  expect([exam.nextQuestion.mock.calls, GameData.inst.bWin]).toEqual([[[4]], false])
})

test("the scene's own questions are answered on the keypad, and three wrong answers lose", async () => {
  await start()
  const scene = SchulteSceneView.gameview as SchulteSceneView
  const { answerBox } = gameWindow()
  scene.questions = Array.from({ length: 4 }, () => ({ q: '3,*4', a: 12 }))
  // The entries are 12, 13, 13, 13: one right and three wrong. The second OK each time meets the
  // locked keypad and must not count.
  for (const digit of [2, 3, 3, 3]) {
    answerBox.onClickNumBtn(1)
    answerBox.onClickNumBtn(digit)
    answerBox.onClickOkBtn()
    answerBox.onClickOkBtn()
    await pass(1200)
  }
  expect([scene.qright, scene.qwrong, scene.loseBox.visible]).toEqual([1, 3, true])
  await pass(500)
  tapOn(scene.lose.child('btn_replay'))
  expect([scene.qwrong, scene.loseBox.visible]).toEqual([0, false])
})

test("the window's own round ends in its result panel", async () => {
  await start()
  const window = gameWindow()
  const option = new Label().set({ name: 'option_7' })
  window.answerNum = 7
  // Puts the round at its last question, so that this one answer ends it.
  window.queIndex = GameData.inst.totalQuestionNum
  option.on('click', window, window.onCLickAnswer).event('click', { target: option })
  await pass(3100)
  const { losePanel } = window.mainWindow
  expect([window.qright, losePanel.visible, losePanel.cWin.page]).toEqual([1, true, 1])
})

test('OK on an empty keypad sends nothing, and its lock opens also without the sound', async () => {
  await start()
  const { answerBox } = gameWindow()
  const answered = vi.fn()
  const base = document.querySelector('base') as HTMLBaseElement
  Dispatcher.addEventListener(EventName.QUESTION_ANSWER, answered, answered)
  // The sound has a relative address, so another base makes its loading fail. The base is put back
  // right after OK.
  base.href = '/nowhere/'
  answerBox.onClickOkBtn()
  base.href = '/game/kqrt/'
  expect([answerBox.locked, answered.mock.calls]).toEqual([true, []])
  await expect.poll(() => answerBox.locked).toBe(false)
})

test('the stepper wraps round its texts, and else stops at its bounds', async () => {
  await start({}, { wait: 0 })
  const ui = UI_NumberStepper.createInstance()
  const stepper = new NumberStepper(ui)
  stepper.initWith(2, 3, 9)
  ui.btnAdd.event('click')
  expect(ui.labNum.text).toBe('3')
  stepper.initWithTips(['a', 'b', 'c'])
  // One step back from the first text leads to the last.
  ui.btnSub.event('click')
  expect(ui.labNum.text).toBe('c')
})

test('the components that no game opens are whole too', async () => {
  // Also needed when this test runs alone: the constructor binds the common package, and the
  // clean-up hides `game`.
  await start({}, { wait: 0 })
  await loader.load([{ url: 'fui/Loading.atlas', type: 'bytes' }, 'fui/Loading_atlas0.png'])
  packages.add('fui/Loading')
  LoadingBinder.bindAll()
  expect([UI_LoadFrame.createInstance().loading.width, UI_LabaComponent.createInstance().laba.width]).toEqual(
    [160, 120],
  )
})
