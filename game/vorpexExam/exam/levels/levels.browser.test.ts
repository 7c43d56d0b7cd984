/*
 * Plays rounds in levels on a real Exam, in a class and in a practice. The helpers write the round
 * into the shared $_RANK before the exam is opened; then time is passed, the tablet put to sleep
 * or a room event handed in, and the question on screen is compared with the clock or notice
 * beside it. Class rounds are placed by a start time in the past, so the expected seconds follow
 * from the level times given at useClass. Practices read their questions from the session data
 * instead.
 */
import { expect, test, vi } from 'vitest'
import { clock } from '#common/clock'
import { sessionData } from '#common/storage'
import { type RoomDetail, readRoomDetail } from '#common/wire/room'
import { stage } from '#stage'
import { SApi } from '../../SApi/SApi.ts'
import { handleReconnect } from '../../socket/roomEvents.ts'
import { wsManager } from '../../socket/wsManager.ts'
import { $_GET } from '../../state/address.ts'
import { $_RANK } from '../../state/round.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import type { Exam } from '../Exam.ts'
import { open, part, pass, posted, reported, sleep, tip } from '../testing.ts'

const names = ['第一关', '第二关', '第三关']

/**
 * Each level gets two questions, so level 1 holds the indexes 0 and 1, level 2 holds 2 and 3, and
 * level 3 holds 4 and 5. The tests below tell the level by these indexes.
 */
function useLevels(second: number, rule1 = 1, levelCount = 2): void {
  const set = names.slice(0, levelCount).map(levelName => ({ levelName, minute: 0, second, temCount: 1 }))
  const levelSettings = { levelCount, grassTime: 5, minute: 0, second: 0, rule1, loopType: 'all', set }
  const questions = set.map((_, i) => part('watch', 2, { levelIndex: i + 1 }))
  Object.assign($_RANK, { gameSettings: { mode: 'level', levelSettings }, questions })
}

/** Three levels of 20 seconds each, begun so many seconds ago: 3 to 23, 29.5 to 49.5 and 56 to 76. */
function useClass(begun: number): void {
  // Between two levels lie 6.5 seconds: the rest of 5 from grassTime and 1.5 for the notice that
  // follows it.
  useLevels(20, 1, 3)
  Object.assign($_RANK, { starttime: getDateTimeCurrent() - 1000 * begun })
}

/** Which question is on screen, and what stands beside or over it. */
const scene = (exam: Exam): string => {
  // slice(4) cuts off the four characters of "倒计时：", which leaves "0:13". Without a visible
  // countdown the tip on screen is taken.
  const { notice, timeNode } = exam
  const rest = notice.intermissionText.text.match(/\d+/)?.[0]
  const announced = notice.intermissionBox.visible ? `rest ${rest}` : 'notice'
  const left = (timeNode.visible && timeNode.text.slice(4)) || tip(exam)
  return `${exam.current} ${exam.isPkEnded ? 'ended' : notice.visible ? announced : left}`
}

/**
 * Call it after the questions are set: it turns the blocks in $_RANK into flat lists with one
 * template per question. Each block also becomes a part whose temIndex matches its level, since
 * every level here has a temCount of 1; refills are chosen by that.
 */
function usePractice(): void {
  const { questions: blocks } = $_RANK
  sessionData.set('questions', JSON.stringify(blocks.flatMap(({ questions }) => questions)))
  sessionData.set(
    'templates',
    JSON.stringify(blocks.flatMap(({ questions, templates }) => questions.map(() => templates))),
  )
  Object.assign($_GET, { mode: 'test' })
  const parts = blocks.map(({ templates }, temIndex) => ({ templates, temIndex, qparams: {} }))
  Object.assign($_RANK, { mode: 'test', parts })
}

async function answer(exam: Exam): Promise<void> {
  exam.confirm('0')
  exam.confirmDone()
  await pass(50)
}

// The level ends after 3 seconds, so at 4 one second of the rest is gone and 4 are left. The rest
// ends at 8, the notice at 9.5 and the second level at 12.5, which the looks at 8, 10 and 13
// seconds fall behind.
test('a level ends with its time, the next follows a rest, and the round ends with the last', async () => {
  useLevels(3)
  const exam = await open()
  const { notice } = exam
  expect(exam.timeNode.text).toBe('倒计时：0:03')
  await pass(4000)
  expect([exam.current, exam.timeNode.visible, notice.intermissionText.text]).toEqual([
    2,
    false,
    '第二关还有 4 秒即将开始，准备好了吗！',
  ])
  await pass(4000)
  expect([notice.visible, notice.intermissionBox.visible, notice.modeNameNode.text]).toEqual([
    true,
    false,
    '第二关',
  ])
  await pass(2000)
  expect([notice.visible, exam.view?.visible, exam.isPkEnded]).toEqual([false, true, false])
  await pass(3000)
  expect(exam.isPkEnded).toBe(true)
})

// Four answers are given in all, two in each level; only by rule 2 does the last report carry the
// end mark.
test.each([
  [1, undefined],
  [2, 'T'],
])(
  'by rule %d, who is through early has all of the next level, and the last answer ends with %s',
  async (rule1, isEnd) => {
    useLevels(3, rule1)
    const exam = await open()
    await answer(exam)
    await answer(exam)
    await pass(7000)
    expect([exam.current, exam.timeNode.text]).toEqual([2, '倒计时：0:03'])
    await answer(exam)
    await answer(exam)
    expect(reported.mock.calls.map(([report]) => report.isEnd)).toEqual([
      undefined,
      undefined,
      undefined,
      isEnd,
    ])
  },
)

// The first level is left unanswered, so no answer leads up to question 2. Its speech has to be
// asked for when the level's time runs out.
test('the speech of a level that time leads to is loaded during the rest', async () => {
  useLevels(3)
  const spoken = vi.spyOn(SApi, 'onlineTts').mockResolvedValue('sounds/next.mp3|sounds/right.mp3')
  Object.assign($_RANK, { questions: [$_RANK.questions[0], part('listen', 2, { levelIndex: 2 })] })
  const exam = await open()
  await pass(4000)
  await expect.poll(() => exam.findAudios(2)?.loaded).toBe(true)
  expect([exam.current, exam.notice.intermissionBox.visible]).toEqual([2, true])
  spoken.mockRestore()
})

test('a student comes back behind the last answer, not into a level that is over', async () => {
  useLevels(3)
  const exam = await open({ qtotal: 1, results: '[{"i":2,"a":"T"}]' })
  expect(exam.current).toBe(3)
})

/**
 * The answers count as given 5 seconds after the round's start, well before the first level would
 * end at 23.
 */
const answers = (...indexes: number[]) => ({
  qtotal: indexes.length,
  results: JSON.stringify(indexes.map(i => ({ i, a: 'T', t: $_RANK.starttime + 5000 }))),
})

// What is left is rounded up: at 40 the second level has 9.5 seconds to go and shows 0:10. Who has
// answered questions 0 and 1 by second 5 starts the next level early, so at 15 the clock shows
// 0:19, not a rest.
test.each([
  ['in the first notice', 1, [], '0 notice'],
  ['in a level', 10, [], '0 0:13'],
  ['behind the last answer', 10, [0], '1 0:13'],
  ['in a rest', 25, [0], '2 rest 3'],
  ['in a later level', 40, [0], '2 0:10'],
  ['in the last one', 70, [], '4 0:06'],
  ['through with a level before the class, in the rest', 9, [0, 1], '2 rest 3'],
  ['through with a level before the class, in the next', 15, [0, 1, 2], '3 0:19'],
  ['after the last level', 80, [4], '-1 答题时间结束！'],
])('a student enters %s', async (_, begun, answered, expected) => {
  useClass(begun)
  const exam = await open(answers(...answered))
  expect(scene(exam)).toBe(expected)
})

// The seconds slept add to those begun: 10 and 50 make 60, and the third level, which ends at 76,
// has 16 left. Past the end there is no level to go to, so the index stays 0.
test.each([
  ['within a level', 10, 5, '0 0:08'],
  ['past a level’s end', 10, 15, '2 rest 3'],
  ['past a rest', 10, 30, '2 0:10'],
  ['past two levels', 10, 50, '4 0:16'],
  ['past the end', 10, 90, '0 ended'],
])('a tablet sleeps %s', async (_, begun, slept, expected) => {
  useClass(begun)
  const exam = await open()
  sleep(1000 * slept)
  await pass(200)
  expect(scene(exam)).toBe(expected)
})

// Falls asleep at 24, in the first rest, and is looked at after 66.2 seconds, when the third level
// has 9.8 left.
test('a rest that the tablet sleeps through leads into the level that is played by then', async () => {
  useClass(24)
  const exam = await open()
  sleep(40_000)
  await pass(2200)
  expect(scene(exam)).toBe('4 0:10')
})

test('who is through with all levels before the class waits for it, and then sees the places', async () => {
  useLevels(3)
  Object.assign($_RANK, { starttime: getDateTimeCurrent() - 3000 })
  const exam = await open()
  await answer(exam)
  await answer(exam)
  await pass(9700)
  expect(scene(exam)).toBe('2 已完成作答')
  await pass(2800)
  expect(scene(exam)).toBe('2 ended')
})

// With question 4 answered the student is at 5, and the added ones become 6 and 7. The 16 seconds
// beside question 6 are those of the third level, not of the first, which the block names.
test('a first level’s questions that the room adds in the last level go on with it', async () => {
  useClass(60)
  const exam = await open(answers(4))
  exam.webSocketHandle('handleCreateQuestionsSuccess', [part('watch', 2, { levelIndex: 1 })])
  await answer(exam)
  expect(scene(exam)).toBe('6 0:16')
})

// 6.2 seconds take the round from 70 past its end at 76. Coming back does not end it on the page;
// only the room's handleRankFinish does.
test('no places are shown at the end while the line is away; the room tells them once it is back', async () => {
  useClass(70)
  const exam = await open()
  wsManager.isLost = true
  await pass(6200)
  expect(scene(exam)).toBe('4 答题时间结束！')
  wsManager.isLost = false
  const looked = vi.spyOn(exam.reports, 'reconnected').mockResolvedValue()
  posted.mockClear()
  exam.webSocketHandle(handleReconnect)
  expect([scene(exam), posted.mock.lastCall]).toEqual(['4 答题时间结束！', ['showCloseBtn']])
  expect(looked).toHaveBeenCalled()
  exam.webSocketHandle('handleRankFinish', [])
  expect(scene(exam)).toBe('4 ended')
})

// One heart and one wrong answer leave no life. The class's last level ends 12.5 seconds after
// opening, between the two looks at 10 and 12.7.
test('after the last life no level is announced any more, and the round still ends with the class', async () => {
  useLevels(3)
  Object.assign($_RANK, { heart: 1, starttime: getDateTimeCurrent() - 3000 })
  const exam = await open()
  exam.confirm('9')
  await pass(10_000)
  expect([scene(exam), exam.view?.keyboardNode?.visible]).toEqual(['0 undefined', false])
  await pass(2700)
  expect(scene(exam)).toBe('0 ended')
})

test.each([
  ['who is through', { results: '[{"i":5,"a":"T","isEnd":"T"}]' }, '已完成作答'],
  ['without a life', { qwrong: 1, results: '[{"i":0,"a":"F"}]' }, undefined],
])('a student %s comes back, and sees the places with the class', async (_, player, shown) => {
  useClass(70)
  Object.assign($_RANK, { heart: 1 })
  const exam = await open(player)
  expect([tip(exam), exam.current]).toEqual([shown, -1])
  await pass(6200)
  expect(exam.isPkEnded).toBe(true)
})

// The device's clock jumps 35 seconds in both cases, but only the service tells how many really
// passed. Until it answers, the page keeps to 0:13; then 10 and 5 make 15, with 8 seconds left, or
// 10 and 35 make 45, with 4.5 left in the second level.
test.each([
  ['sets the device forward out of sight stays where the class is', 5, '0 0:08'],
  ['sleeps is where the class has come to', 35, '2 0:05'],
])('who %s', async (_, passed, expected) => {
  useClass(10)
  Object.assign($_RANK, { roundId: 5 })
  const exam = await open()
  const servertime = getDateTimeCurrent() + 1000 * passed
  let answer = (_: { payload: RoomDetail }): void => {}
  const asked = vi.spyOn(SApi, 'getPkRoomDetail').mockReturnValue(new Promise(done => (answer = done)))
  stage.event('hidden')
  sleep(35_000)
  stage.event('shown')
  await pass(1000)
  expect(scene(exam)).toBe('0 0:13')
  answer({ payload: readRoomDetail({ pkRoundStatus: 'RUNNING', pkRoundId: 5, servertime }) })
  await pass(200)
  expect(scene(exam)).toBe(expected)
  // $_RANK is shared by the tests, so the offset learned here must not shift the next one's clock.
  Object.assign($_RANK, { timeOffset: 0, lastServerTime: 0 })
  asked.mockRestore()
})

// The service never answers here. The class is at 35 on waking and at about 42 when looked at, so
// 7.4 seconds remain until 49.5.
test('who ends a level before the service has told the time has what the class has of the next', async () => {
  useClass(10)
  const exam = await open()
  const asked = vi.spyOn(SApi, 'getPkRoomDetail').mockReturnValue(new Promise(() => {}))
  stage.event('hidden')
  sleep(25_000)
  stage.event('shown')
  for (let i = 0; i < 2; i++) await answer(exam)
  exam.webSocketHandle('handleRankPush', [])
  await pass(7000)
  expect(scene(exam)).toBe('2 0:08')
  asked.mockRestore()
})

test('a teacher who comes late, too, is where the class is', async () => {
  useClass(40)
  Object.assign($_RANK, { viewPoint: 'teacher' })
  const exam = await open()
  expect(scene(exam)).toBe('2 0:10')
  exam.selectStudent(8)
  await pass(200)
  expect(scene(exam)).toBe('2 0:10')
})

test('a teacher goes on seeing the question that time has taken from a student', async () => {
  useClass(40)
  Object.assign($_RANK, { viewPoint: 'teacher' })
  const exam = await open({ ...answers(0, 1, 2, 3), qright: 4 })
  expect(exam.current).toBe(4)
})

// The pushed answer is for question 0 and would lead on to 1, but it comes half a second before
// the level's end. The look 2 seconds later falls into the rest.
test('neither a last-second answer nor a tap leads the teacher back into a level, or out of the rest', async () => {
  useLevels(3)
  Object.assign($_RANK, { viewPoint: 'teacher', starttime: getDateTimeCurrent() - 3000 })
  const exam = await open()
  await pass(2500)
  exam.webSocketHandle('handleRankPush', [{ userId: 7, qright: 1, qwrong: 0, lastU: '0', i: 0, score: 1 }])
  await pass(2000)
  expect([exam.current, exam.notice.intermissionBox.visible]).toEqual([2, true])
  exam.selectStudent(8)
  expect([exam.current, exam.notice.intermissionBox.visible]).toEqual([2, true])
})

// Two questions are left at the first request, which is therefore quiet, and one at the last,
// which is not. A failed request adds nothing and frees its level for another try. The nine new
// questions go in behind the first two, before level 2, which makes 11 and 2.
test('a practice stays in its level, and gets fresh questions also after a failure', async () => {
  useLevels(30)
  usePractice()
  const asked = vi.spyOn(SApi, 'get_questions').mockRejectedValue(new Error('no line'))
  const exam = await open()
  await answer(exam)
  await answer(exam)
  await pass(1000)
  expect([exam.current, exam.isPkEnded]).toEqual([1, false])
  // An expired login disturbs only a student who has no question left.
  expect([asked.mock.calls[0][1], asked.mock.lastCall?.[1]]).toEqual([{ isQuiet: true }, { isQuiet: false }])
  asked.mockResolvedValue(part('watch', 9))
  await pass(2100)
  expect([exam.current, exam.modeNameNode.text]).toEqual([2, '看心算(3/13)'])
  expect(exam.templateSettings.map(({ levelIndex }) => levelIndex).join('')).toBe('1111111111122')
  asked.mockRestore()
})

// The clock stands on the level's very end for some readings and is 1 ms past it from then on.
// Wherever the change falls, the level must count as over; a check that took the exact end as
// still running would hold the student in it.
test.each([1, 2, 3, 4])('a practice leaves a level though the clock ticks after reading %d', async ticks => {
  useLevels(3)
  usePractice()
  const exam = await open()
  const end = exam.templateBlockEndTime
  let readings = 0
  const read = vi.spyOn(clock, 'now').mockImplementation(() => (readings++ < ticks ? end : end + 1))
  exam.updateTemplateBlockTimer()
  read.mockRestore()
  expect(exam.current).toBe(2)
})

// A pair is answered as one, so the step goes from 0 to 2. The level ends before 3, and only a
// doubleCal question needs two places there; the single one at 2 still fits.
test('in a practice a single question can follow the last pair of its level', async () => {
  useLevels(30)
  Object.assign($_RANK, {
    questions: [
      part('doubleCal', 2, { levelIndex: 1 }),
      part('watch', 1, { levelIndex: 1 }),
      part('watch', 1, { levelIndex: 2 }),
    ],
  })
  usePractice()
  const exam = await open()
  await answer(exam)
  expect(exam.current).toBe(2)
})

// Levels of 0 seconds count as untimed, so the round's 60 seconds apply and the level countdown
// stays hidden.
test('a practice whose levels have no time runs on the round clock', async () => {
  useLevels(0)
  usePractice()
  Object.assign($_RANK, { time: 60 })
  const exam = await open()
  expect([exam.clock?.time, exam.timeNode.visible]).toEqual([60, false])
})
