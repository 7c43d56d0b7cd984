/*
 * Plays whole relay rounds on a test stage and checks what the board and the exam show at chosen
 * moments. Each test opens a round with its own options, lets time pass, and reads positions,
 * visibility and state. The expected places follow from a start at x 218 and a step of 200 for
 * each right answer.
 */
import { expect, test, vi } from 'vitest'
import { stage } from '#stage'
import { point, tap } from '#stage/testing'
import { type DuelOptions, playRelay, tell } from '../../../workbench/classroom/duelStage.ts'
import { Game } from '../Game.ts'
import { $_RANK } from '../state/round.ts'
import { Relay } from './Relay.ts'
import { useDuelStage } from './testing.ts'

const { pass } = useDuelStage()

async function open(options: DuelOptions) {
  const exam = await playRelay(options)
  // Gives the board a moment to be set up before it is read. The check of the class also narrows
  // the type for the tests.
  await pass(50)
  const board = exam.gameTemplate
  if (!(board instanceof Relay)) throw new Error('The exam plays no relay race')
  return { board, exam }
}

test('the camera follows the own runner, and the race runs on under the end screen', async () => {
  const { board, exam } = await open({ isRunning: true, classmates: 0 })
  tell('SERVER_PUSH_ROOM_RANK', [{ userId: 7, qright: 19 }])
  await pass(1100)
  // After 19 right answers the runner stands at 218 + 19 * 200 = 4018. The finishing line of 20
  // questions is at 4218, is 115 wide and has 200 behind it, so the scene ends at 4533. The camera
  // stops at that edge, at -2613, although centring the runner would need -3058.
  expect([board.studentContainers.get(7)?.x, board.gameBox.x]).toEqual([4018, 1920 - (4218 + 115 + 200)])
  const stop = vi.spyOn(board, 'stopBackgroundMusic')
  exam.rankEnds()
  expect(stop).not.toHaveBeenCalled()
})

test('whoever comes back with a mistake to repeat finds the finishing line where it was', async () => {
  const questions = [{ t: 'plus', q: '3,7', a: '10' }]
  const templates = { group: 'watch', id: 'watch', wQueRedoTime: 1 }
  const { board, exam } = await open({ isRunning: true, classmates: 0, blocks: [{ questions, templates }] })
  exam.confirm('9')
  // The wrong answer adds a repeat, so the exam has 2 questions. A board made anew, as on coming
  // back, still counts 1 and puts its line at 218 + 200 = 418.
  expect([exam.questions.length, board.finishlLine.x, new Relay([]).finishlLine.x]).toEqual([2, 418, 418])
})

test('a race shows no lives, and mistakes end it for nobody', async () => {
  const { exam } = await open({ isRunning: true, classmates: 0, lives: 1 })
  exam.gameAction?.confirm('0')
  // Long enough for the feedback to end and the exam to move on. With its single life lost, the
  // student still gets the question with index 1.
  await pass(5000)
  expect([exam.current, exam.due().task]).toEqual([1, 'question'])
})

test('a race that is closed during its countdown neither starts nor announces a question', async () => {
  const { board, exam } = await open({ classmates: 0 })
  expect(board.startStrip.visible).toBe(true)
  exam.webSocketHandle('handleRankFinish', [])
  // The countdown would take 3.5 seconds, so a start that had not been called off would have
  // happened by now.
  await pass(7000)
  expect([board.countDownFinished, exam.notice.visible, exam.rankEnd?.visible]).toEqual([false, false, true])
})

test('the bar with the question hides no name and no arrow, and no pin sticks out behind it', async () => {
  const { board, exam } = await open({ isRunning: true, classmates: 4 })
  const { y = 0, height = 0 } = exam.gameAction?.qLabelBox ?? {}
  expect(board.startStrip.visible).toBe(false)
  const runners = [...board.studentContainers.values()]
  expect(Math.min(...runners.map(runner => runner.y))).toBe(300)
  for (const runner of runners) {
    // Only the runner being followed has an arrow, so each is followed in turn before its signs
    // are measured. Their y counts from the runner and is added to the runner's own.
    board.lockViewToUser(runner.userId)
    const signs = [runner.nameLabel, board.studentSelectedArrows.get(runner)]
    for (const sign of signs) expect(runner.y + (sign?.y ?? 0)).toBeGreaterThan(y + height)
  }
})

test('a teacher drags the track, follows a runner by a tap, and switches the ranking off', async () => {
  // Set before the round opens, because the board reads the view while it is being made.
  Object.assign($_RANK, { viewPoint: 'teacher' })
  const { board, exam } = await open({ isRunning: true, classmates: 1 })
  point('pointerdown', 1000, 900)
  point('pointermove', 950, 800)
  point('pointerup', 950, 800)
  await pass(50)
  // The pointer moved 50 to the left and 100 up, but the track follows only sideways.
  expect([board.gameBox.x, board.gameBox.y]).toEqual([-50, 0])

  // The drag has moved the scene by -50, so the runner at 218 is now found at 168 on the stage.
  // Following it brings the camera back to 0, the left edge of the scene.
  tap(218 - 50, 600)
  await pass(50)
  expect([board.lockUserId, board.gameBox.x, board.studentSelectedArrows.size]).toEqual([3001, 0, 1])

  const { modeCheckBox } = board
  expect(modeCheckBox.y + modeCheckBox.displayHeight).toBeLessThan(exam.gameAction?.qLabelBox.y ?? 0)
  expect([exam.rank?.visible, exam.studentInfoLabel?.visible]).toEqual([true, true])
  const { x, y } = board.rankCheckBox.toStage({ x: 25, y: 25 })
  tap(x, y)
  expect([exam.rank?.visible, exam.studentInfoLabel?.visible]).toEqual([false, false])
})

test('the music rests while the page is hidden, and a round that is over stays without', async () => {
  const { musicSettings } = $_RANK
  const onlyMusic = { clickSound: false, resultSound: false, backgroundSound: true }
  Object.assign($_RANK, { musicSettings: { student: onlyMusic } })
  vi.spyOn(Game, 'audioResume').mockImplementation(done => done?.())
  const { board } = await open({ isRunning: true, classmates: 0 })
  const music = board.bgmSound
  if (!music) throw new Error('The race has no music')
  let isPlaying = false
  const set = (value: boolean) => () => {
    isPlaying = value
  }
  // The fake music only keeps a flag, so the test needs no real sound and can tell at any time
  // whether it would be heard.
  vi.spyOn(music, 'playing').mockImplementation(() => isPlaying)
  vi.spyOn(music, 'play').mockImplementation(set(true))
  for (const name of ['pause', 'stop'] as const) vi.spyOn(music, name).mockImplementation(set(false))
  board.checkAndUpdateBackgroundMusic()
  const hidden = vi.spyOn(document, 'hidden', 'get')
  const turn = (isHidden: boolean) => {
    hidden.mockReturnValue(isHidden)
    stage.event(isHidden ? 'hidden' : 'shown')
    return isPlaying
  }
  expect([isPlaying, turn(true)]).toEqual([true, false])
  // A check of the settings while the page is hidden must not start the music; only showing the
  // page does.
  board.checkAndUpdateBackgroundMusic()
  expect([isPlaying, turn(false)]).toEqual([false, true])
  board.stopBackgroundMusic()
  // Once stopped for good, the music doesn't come back when the page is shown again.
  expect([turn(true), turn(false)]).toEqual([false, false])
  vi.restoreAllMocks()
  Object.assign($_RANK, { musicSettings })
})

/** Two levels of 20 seconds: 6.5 to 26.5 and 33 to 53. */
const inLevels = () => {
  const time = { levelName: '', minute: 0, second: 20, temCount: 1 }
  const set = [time, time]
  const levelSettings = {
    levelCount: 2,
    grassTime: 5,
    minute: 0,
    second: 0,
    rule1: 1,
    loopType: '',
    set,
  } as const
  const blocks = [1, 2].map(levelIndex => ({
    templates: { group: 'watch', id: 'watch', levelIndex },
    questions: [1, 2].map(a => ({ t: 'plus', q: `${a},0`, a: `${a}` })),
  }))
  return { blocks, game: { gameType: 'relay', mode: 'level', levelSettings } } as const
}

// The second number is how long the round has run. After 10 seconds 16.5 are left of the first
// level, shown rounded up as 0:17; after 40 there are 13 left of the second. At 30 the rest is on,
// and the exam already stands at index 2, the first question of the next level.
test.each([
  ['in a level', 10, [0, '0:17', false, false]],
  ['in the rest', 30, [2, '', true, false]],
  ['in the next level', 40, [2, '0:13', false, false]],
  ['after the last', 60, [-1, '', false, true]],
])('who comes back into a race in levels %s is where the class is', async (_, begun, expected) => {
  const { exam } = await open({ ...inLevels(), begun, isRunning: true, classmates: 0 })
  await pass(100)
  const { timeNode, notice, current, isAnswerDisabled } = exam
  // Cuts off the four characters in front of the time.
  const left = timeNode.visible ? timeNode.text.slice(4) : ''
  expect([current, left, notice.visible, isAnswerDisabled]).toEqual(expected)
})
