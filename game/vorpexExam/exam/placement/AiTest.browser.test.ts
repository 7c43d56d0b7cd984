/*
 * Plays the placement test, and at the end the difficulty adjuster, through a whole opened exam
 * whose service calls are mocked. Each test first writes the address and round state, then opens
 * the exam, lets time pass, answers, and compares what is on screen, what was reported and what
 * the host was told. The caches are shared by the module, so their values must be set at the right
 * moment around the opening.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { readRoomDetail } from '#common/wire/room'
import { SApi } from '../../SApi/SApi.ts'
import { handleReconnect } from '../../socket/roomEvents.ts'
import { $_GET } from '../../state/address.ts'
import { $_RANK } from '../../state/round.ts'
import { open, own, part, pass, posted, reported, tip } from '../testing.ts'
import { $_AI_cache, freshAdjuster } from './adjusterCache.ts'
import { $_mathod_cache } from './cache.ts'

const asked = vi.spyOn(SApi, 'get_questions')
/**
 * The names of the messages to the host in the order sent, so that at(-1) is the latest.
 */
const told = () => posted.mock.calls.map(([method]) => method)

beforeEach(() => {
  // Besides the calls, mockReset drops replies queued by an earlier test with
  // mockRejectedValueOnce. The one question has the answer 7, so '7' is right and '8' is wrong
  // below.
  asked.mockReset().mockResolvedValue({ questions: [{ t: 'plus', q: '3,4', a: '7' }] })
})

/**
 * The address must be filled before open, because the exam reads mode, kind and score from it when
 * it starts.
 */
function begin(aitestmode: string) {
  Object.assign($_GET, { mode: 'aitest', aitestmode, score: '1000' })
  return open()
}

test.each([
  ['a round without a time limit', 0, 'T'],
  ['a timed round', 300, undefined],
])('in %s each answer moves the score, and only the last one ends the test', async (_, time, isEnd) => {
  Object.assign($_RANK, { time, starttime: Date.now() })
  const exam = await begin('watch')
  // Set after the opening, since initAiTest starts with resetTest. With 2, the second answer is
  // the last one.
  $_mathod_cache.qcount = 2
  await pass(500)
  expect([exam.timeNode2.visible, exam.answerStatusBox.visible]).toEqual([true, true])
  // Questions pushed by the room must not get into a placement test: the length below stays 2, the
  // first question and the one fetched after the answer, not 5.
  exam.webSocketHandle('handleCreateQuestionsSuccess', [part('watch', 3)])
  exam.confirm('7')
  await pass(50)
  exam.confirmDone()
  expect([exam.questions.length, tip(exam), told().at(-1)]).toEqual([2, undefined, 'setAiTestScoreMsg'])
  // From 1000 the score may only have moved to something below 1200.
  expect(exam.modeNameNode.text).toMatch(/^积分：1[01]\d\d，当前题目难度：\d+$/)
  exam.confirm('8')
  exam.confirmDone()
  await pass(50)
  expect(reported.mock.calls.map(([{ isEnd }]) => isEnd)).toEqual([undefined, isEnd])
  expect([tip(exam), told().at(-1)]).toEqual(['已完成作答', 'goFinish'])
})

test('lost speech is asked for again, and still belongs to its question', async () => {
  // Attempts come about 0, 2000 and 4000 ms after the start: the first fails, the second brings
  // empty speech, the third succeeds. So at 3000 ms there is still no question, and at 5000 ms
  // there is.
  const spoken = vi
    .spyOn(SApi, 'onlineTts')
    .mockRejectedValueOnce(new Error('no line'))
    .mockResolvedValueOnce('')
  spoken.mockResolvedValue('sounds/next.mp3|sounds/right.mp3')
  const exam = await begin('listen')
  await pass(3000)
  expect([exam.current, exam.loadingTip01.visible]).toEqual([-1, true])
  await pass(2000)
  expect([exam.current, exam.loadingTip01.visible]).toEqual([0, false])
  expect(exam.questionAudios).toMatchObject([{ index: 0, generated: true }])
})

test('a gear chosen during a verdict leaves the next question its speech', async () => {
  vi.spyOn(SApi, 'onlineTts').mockResolvedValue('sounds/next.mp3|sounds/right.mp3')
  const exam = await begin('listen')
  await pass(500)
  exam.confirm('7')
  await pass(50)
  exam.speedChange()
  exam.confirmDone()
  await pass(50)
  expect([exam.current, exam.findAudios()?.generated]).toEqual([1, true])
})

test('a second test on the page has its own speech and its own count of answers', async () => {
  vi.spyOn(SApi, 'onlineTts').mockResolvedValue('sounds/next.mp3|sounds/right.mp3')
  const first = await begin('listen')
  await pass(500)
  first.confirm('7')
  // Destroyed right after an answer, while its follow-up may still be on the way. Nothing of it
  // may reach the second test, which has one question, the starting score and no right answers.
  first.destroy()
  await pass(50)
  const second = await begin('listen')
  await pass(500)
  expect([second.current, second.findAudios()?.generated, second.questions.length]).toEqual([0, true, 1])
  expect($_mathod_cache).toMatchObject({ userScore: 1000, rightCount: 0 })
})

test('after a reload a test goes on behind the answers that the room has', async () => {
  Object.assign($_GET, { mode: 'aitest', aitestmode: 'watch_multiply', score: '0' })
  // Gives the answers 0, 1 and 2 with the verdicts T, T and F, so the test must go on at index 3
  // with two right and one wrong.
  const results = [...'TTF'].map((a, i) => ({ i, a, u: '7', t: 1000 * i }))
  const exam = await open({ qtotal: 3, results: JSON.stringify(results) })
  await pass(500)
  expect([exam.current, exam.rightCount.text, exam.wrongCount.text]).toEqual([3, '2', '1'])
  expect($_mathod_cache.multiplyCache).toMatchObject({ stage: 1, rightCount: 2, wrongCount: 1 })
  exam.confirm('7')
  expect(reported.mock.calls.map(([{ i }]) => i)).toEqual([3])
})

test('whoever is through with the test stays where the round’s end is awaited when the line comes back', async () => {
  Object.assign($_GET, { mode: 'aitest', aitestmode: 'watch', score: '0' })
  Object.assign($_RANK, { roundId: 5 })
  // The single answer carries isEnd, which is enough to show the test as ended when the exam
  // opens.
  const player = { ...own, qtotal: 1, results: JSON.stringify([{ i: 0, a: 'T', u: '7', t: 0, isEnd: 'T' }]) }
  const exam = await open(player)
  const payload = readRoomDetail({ pkRoundStatus: 'RUNNING', pkRoundId: 5, pkRoundPlayerVOList: [player] })
  const room = vi.spyOn(SApi, 'getPkRoomDetail').mockResolvedValue({ payload })
  exam.webSocketHandle(handleReconnect)
  await pass(50)
  expect([room.mock.calls.length, exam.destroyed, tip(exam)]).toEqual([1, false, '已完成作答'])
  room.mockRestore()
})

test('without its catalogue a test of abacus moves says so, and asks for no question', async () => {
  const catalogue = vi.spyOn(SApi, 'get_catalog').mockRejectedValue(new Error('no line'))
  await begin('watch_f')
  await pass(1000)
  // The catalogue is asked for twice, the second time as the only retry; questions are fetched
  // only once it is there.
  expect([catalogue.mock.calls.length, asked.mock.calls.length]).toEqual([2, 0])
  expect(posted).toHaveBeenCalledWith('alert', '口诀内容获取失败，请退出重试')
})

test('a heard question that the difficulty adjuster brings has its own speech', async () => {
  vi.spyOn(SApi, 'get_shared_val').mockResolvedValue({})
  // Answers with one clip for each number: '3,4' becomes 'sounds/next.mp3#3|sounds/next.mp3#4'.
  vi.spyOn(SApi, 'onlineTts').mockImplementation(async ({ text_put }) =>
    text_put.replaceAll(/\d+/g, 'sounds/next.mp3#$&').replaceAll(',', '|'),
  )
  Object.assign($_AI_cache, freshAdjuster(), { qparams: { place1: 2 } })
  Object.assign($_RANK, { questions: [part('listen', 2)] })
  const exam = await open()
  exam.isAIEnabled = true
  exam.confirm('0')
  const spoken = () => exam.questionAudios.map(({ list }) => list.map(({ val }) => val).join())
  // The second question starts with other numbers; polling waits until the fetched one has
  // replaced it together with its speech.
  await expect.poll(spoken).toEqual(['0,0', '3,4'])
  expect(exam.findAudios(1)?.generated).toBe(true)
})

test.each([
  ['takes a fresh question', 0, '3,4'],
  ['keeps the question after three failures', 3, '1,0'],
])('the difficulty adjuster %s', async (_, failures, q) => {
  Object.assign($_AI_cache, freshAdjuster(), { qparams: { place2: 4 } })
  Object.assign($_RANK, { questions: [part('watch', 2)] })
  // These failures are used up before the default reply from beforeEach. Three of them leave the
  // old question '1,0' in place.
  for (let i = 0; i < failures; i++) asked.mockRejectedValueOnce(new Error('no line'))
  const exam = await open()
  exam.isAIEnabled = true
  exam.confirm('0')
  exam.confirmDone()
  await expect.poll(() => pass(100).then(() => exam.current)).toBe(1)
  // The first request already asks for place2 at 5, one above the 4 that was set before the
  // answer.
  expect([exam.questions[1].q, asked.mock.calls[0][0]]).toEqual([q, { place2: 5, qcount: 1 }])
})
