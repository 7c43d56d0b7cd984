/*
 * Plays rounds on a real Exam whose question views are replaced, and checks what it shows, reports
 * and posts. The tests fill shared state such as $_RANK, $_GET and the session storage before they
 * build an exam, because mode and viewpoint are read during construction. Room messages enter
 * through webSocketHandle, answers through confirm followed by confirmDone, and time moves on with
 * pass and sleep. What comes out is read from the exam's nodes and from the mocks reported and
 * posted.
 */
import { expect, test, vi } from 'vitest'
import { sessionData } from '#common/storage'
import { readRoomDetail } from '#common/wire/room'
import { Label, stage } from '#stage'
import type { ExamHost, ViewStartOptions } from '../model/contract.ts'
import { SApi } from '../SApi/SApi.ts'
import { screens } from '../screens.ts'
import { handleReconnect } from '../socket/roomEvents.ts'
import { $_GET } from '../state/address.ts'
import { $_RANK, $_USER, StudentList, StudentRankList } from '../state/round.ts'
import { getDateTimeCurrent } from '../state/serverTime.ts'
import { page } from '../Util/page.ts'
import { Exam } from './Exam.ts'
import { open, own, param, part, pass, posted, reported, sleep, sum, tip } from './testing.ts'
import type { MaskTip } from './widgets/MaskTip.ts'

/** Shows the question as it is, and answers when it is told to. */
const { StandIn } = await vi.hoisted(async () => {
  // vi.hoisted runs before the static imports are evaluated, so View has to be fetched here; Label
  // and stage from the top of the module cannot be used yet.
  const { View } = await import('#stage')
  class StandIn extends View {
    isReplyLocked = false
    options: ViewStartOptions = {}
    constructor(readonly exam: ExamHost) {
      super()
    }
    /**
     * Opens replies for each question, whatever lock the one before left behind. The options are
     * kept so that a test can compare them.
     */
    start(options: ViewStartOptions) {
      this.options = options
      this.visible = true
      this.unlockReply()
    }
    hide() {
      this.visible = false
    }
    lockReply() {
      this.isReplyLocked = true
    }
    unlockReply() {
      this.isReplyLocked = false
    }
    /**
     * Gives and completes an answer in one go: confirm judges and reports it, confirmDone moves on
     * to what follows.
     */
    confirm(text: string) {
      this.exam.confirm(text)
      this.exam.confirmDone()
    }
  }
  return { StandIn }
})
// Just these three kinds of question have a view here. The test with somethingNew depends on its
// absence from this list.
vi.mock('../views/index.ts', () => ({
  questionViews: { watch: StandIn, light: StandIn, doubleCal: StandIn },
}))

test('answers are judged, reported and followed by the next question, mistakes come again', async () => {
  Object.assign($_RANK, { questions: [part('watch', 2, { wQueRedoTime: 1, time: 900 })] })
  const exam = await open()
  expect(exam.view).toMatchObject({ visible: true, options: { time: 900 } })
  expect(exam.confirm('5')).toMatchObject({ u: '5', r: 'F' })
  expect(exam.view?.isReplyLocked).toBe(true)
  exam.confirmDone()
  exam.confirm('1')
  exam.confirmDone()
  expect(exam.modeNameNode.text).toBe('错题重做(1/1)')
  exam.confirm('0')
  // The report index counts answers given, not questions: the repeat of question 0 is reported as
  // 2. isEnd waits for that repeat, since answering the last new question leaves one mistake open.
  expect(reported.mock.calls.map(([{ i, a, isEnd }]) => [i, a, isEnd])).toEqual([
    [0, 'F', undefined],
    [1, 'T', undefined],
    [2, 'T', 'T'],
  ])
  // A repeat adds no reply of its own. It joins the history h of its question and replaces the
  // verdict there, so three answers leave two replies.
  expect(exam.replies).toMatchObject([{ r: 'T', h: [{ u: '5' }, { u: '0' }] }, { r: 'T' }])
  exam.confirmDone()
  expect(tip(exam)).toBe('已完成作答')
})

test('more questions end the wait for them, and the clock runs on meanwhile', async () => {
  Object.assign($_RANK, { time: 60, questions: [part('watch', 1)] })
  const exam = await open({ qtotal: 1, results: '[{"i":0,"a":"T"}]' })
  // With one question and one booked answer nothing is left to show, which current marks with -1.
  // The tip holds back at first, as more questions may be about to arrive; it comes between 1 and
  // 2.1 seconds later.
  expect([exam.current, tip(exam)]).toEqual([-1, undefined])
  await pass(1000)
  expect([exam.clock?.time, tip(exam)]).toEqual([59, undefined])
  await pass(1100)
  expect(tip(exam)).toBe('已完成作答')
  exam.webSocketHandle('handleCreateQuestionsSuccess', [part('watch', 2)])
  await pass(1000)
  expect([exam.current, tip(exam)]).toEqual([1, undefined])
})

// The two questions of a doubleCal are answered together and count once. One booked answer
// therefore leads to question 2, and three answers cover all four questions.
test.each([
  ['after a pair', { qtotal: 1, results: '[{"i":0,"a":"F"}]' }, 2],
  ['with everything answered', { qtotal: 3, results: '[{"i":3,"a":"T","isEnd":"T"}]' }, -1],
])('a student comes back %s', async (_, player, index) => {
  Object.assign($_RANK, { questions: [part('doubleCal', 2), part('watch', 2)] })
  const exam = await open(player)
  expect(exam.current).toBe(index)
  expect(tip(exam)).toBe(index < 0 ? '已完成作答' : undefined)
})

// The last column serves twice: it is the question expected on screen, and above 0 it also means
// that closeAlert must have been posted.
test.each([
  ['student', ['timeout'], 1],
  ['teacher', [], 0],
] as const)('when the time to answer is over, a %s sends %o', async (viewPoint, answers, index) => {
  Object.assign($_RANK, { viewPoint, questions: [part('watch', 2, { readTimes: 100, writeTimes: 100 })] })
  const exam = await open()
  expect([exam.timeNode2.visible, exam.timeNode2.text]).toEqual([true, '，读题时间还剩0.1秒'])
  await pass(100)
  expect(exam.timeNode2.text).toBe('，答题时间还剩0.1秒')
  posted.mockClear()
  await pass(300)
  // Only the first report is compared; for the teacher the slice is empty, like the expected list.
  expect(reported.mock.calls.map(([{ u }]) => u).slice(0, 1)).toEqual(answers)
  expect(exam.current).toBe(index)
  // A request for the answer would cover the next question.
  expect(posted.mock.calls.some(([method]) => method === 'closeAlert')).toBe(index > 0)
})

test('the time to read and to answer passes also while the tablet sleeps', async () => {
  Object.assign($_RANK, { questions: [part('watch', 2, { readTimes: 9000, writeTimes: 5000 })] })
  const exam = await open()
  // Reading and answering take 9000 + 5000 = 14000 ms together. After 11500 ms asleep and 100 ms
  // awake, 2400 ms remain, all of them time to answer.
  sleep(11_500)
  await pass(100)
  expect(exam.timeNode2.text).toBe('，答题时间还剩2.4秒')
  sleep(60_000)
  await pass(100)
  // The long sleep ends question 0 alone. The next one starts with its full time after waking, so
  // a single timeout is reported.
  expect(reported.mock.calls.map(([{ u }]) => u)).toEqual(['timeout'])
})

test('only a question that asks for the first digit of a quotient says so', async () => {
  const [estimate, product] = [part('watch', 1), part('watch', 1)]
  estimate.questions[0].t = 'divide3'
  Object.assign($_RANK, { questions: [estimate, product] })
  const exam = await open()
  expect(exam.labelText?.visible).toBe(true)
  // Moving on has to take the old label away as well: the second question has no hint, so
  // labelText must be undefined rather than merely hidden.
  exam.next()
  await pass(100)
  expect([exam.current, exam.labelText]).toEqual([1, undefined])
})

test('the answer that costs the last life is still reported, and no other', async () => {
  Object.assign($_RANK, { heart: 2, questions: [part('watch', 3)] })
  // Two lives less one booked mistake leave one, so the next wrong answer brings hp to 0.
  const exam = await open({ qtotal: 1, qwrong: 1, results: '[{"i":0,"a":"F"}]' })
  expect(exam.confirm('9')?.r).toBe('F')
  exam.confirmDone()
  // The exam stays on question 1 and takes no further input: even the right answer gives no
  // verdict and adds no report.
  expect([exam.current, exam.mouseEnabled, exam.confirm('2')]).toEqual([1, false, undefined])
  expect(exam.child<MaskTip>('lifeDepletedTip')?.titleLabel.text).toBe('生命值耗尽')
  expect(reported.mock.calls).toMatchObject([[{ i: 1, hp: 0 }]])
  exam.rankEnds()
  expect(exam.child('lifeDepletedTip')).toBeUndefined()
  expect(posted).toHaveBeenCalledWith('closeAlert', '请输入答案')
})

test('a close that comes after the last level’s time still brings its results', async () => {
  Object.assign($_RANK, { questions: [part('watch', 1)] })
  const exam = await open({ score: 10, qright: 1, qtotal: 1 })
  exam.rankEnds()
  await pass(1000)
  const early = exam.rankEnd
  // The exam ends on its own count first: the 10 points of this round on top of the 100 the
  // student had.
  expect($_USER.score).toBe(110)
  exam.webSocketHandle('handleRankFinish', [
    { userId: 7, qright: 3, qwrong: 0, lastU: '1', score: 30, usetime: 5000 },
  ])
  // The room's 30 points take the place of the early 10 instead of adding to them, giving 130 and
  // not 140. The first end screen is destroyed when the second is made.
  expect([early?.destroyed, $_USER.score, $_RANK.vScore]).toEqual([true, 130, 30])
  expect(exam.rankEnd).toMatchObject({ dataList: [{ id: 7, score: 30, right: 3 }, { id: 8 }] })
})

test('a question that the page does not know is passed over', async () => {
  Object.assign($_RANK, { questions: [part('somethingNew', 1), part('watch', 1)] })
  const exam = await open()
  expect(tip(exam)).toBe('暂不支持这种题目')
  await pass(2000)
  // The tip stays for a while before the exam moves on by itself. No answer is reported for the
  // skipped question.
  expect(exam.current).toBe(1)
  expect(reported).not.toHaveBeenCalled()
})

test('time that is over already ends the answering, and what was on its way', async () => {
  // A start this far back puts the end of the 60 seconds long into the past before the exam
  // exists.
  Object.assign($_RANK, { time: 60, starttime: 1, questions: [part('watch', 1)] })
  const exam = stage.addChild(new Exam(param))
  await pass(100)
  expect(exam.notice.visible).toBe(true)
  exam.webSocketHandle('handleRankCountDown')
  await pass(100)
  expect([tip(exam), exam.notice.visible]).toEqual(['答题时间结束！', false])
})

test('a preview leads through the questions and ends after the last', async () => {
  const parts = [part('watch', 1), part('doubleCal', 2), part('watch', 1)]
  // The stored lists run in parallel, one template per question, so the settings of a part are
  // repeated for each of its questions.
  const settings = parts.flatMap(({ questions, templates }) => questions.map(() => templates))
  sessionData.set('teacherExamQuestions', JSON.stringify(parts.flatMap(({ questions }) => questions)))
  sessionData.set('teacherExamTemplates', JSON.stringify(settings))
  Object.assign($_GET, { mode: 'preview' })
  const exam = await open()
  // The address state outlives this test, so the mode is put back as soon as the exam has been
  // built with it.
  Object.assign($_GET, { mode: undefined })
  const seen = [exam.btnNextNode, exam.btnNextNode, exam.btnPrevNode].map(button => {
    button.event('mousedown', { type: 'mousedown' })
    return exam.current
  })
  // The pair fills places 1 and 2 and is passed as one step, so the way forward is 0, 1, 3 and the
  // way back from 3 leads to 1.
  expect(seen).toEqual([1, 3, 1])
  posted.mockClear()
  // This step only reaches the last question; it takes one more to finish.
  exam.btnNextNode.event('mousedown', { type: 'mousedown' })
  expect(posted).not.toHaveBeenCalled()
  exam.btnNextNode.event('mousedown', { type: 'mousedown' })
  expect(posted).toHaveBeenCalledWith('goFinish')
})

test('the clock keeps to the room without ever counting up', async () => {
  Object.assign($_RANK, { time: 60, starttime: getDateTimeCurrent() - 300, questions: [part('watch', 1)] })
  const exam = await open()
  const shown: number[] = []
  // Without a clock 0 is noted, so a clock that vanished and came back would break the falling
  // order checked below.
  const look = () => shown.push(exam.clock?.time ?? 0)
  const push = () => {
    look()
    exam.webSocketHandle('handleRankPush', [])
    look()
  }
  for (let i = 0; i < 20; i++) {
    await pass(250)
    push()
  }
  sleep(10_000)
  push()
  // Equal neighbours are fine, a rise is not. The clock is read before and after each push, so a
  // correction upwards by the room would show here.
  expect(shown).toEqual(shown.toSorted((a, b) => b - a))
  // 300 ms had gone before the start, then 20 × 250 ms and 10 s of sleep: 15.3 of 60 seconds,
  // leaving 44.7, shown as 45.
  expect(shown.at(-1)).toBe(45)
})

test('the room ranks, closes the round, and the end screen leads to a fresh waiting room', async () => {
  const readyRoom = vi.fn(() => new Label())
  Object.assign(screens, { readyRoom })
  Object.assign($_RANK, { questions: [part('watch', 3)] })
  const exam = await open()
  const standing = { qright: 1, qwrong: 0, lastU: '1' }
  exam.webSocketHandle('handleRankPush', [
    { userId: 8, ...standing, i: 0, score: 20 },
    { userId: 7, ...standing, i: 0, score: 10 },
  ])
  await pass(1000)
  expect(StudentRankList.map(({ id }) => id)).toEqual([8, 7])
  exam.webSocketHandle('handleRankCountDown')
  exam.webSocketHandle('handleRankFinish', [
    { userId: 7, ...standing, score: 30, usetime: 5 },
    { userId: 8, ...standing, score: 20, usetime: 6 },
  ])
  // Countdown and finish arrive without a pause between them. No tip may remain from the
  // countdown, and answers are refused at once, not only when the end screen appears.
  expect([tip(exam), exam.confirm('0')]).toEqual([undefined, undefined])
  expect([$_RANK.vScore, $_USER.score]).toEqual([30, 130])
  await pass(3000)
  expect(stage.child('Page_RankEnd')).toBeDefined()

  stage.child<{ sureBtn: Label } & Label>('Page_RankEnd')?.sureBtn.event('click')
  expect(readyRoom).toHaveBeenCalledOnce()
  // The one node left on the stage is the label made by readyRoom; the exam and its end screen are
  // gone, and the ranking is emptied for the next round.
  expect([stage.children.length, StudentRankList.length, page.exam]).toEqual([1, 0, undefined])
})

// The third column lists the verdicts the room has booked, one letter per answer. The last is the
// number of waiting rooms opened, where 1 also means that the exam was destroyed.
test.each([
  ['goes on in the same round', 5, 'F', 0],
  ['leaves a round that is over', 6, 'F', 1],
  ['begins anew behind another answer, given on another device', 5, 'T', 1],
  ['begins anew behind the question on screen, if it was answered on another device', 5, 'FT', 1],
])('a student whose connection is back %s', async (_, pkRoundId, booked, left) => {
  const readyRoom = vi.fn(() => new Label())
  Object.assign(screens, { readyRoom })
  Object.assign($_RANK, { roundId: 5, questions: [part('watch', 2)] })
  const exam = await open()
  exam.confirm('9')
  exam.confirmDone()
  await pass(50)
  expect(exam.current).toBe(1)
  // 'FT' becomes answer 0 with F and answer 1 with T. The student here gave a wrong answer to 0
  // and has 1 on screen: 'F' agrees with that, 'T' contradicts it, and 'FT' is one answer ahead.
  const results = JSON.stringify([...booked].map((a, i) => ({ i, a })))
  const pkRoundPlayerVOList = [{ ...own, results }]
  const payload = readRoomDetail({ pkRoundStatus: 'RUNNING', pkRoundId, pkRoundPlayerVOList })
  const asked = vi.spyOn(SApi, 'getPkRoomDetail').mockResolvedValue({ payload })
  exam.webSocketHandle(handleReconnect)
  // Waits for the mocked reply, then one more turn of the microtask queue for the code that acts
  // on it.
  await asked.mock.results[0].value
  await Promise.resolve()
  expect([exam.destroyed, readyRoom.mock.calls.length]).toEqual([left === 1, left])
  asked.mockRestore()
})

/** A block of one question with this answer. */
const block = (a: number) => ({
  questions: [sum(a)],
  templates: { group: 'watch', id: 'watch', wQueRedoTime: 1 },
})
/**
 * The answer serves as the name of a question, so one that is asked again appears as the same
 * number twice.
 */
const answersOf = ({ questions }: Exam) => questions.map(({ a }) => Number(a))

test('questions missed on a lost line come once and in order, whatever overtakes the room detail', async () => {
  Object.assign($_RANK, { roundId: 5, time: 60, questions: [block(1)] })
  const exam = await open()
  // lastServerTime is set before the message is handled, because it tells whether a room detail
  // already contains the pushed question.
  const push = (a: number, lastServerTime: number) => {
    Object.assign($_RANK, { lastServerTime })
    exam.webSocketHandle('handleCreateQuestionsSuccess', [block(a)])
  }
  const questions = JSON.stringify([1, 2, 3, 4].map(block))
  const payload = readRoomDetail({ pkRoundStatus: 'RUNNING', pkRoundId: 5, servertime: 100, questions })
  const asked = vi.spyOn(SApi, 'getPkRoomDetail').mockResolvedValue({ payload })
  exam.webSocketHandle(handleReconnect)
  // Pushed at 90 while the detail of 100 is still awaited. The detail lists 3 as well, and it must
  // not appear twice.
  push(3, 90)
  await pass(50)
  push(4, 100)
  // 4 carries the same time as the detail and counts as contained in it. 2 is later, so it is
  // added although an equal question is there: time decides, not content.
  push(2, 110)
  expect(answersOf(exam)).toEqual([1, 2, 3, 4, 2])
  asked.mockRestore()
})

test('a student who comes back finds each question asked again where it stood', async () => {
  Object.assign($_RANK, { time: 60, questions: [block(1), block(2)] })
  const before = await open()
  before.confirm('0')
  // The repeat of 1 takes its place when the answer is judged, before 3 arrives, so it stands
  // ahead of 3 even though confirmDone comes later.
  before.webSocketHandle('handleCreateQuestionsSuccess', [block(3)])
  before.confirmDone()
  await pass(50)
  before.confirm('0')
  expect(answersOf(before)).toEqual([1, 2, 1, 3, 2])
  before.destroy()

  Object.assign($_RANK, { questions: [1, 2, 3, 4].map(block) })
  const exam = await open({
    qtotal: 2,
    results: JSON.stringify(reported.mock.calls.map(([report]) => report)),
  })
  // The reports of the first exam serve as booked results. They bring the repeats back between the
  // questions the room lists, and 4, which the first exam never had, goes to the end.
  expect([answersOf(exam), exam.current]).toEqual([[1, 2, 1, 3, 2, 4], 2])
})

test('on another device the answers tell where each question asked again stood', async () => {
  Object.assign($_RANK, { time: 60, questions: [1, 2, 3].map(block) })
  // The third answer is 1 and was judged right. The next new question would want 3, so it can only
  // belong to the repeat of 1, which puts that before 3.
  const results = '[{"i":0,"a":"F","u":"0"},{"i":1,"a":"T","u":"2"},{"i":2,"a":"T","u":"1"}]'
  const exam = await open({ qtotal: 3, results })
  expect([answersOf(exam), exam.current]).toEqual([[1, 2, 1, 3], 3])
})

test("a practice's clock runs from its set-up, and no question sets it back", async () => {
  Object.assign($_RANK, { mode: 'test', time: 303 })
  const exam = stage.addChild(new Exam(param))
  await pass(3000)
  // Called three seconds after the set-up, as if a question began only now: 303 less 3 gives 300,
  // where a restart would show 303.
  exam.startTime()
  expect(exam.clock?.time).toBe(300)
})

test('a practice goes on from stored answers, and ends when its robot is through as well', async () => {
  sessionData.set('questions', JSON.stringify([sum(0), sum(1)]))
  sessionData.set('templates', JSON.stringify([1, 2].map(() => block(0).templates)))
  // Replies are stored by question index, with null for one not answered yet. Question 1 already
  // has a wrong try, so its history grows to two entries.
  sessionData.set('replies', '[null,{"r":"F","h":[{"u":"9","r":"F"}]}]')
  Object.assign($_GET, { mode: 'test' })
  Object.assign($_RANK, { mode: 'test', time: 600 })
  StudentList[1].robot = 'T'
  const exam = await open()
  Object.assign($_GET, { mode: undefined })
  sessionData.remove('replies')
  exam.initRobot()
  for (const answer of ['0', '1']) {
    exam.view?.confirm?.(answer)
    await pass(400)
  }
  // The student is through but the robot is not, so the round stays open.
  expect([tip(exam), exam.isPkEnded, exam.replies[1]?.h.length]).toEqual(['已完成作答', false, 2])
  // Two answers take a robot 18 seconds at most.
  Object.assign($_RANK, { timeOffset: 20_000 })
  // The offset moves the time 20 seconds on without waiting, which is past the robot's last
  // answer.
  await pass(400)
  Object.assign($_RANK, { timeOffset: 0 })
  expect([exam.isPkEnded, StudentRankList.map(({ right, wrong }) => right + wrong)]).toEqual([true, [2, 2]])
})
