/*
 * Tests a teacher's exam in two roles: following students of a running round, and leading a
 * demonstration. For the first, watch fills the round's state and opens the exam, and push sends
 * ranking rows as the room would; for the second, teach stores questions and templates in the
 * session and builds the exam directly. State has to be set before the exam is opened. Times are
 * let pass in steps, so that a replay can be read halfway, at its end and after the move to the
 * next question.
 */
import { expect, test } from 'vitest'
import { sessionData } from '#common/storage'
import { stage } from '#stage'
import { $_GET } from '../../state/address.ts'
import { $_RANK } from '../../state/round.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import { DigitChoiceBead } from '../../views/beads/DigitChoiceBead.ts'
import type { Watch } from '../../views/watch/Watch.ts'
import { Exam } from '../Exam.ts'
import { open, part, pass, posted, tip } from '../testing.ts'

function watch(questions: unknown[], heart = 0): Promise<Exam> {
  Object.assign($_RANK, { viewPoint: 'teacher', questions, heart })
  return open()
}

/**
 * The index i is that of the latest answer: one right and none wrong give 0, two right and one
 * wrong give 2.
 */
const push = (exam: Exam, qright: number, qwrong: number, lastU: string, userId = 7) =>
  exam.webSocketHandle('handleRankPush', [
    { userId, qright, qwrong, lastU, i: qright + qwrong - 1, score: 0 },
  ])

test('an answer is typed, takes the verdict that the room has booked, and leads to the next question', async () => {
  const exam = await watch([part('watch', 3)])
  const field = exam.view?.keyboardReplyNode
  push(exam, 1, 0, '1234')
  await pass(200)
  // The replay is still under way: the text appears sign by sign, with its separator already in
  // place.
  expect(field?.text).toBe('1,')
  await pass(800)
  expect([field?.text, field?.color, exam.current]).toEqual(['1,234', '#00FF00', 0])
  await pass(1000)
  expect([exam.current, exam.studentInfoLabel?.text]).toEqual([1, '正在观察: 小明 (第2/3题)'])
})

test('a new answer ends the running replay and is shown on its own question; where both counts rose, the question decides', async () => {
  const exam = await watch([part('watch', 5)])
  const field = exam.view?.keyboardReplyNode
  push(exam, 1, 0, '999')
  await pass(100)
  // This comes while the first replay runs. The counts go from 1 and 0 to 2 and 1, so they cannot
  // tell which verdict belongs to the last answer, and '7' is compared with the question itself.
  push(exam, 2, 1, '7')
  await pass(900)
  expect([exam.current, field?.text, field?.color]).toEqual([2, '7', '#FF0000'])
})

test('of a table only the grand total is typed', async () => {
  const exam = await watch([part('table', 6)])
  // The cell n23 stands last in the record, and the last one is taken as the grand total.
  const cells = { n20: '7', n23: '1,234' }
  push(exam, 1, 0, JSON.stringify({ ua: cells, a: cells }))
  await pass(1000)
  expect(exam.view?.keyboardReplyNode?.text).toBe('1,234')
  await pass(1000)
  // One answered table moves the exam on by three questions, from 0 to 3.
  expect(exam.current).toBe(3)
})

test('where students have two keys, the teacher has the keypad alone, which shows the answer in words', async () => {
  // The student's answer is the letter E, which the teacher's field has to show as words.
  const exam = await watch([{ ...part('watch', 1), questions: [{ t: 'divide4_e', q: '12,/3', a: 'E' }] }])
  const view = exam.view as Watch
  push(exam, 1, 0, 'E')
  await pass(500)
  expect([view.keyboardNode.visible, view.divisible.visible, view.keyboardReplyNode.text]).toEqual([
    true,
    false,
    '够除',
  ])
})

test('a drawn answer is set on the abacus', async () => {
  const exam = await watch([part('digitDrawBead', 2, { op1: [2] })])
  push(exam, 1, 0, '9')
  const [abacus] = exam.view?.abacuses ?? []
  // Read without letting time pass, so the beads must be set as soon as the row arrives. A 9 takes
  // the bead of five and four of one, five beads in the units and none in the tens.
  const set = [0, 1].map(column => abacus.findBeadsByColumn(column).filter(({ isDrew }) => isDrew).length)
  expect(set).toEqual([5, 0])
  await pass(1000)
  expect(exam.current).toBe(1)
})

// Counts go by screens, not by questions: two right answers cover both pairs, four questions, and
// lead to index 4. A third covers the sum and finishes the round. With two hearts, two wrong
// answers use them up.
test.each([
  [2, 0, 4, undefined],
  [3, 0, 0, '小红 已完成作答'],
  [0, 2, 4, '生命值耗尽'],
])(
  'a student with %d right and %d wrong answers to two pairs and a sum is at %d',
  async (right, wrong, index, title) => {
    const exam = await watch([part('doubleCal', 4), part('watch', 1)], 2)
    push(exam, right, wrong, '', 8)
    exam.selectStudent(8)
    expect([exam.current, tip(exam), exam.hearts?.currentHeart]).toEqual([index, title, 2 - wrong])
  },
)

test('a student who is asked the mistakes once more has not finished', async () => {
  const exam = await watch([part('watch', 2, { wQueRedoTime: 1 })])
  // The first question is wrong and the second right. Both have been answered, but the mistake may
  // be tried once more, so no notice of an end may show yet.
  push(exam, 0, 1, '9', 8)
  push(exam, 1, 1, '1', 8)
  exam.selectStudent(8)
  expect([exam.questions.length, tip(exam)]).toEqual([2, undefined])
  // The repeat is wrong too, but a single repeat was allowed, so the student is finished now.
  push(exam, 1, 2, '9', 8)
  exam.selectStudent(8)
  expect(tip(exam)).toBe('小红 已完成作答')
})

test('a teacher who comes back finds the followed student at the mistakes', async () => {
  Object.assign($_RANK, { viewPoint: 'teacher', questions: [part('watch', 2, { wQueRedoTime: 1 })] })
  // The stored results mark one answer wrong and one right. Although both questions are answered,
  // the repeat is still open, and no notice of an end is due.
  const exam = await open({ qtotal: 2, qright: 1, qwrong: 1, results: '[{"i":0,"a":"F"},{"i":1,"a":"T"}]' })
  exam.selectStudent(7)
  expect([exam.current, tip(exam)]).toEqual([1, undefined])
})

/** Two levels of 30 seconds with a rest of 4.5, begun 20 seconds ago. */
function watchLevels(): void {
  const time = { minute: 0, second: 30 }
  const levelSettings = { rule1: 1, set: [time, time] }
  // Each level has four questions, so the second one begins at index 4, the fifth of eight.
  const questions = [1, 2].map(levelIndex => part('watch', 4, { levelIndex }))
  Object.assign($_RANK, {
    viewPoint: 'teacher',
    starttime: getDateTimeCurrent() - 20_000,
    gameSettings: { mode: 'level', levelSettings },
    questions,
  })
}

test('a teacher who comes back reads where the student is, and the class moves on by its clock', async () => {
  watchLevels()
  const exam = await open({ qtotal: 2, qright: 2 })
  expect(exam.studentInfoLabel?.text).toBe('正在观察: 小明 (第3/8题)')
  // That makes 50 seconds since the start. The first level and its rest took 34.5, so the class is
  // in the second level, although this student has answered only two questions.
  await pass(30_000)
  expect([exam.current, exam.studentInfoLabel?.text]).toEqual([4, '正在观察: 小明 (第5/8题)'])
})

test('of a student who is in the next level before the class, the teacher sees the time that is left', async () => {
  watchLevels()
  // The fourth answer, the last of level one, came 8 seconds after the start, well before the
  // class's 30 were over.
  const last = { i: 3, a: 'T', t: $_RANK.starttime + 8000 }
  const exam = await open({ qtotal: 4, qright: 4, results: JSON.stringify([last]) })
  const before = exam.timeNode.text
  await pass(3000)
  // The exam is at the second level, and the countdown falls by the three seconds that pass.
  expect([exam.current, before, exam.timeNode.text]).toEqual([4, '倒计时：0:25', '倒计时：0:22'])
})

test('after a student’s last level another one still has time, and the class’s end', async () => {
  watchLevels()
  const last = { i: 3, a: 'T', t: $_RANK.starttime + 8000 }
  const exam = await open({ qtotal: 4, qright: 4, results: JSON.stringify([last]) })
  await pass(25_000)
  const before = exam.timeNode.visible
  // The clock belongs to the followed student: it was hidden for the one who is through, and
  // choosing another brings it back.
  exam.selectStudent(8)
  await pass(200)
  expect([before, exam.timeNode.visible, exam.timeNode.text]).toEqual([false, true, '倒计时：0:23'])
  await pass(23_000)
  expect(exam.isPkEnded).toBe(true)
})

test('a teacher who comes before the questions sees them arrive', async () => {
  const exam = await watch([])
  await pass(1000)
  const before = tip(exam)
  // The questions come by a push into an exam that was opened with none.
  exam.webSocketHandle('handleCreateQuestionsSuccess', [part('watch', 2)])
  await pass(1100)
  expect([before, tip(exam), exam.current]).toEqual([undefined, undefined, 0])
})

function teach(...groups: string[]): Exam {
  // part supplies one question for each group; its own template is not used, as the templates are
  // written separately below.
  sessionData.set('questions', JSON.stringify(part('', groups.length).questions))
  sessionData.set('templates', JSON.stringify(groups.map(group => ({ group, id: group, speed: -1 }))))
  Object.assign($_GET, { mode: 'teach' })
  Object.assign($_RANK, { mode: 'teach', viewPoint: 'teacher' })
  return stage.addChild(new Exam())
}

test('the buttons of a demonstration come free without a view, and after a notice that is cut short', async () => {
  const exam = teach('somethingNew', 'watch', 'watch')
  // Reads the latest state that was posted to the host, as earlier messages stay in the record.
  const isLocked = () => posted.mock.calls.findLast(([method]) => method === 'btnPrevNext')?.[1]
  await pass(50)
  expect(isLocked()).toEqual({ visible: true, disabled: false })
  exam.onBtnNextNodeClick()
  // The first click has moved on and locked the buttons under the new notice, so this second one
  // must do nothing: the exam stays at 1.
  exam.onBtnNextNodeClick()
  expect([exam.current, isLocked()]).toEqual([1, { visible: true, disabled: true }])
  exam.again()
  await pass(50)
  expect(isLocked()).toEqual({ visible: true, disabled: false })
})

test('a keyboard types into a demonstration, but not during its notice or its verdict', async () => {
  const exam = teach('watch')
  const press = (...codes: number[]) => {
    for (const keyCode of codes) dispatchEvent(new KeyboardEvent('keydown', { keyCode }))
  }
  await pass(100)
  // A 7 and the confirming key, pressed during the notice, must leave no trace.
  press(55, 13)
  await pass(3000)
  // In order: 1, a 2 from the number pad, a letter that has no meaning here, delete, the point, 5
  // and confirm, which leaves 1.5. The 9 comes after the confirmation, when the reply is locked.
  press(49, 98, 65, 8, 110, 53, 13, 57)
  expect([exam.replies[0]?.u, exam.view?.keyboardReplyNode?.text]).toEqual(['1.5', '1.5'])
})

test.each([
  ['digitChoiceBead', { qa: ['47'], oa: ['47', '48', '57'] }],
  ['watch', { t: 'plus', qa: Array(10).fill('7654321') }],
])('no question of the kind %s reaches under the button that shows its answer', async (group, question) => {
  const exam = teach(group)
  Object.assign(exam.questions[0], question)
  await pass(3000)
  const { view } = exam
  const shown = view instanceof DigitChoiceBead ? view.cardsNode : view?.sprite
  const { y = 0, height = 0 } = shown?.measuredBounds() ?? {}
  // Without a view the bounds would fall back to 0 and the next check would pass for nothing, so a
  // real height is asked for first.
  expect(height).toBeGreaterThan(300)
  expect(y + height).toBeLessThan(exam.btnAnswerNode.y)
})

test('the right options of a choice are looked up in words', () => {
  const exam = teach('formulaOpt')
  exam.questions[0].a = encodeURIComponent(JSON.stringify(['4,1', '9,1']))
  // The argument true leaves out the click sound.
  exam.onAnswerNodeClick(true)
  expect(exam.answerPanel?.answer).toBe('4+1  9+1')
})

test('both answers of a pair are looked up, in words where a letter stands for them', () => {
  // Two templates of this kind make one screen, so the second question's answer, 1, is shown
  // beside the words for N.
  const exam = teach('doubleCal', 'doubleCal')
  exam.questions[0].a = 'N'
  exam.onAnswerNodeClick(true)
  expect(exam.answerPanel?.answer).toBe('不够除 | 1')
})
