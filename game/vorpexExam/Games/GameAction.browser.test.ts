/*
 * Drives the question panel of an exam through its keys, buttons and clocks, and checks what it
 * shows and which replies the exam records. `open` starts an exam with two equal questions of one
 * kind, so a test can also watch the change to the next. The settings given to it decide whether a
 * sum is read, flashed, spoken or laid with beads, and for how long. Most checks depend on elapsed
 * time, so the `pass` calls have to stay in step with those settings.
 */
import { expect, test, vi } from 'vitest'
import { thousandBitSeparator } from '#common/numbers'
import type { ExamQuestion, TemplateSetting } from '#common/wire/questions'
import type { KeyboardKey } from '#shared/keypad/keys'
import { newEntry } from '#shared/speech/clipList'
import { playRelay } from '../../../workbench/classroom/duelStage.ts'
import { FinalCountdown } from '../exam/round/FinalCountdown.ts'
import { meet } from '../model/freePlaces.ts'
import { SApi } from '../SApi/SApi.ts'
import { $_configs } from '../state/address.ts'
import { $_RANK } from '../state/round.ts'
import { GameAction } from './GameAction.ts'
import { useDuelStage } from './testing.ts'

const { pass, posted, cloud } = useDuelStage()
/**
 * 1200 - 5 + 3 = 1198.
 */
const sum = { t: 'plus,minus', q: '1200,-5,3', a: '1198' }

async function open(group: string, setting: Partial<TemplateSetting> = {}, question: ExamQuestion = sum) {
  Object.assign($_configs, { isTestingInLocal2: false })
  const blocks = [
    {
      templates: { group, id: group, showAgainTime: 1, ...setting },
      questions: [{ ...question }, { ...question }],
    },
  ]
  // Both questions are spread into objects of their own, so a change to one can't show in the
  // other.
  const exam = await playRelay({ blocks, isRunning: true, classmates: 0 })
  await pass(1)
  const panel = exam.gameAction
  if (!(panel instanceof GameAction)) throw new Error('The exam has no panel')
  // Goes straight to the panel's key handler, so it works even where no keypad can be seen.
  const press = (...keys: KeyboardKey[]) => {
    for (const key of keys) panel.onKeyboardBtnClick(key)
  }
  return { exam, panel, press }
}

test('an answer is typed in the student’s order and taken once; an empty one is not', async () => {
  // With this setting the lowest digit comes first: typing 8, 9, 1, 1 builds 1198.
  cloud.mockResolvedValueOnce({ val: '{"inputOrder":{"plusMinusName":"Enter from the low position"}}' })
  const { exam, panel, press } = await open('watch', { isHorizontal: true })
  expect(panel.qLabel.text).toBe('1,200-5+3=')
  // Too soon after the question appeared, so it is ignored without a message. The same key 400 ms
  // later asks for an answer.
  press('ok')
  // It may be the second of two taps, meant for the question before.
  expect(posted).not.toHaveBeenCalledWith('alert', '请输入答案')
  await pass(400)
  press('ok')
  expect(posted).toHaveBeenCalledWith('alert', '请输入答案')
  press('8', '9', '1', '1')
  expect(panel.keyboardNode.keyboardReplyNode.text).toBe('1,198')
  press('ok', '5', 'ok')
  // `toMatchObject` compares the length of lists as well, so this also proves that the second `ok`
  // added no entry.
  expect(exam.replies[0]?.h).toMatchObject([{ u: '1198', r: 'T' }])
  // The answered question is still the current one here, with its keypad gone; the next follows
  // within the four seconds after.
  await pass(1850)
  expect([exam.current, panel.keyboardNode.visible]).toEqual([0, false])
  await pass(4000)
  expect([exam.current, panel.keyboardNode.visible, panel.replyVal]).toEqual([1, true, ''])
})

test.each([
  ['1198', 'T'],
  ['', 'F'],
])('the reading time takes the question away, and the answering time hands in "%s"', async (typed, r) => {
  // Reading ends at 500 ms and answering at 1500. The checks fall at 400, 700 and 1700, clear of
  // both limits.
  const { exam, panel, press } = await open('watch', { isHorizontal: true, readTimes: 500, writeTimes: 1000 })
  press(...([...typed] as KeyboardKey[]))
  await pass(400)
  expect(panel.qLabelBox.visible).toBe(true)
  await pass(300)
  expect([panel.qLabelBox.visible, exam.timeNode2.visible]).toEqual([false, true])
  await pass(1000)
  // What has been typed is handed in as it stands. With nothing typed the reply is recorded as
  // `timeout` and counts as wrong.
  expect(exam.replies).toMatchObject([{ u: typed || 'timeout', r }])
})

test.each([
  ['a sum', 'watch', { isHorizontal: true, readTimes: 9000 }],
  ['beads', 'beadToDigit', { time: -1 }],
])('the last seconds are counted beside %s', async (_, group, setting) => {
  const { exam, panel } = await open(group, setting)
  exam.startCountdown()
  const { x = 0, y = 0 } = exam.children.find(node => node instanceof FinalCountdown) ?? {}
  // The countdown's position is its middle, so its box of 200 by 82 begins 100 to the left and 41
  // above.
  const badge = { x: x - 100, y: y - 41, width: 200, height: 82 }
  expect(panel.taken().filter(box => meet(badge, box))).toEqual([])
})

test('a flash can be seen once more, and one that is cut short does not reach into the next question', async () => {
  const { exam, panel, press } = await open('light', { time: 500, interval: 0.2 })
  // Looks at the label every 50 ms and notes a text when it differs from the last one noted. Blank
  // gaps are left out, and the same number twice in a row would be noted once.
  const watch = async (ms: number) => {
    const seen: string[] = []
    for (let passed = 0; passed < ms; passed += 50) {
      await pass(50)
      if (panel.qLabel.text && panel.qLabel.text !== seen.at(-1)) seen.push(panel.qLabel.text)
    }
    return seen
  }
  expect(panel.keyboardNode.visible).toBe(false)
  expect(await watch(2100)).toEqual(['1,200', '-5', '3'])
  expect([panel.keyboardNode.visible, panel.btnAgainNode.visible]).toEqual([true, true])
  panel.onBtnAgainClick()
  // Breaks off after the first number. If the old flash went on after the answer, its -5 would
  // turn up in the list below.
  expect(await watch(600)).toEqual(['1,200'])
  press('1', 'ok')
  expect(await watch(4200)).toEqual(['1,200', '-5', '3'])
  expect([exam.current, panel.btnAgainNode.visible]).toEqual([1, true])
})

test.each(['watch', 'verticalMultiply'])(
  'a sum of the kind "%s" that has passed through the bar can be seen once more',
  async group => {
    // Five times 123456789 makes 617283945, and the sum is long enough to travel through the bar.
    const q = Array.from({ length: 5 }, () => '123456789').join(',')
    const { panel } = await open(group, { isHorizontal: true }, { t: 'plus', q, a: '617283945' })
    const { qLabel, qLabelBox, btnAgainNode } = panel
    // The label counts as seen while part of it lies between the bar's edges: at x equal to the
    // bar's width it is still outside on the right, at minus its own width it has left on the
    // left.
    const isSeen = () => qLabelBox.visible && qLabel.x < qLabelBox.width && qLabel.x > -qLabel.width
    await pass(25_000)
    expect([isSeen(), btnAgainNode.visible]).toEqual([false, true])
    panel.onBtnAgainClick()
    await pass(1000)
    expect(isSeen()).toBe(true)
  },
)

// The second number has 19 digits, more than a JavaScript number holds exactly, so it has to stay
// text all the way to the reply.
test.each(['5', '5000000000000000005'])(
  'a board answers with its beads, once it has been touched: %s',
  async a => {
    const { exam, panel } = await open('digitDrawBead', {}, { t: 'plus', q: a, a })
    const [board] = panel.abacuses
    expect([panel.btnConfirmNode.disabled, panel.keyboardNode.visible, panel.qLabel.text]).toEqual([
      true,
      false,
      thousandBitSeparator(a),
    ])
    // Both numbers have a 5 in their first and last column, and the first bead of a column is
    // worth 5. The set keeps the single column of '5' from being clicked twice.
    for (const column of new Set([0, a.length - 1])) board.onBeadClick(board.findBeadsByColumn(column)[0])
    board.event('click')
    await pass(20)
    expect(panel.btnConfirmNode.disabled).toBe(false)
    panel.onBtnConfirmClick()
    expect(exam.replies[0]).toMatchObject({ u: a, r: 'T' })
  },
)

test('speech that does not come is asked for again after a pause, until the question is over', async () => {
  // A promise that never settles, so no speech arrives from here either.
  vi.spyOn(SApi, 'onlineTts').mockReturnValue(new Promise(() => {}))
  const { exam, panel } = await open('listen')
  const load = vi.spyOn(exam, 'loadQuestionSpeech').mockRejectedValue('音频加载失败')
  // Stopping and restarting makes the panel ask again, now through the failing
  // `loadQuestionSpeech`.
  panel.stop()
  panel.restart()
  await pass(3900)
  expect([load.mock.calls.length, panel.loadingNode.visible, panel.reloadAudiosNode.visible]).toEqual([
    2,
    true,
    false,
  ])
  await pass(400)
  expect(panel.reloadAudiosNode.visible).toBe(true)
  // Ends the question. Five seconds later the count stands at 3 and the loading sign is gone.
  panel.lockReply()
  await pass(5000)
  expect([load.mock.calls.length, panel.loadingNode.visible]).toEqual([3, false])
})

test.each([
  ['whose speech doesn’t play', false, () => Promise.reject('no sound')],
  ['that a media element speaks', true, () => Promise.resolve()],
])('a number %s can be answered at once', async (_, audioHTML5, play) => {
  vi.spyOn(SApi, 'onlineTts').mockReturnValue(new Promise(() => {}))
  const { exam, panel } = await open('listenDrawBead')
  Object.assign(exam, { audioHTML5 })
  // `load` and `play` are replaced, so nothing really sounds. In the second case `play` succeeds,
  // but no end of the sound is ever reported, and the board must not wait for one.
  const audio = Object.assign(new Audio(), { load() {}, play })
  const clip = { val: '5', audio, loaded: true }
  vi.spyOn(exam, 'findAudios').mockReturnValue({ ...newEntry(0), loaded: true, list: [clip] })
  expect(panel.abacusBox.visible).toBe(false)
  panel.restart()
  await pass(50)
  expect([panel.abacusBox.visible, panel.btnAgainNode.visible]).toEqual([true, true])
})

test('an answer time that runs out counts as a wrong answer, and the next question comes', async () => {
  const { exam, panel, press } = await open('watch', { readTimes: 500, writeTimes: 500 })
  // Reading and answering take 500 ms each; the rest of the time covers the change to the second
  // question.
  await pass(3400)
  expect([exam.replies[0]?.r, exam.current]).toEqual(['F', 1])
  press('1')
  expect(panel.replyVal).toBe('1')
  // Without lives the second one's time doesn't run out.
  panel.retire()
  // Twice as long as the second question's reading and answering time, and still no reply is
  // recorded.
  await pass(2000)
  expect(exam.replies[1]).toBeUndefined()
})

test('a teacher sees only the reply field, and can answer nothing', async () => {
  // Set before `open`, since the panel is laid out for the teacher's view when it is built.
  Object.assign($_RANK, { viewPoint: 'teacher' })
  const { panel } = await open('watch')
  panel.restoreStudentKeyboardAnswer('1198')
  const { keyboardReplyNode, keyboardBtnOkNode, mouseEnabled, y } = panel.keyboardNode
  expect([keyboardReplyNode.text, keyboardBtnOkNode.visible, mouseEnabled, y]).toEqual([
    '1,198',
    false,
    false,
    200,
  ])
  expect([panel.vertical.visible, panel.vertical.x]).toEqual([true, 400])
})

test('the console hands its commands to the board, and remembers them', async () => {
  const { exam, panel } = await open('watch')
  const testOrder = vi.fn()
  // The board's real `testOrder` is replaced, so the commands are only recorded and not carried
  // out.
  Object.assign(exam.gameTemplate ?? {}, { testOrder })
  panel.adminInput.visible = true
  const key = (keyCode: number, key = '') => panel.onKeyDown({ type: 'keydown', keyCode, key, stop() {} })
  for (const text of ['g3,die-0,', 'start', 'start']) {
    panel.adminInput.text = text
    key(13)
  }
  // One line may hold several commands parted by commas; the empty part after the last comma is
  // dropped.
  expect(testOrder.mock.calls.flat()).toEqual(['g3', 'die-0', 'start', 'start'])
  // 38 is the up arrow and 40 the down arrow. `start` was entered twice but shows up once, and
  // going up stops at the oldest line.
  const browsed = [38, 38, 38, 40].map(code => {
    key(code)
    return panel.adminInput.text
  })
  expect(browsed).toEqual(['start', 'g3,die-0,', 'g3,die-0,', ''])
  // Letters and signs are added to the line; Shift alone adds nothing.
  key(71, 'g')
  key(189, '-')
  key(16, 'Shift')
  expect(panel.adminInput.text).toBe('g-')
})
