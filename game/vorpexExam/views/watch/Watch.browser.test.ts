import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { shown } from '#shared/keypad/replyText'
import { loader, type Sprite, stage, startStage } from '#stage'
import { colorsAt, tap } from '#stage/testing'
import { GApi } from '../../GApi/GApi.ts'
import type { DigitKey, ExamQuestion, TemplateSetting, ViewStartOptions } from '../../model/contract.ts'
import { SApi } from '../../SApi/SApi.ts'
import { $_GAME } from '../../state/address.ts'
import { $_RANK } from '../../state/round.ts'
import { showLoadingBox } from '../../widgets/LoadingBoxDialog.ts'
import { StandInExam } from '../testing.ts'
import { Watch } from './Watch.ts'

const posted = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
vi.spyOn(SApi, 'get_shared_val').mockResolvedValue({})

const sum: ExamQuestion = { t: 'plus', q: '12,-5,1234', a: '1241' }
/**
 * With this the column does not scroll, and its text stands there from the start.
 */
const still = { speed: -1, time: 0 }

let exam: StandInExam
function open(options: ViewStartOptions, question = sum, setting?: Partial<TemplateSetting>): Watch {
  exam = new StandInExam([question], setting)
  const view = stage.addChild(new Watch(exam))
  exam.open(view)
  // Whatever was posted while the view was being built is dropped, so the tests count only what
  // `start` and later steps send.
  posted.mockClear()
  view.start(options)
  return view
}

function press(...keys: Sprite[]): void {
  for (const key of keys) {
    // The bounds are in the parent's coordinates, so the parent converts them. The tap lands 20
    // inside the top left corner of the key.
    const { x, y } = key.measuredBounds()
    const corner = key.parent?.toStage({ x, y }) ?? { x, y }
    tap(corner.x + 20, corner.y + 20)
  }
}

/**
 * The parameters of the posts with this method, in the order sent.
 */
const posts = (method: string): unknown[] =>
  posted.mock.calls.filter(([sent]) => sent === method).map(([, param]) => param)

beforeAll(async () => {
  // Pictures and sounds lie beside the page.
  document.head.append(Object.assign(document.createElement('base'), { href: '/game/vorpexExam/' }))
  await loader.load(['res/atlas/img.atlas', 'res/atlas/template/keyboard/img.atlas'])
  await startStage({ background: '#0a1f34' })
})
beforeEach(() => {
  posted.mockClear()
  const musicSettings = { student: { mute: true } }
  Object.assign($_RANK, { viewPoint: 'student', mode: 'pro', gameSettings: {}, musicSettings })
  // Tests that switch the shell on rely on this to switch it off again for the next one.
  $_GAME.useHtml = false
})
afterEach(() => stage.destroyChildren())

test('the answer that costs the last life leaves nothing under the notice of that', () => {
  const view = open(still)
  exam.confirm.mockImplementationOnce(u => {
    exam.isAnswerDisabled = true
    return { u, r: 'F', m: 1 }
  })
  view.confirm('7')
  expect([exam.confirm.mock.calls.length, view.visible]).toEqual([1, false])
})

test.each([
  ['1241', 'right', '#3fae5a'],
  ['7', 'wrong', '#e2504d'],
] as const)('the very next frame after the answer %s shows that it is %s', async (answer, verdict, color) => {
  const view = open(still)
  const mark = verdict === 'right' ? view.resultRightNode : view.resultWrongNode
  // The mark has no real width until its picture is there, and without it the colour check would
  // see only background.
  await expect.poll(() => mark.width).toBeGreaterThan(100)
  press(...[...answer].map(digit => view[`keyboardBtn${digit as DigitKey}Node`]))
  expect(view.keyboardReplyNode.text).toBe(shown(answer))
  // Begun before the answer but awaited after it, so that the test does not pause between this
  // reading and the "ok".
  const before = colorsAt([mark.x, mark.y])
  press(view.keyboardBtnOkNode)
  expect(exam.confirm.mock.calls).toEqual([[answer, false, 0]])
  expect([await before, await colorsAt([mark.x, mark.y])]).toEqual([['#0a1f34'], [color]])
  // The reply is locked once an answer is in, so the 9 must not show up.
  press(view.keyboardBtn9Node)
  expect(view.keyboardReplyNode.text).toBe(shown(answer))
})

test('the shell says that an answer is missing; the student may go on', () => {
  const view = open(still)
  press(view.keyboardBtnOkNode)
  expect(posted.mock.calls).toEqual([['alert', '请输入答案']])
  expect([exam.confirm.mock.calls.length, view.isReplyLocked]).toEqual([0, false])
})

test.each([
  ['pro', '7', 'confirmDone'],
  ['teach', '7', 'again'],
  ['teach', '1241', 'confirmDone'],
] as const)(
  'without animations, in the mode "%s", the answer %s leads to %s at once',
  (mode, answer, next) => {
    // In "teach" a wrong answer leads to another try; otherwise the exam goes on. Nothing is
    // awaited, so the call has to come within `confirm` itself.
    Object.assign($_RANK, { mode, gameSettings: { resultAniEnabled: false } })
    open(still).confirm(answer)
    expect(exam[next]).toHaveBeenCalledOnce()
  },
)

test('an answer without a verdict covers the question', () => {
  // With this mode the page shows neither right nor wrong, and the text is emptied; a new start
  // has to bring both page and text back.
  const view = open({ ...still, answerMode: 'last' })
  view.confirm('7')
  expect([
    view.nextNode.visible,
    view.resultWrongNode.visible,
    view.sprite.questionRenderingText.text,
  ]).toEqual([true, false, ''])
  view.hide()
  view.start(still)
  expect([view.nextNode.visible, view.isReplyLocked, view.sprite.questionRenderingText.text]).toEqual([
    false,
    false,
    '12\n-5\n1,234',
  ])
})

test('what has scrolled by may be looked at again, once, with the time to read', async () => {
  const view = open({ speed: 1, time: 50 }, sum, { readTimes: 900 })
  // Typed while the column is still moving, to show later that the replay keeps the reply.
  press(view.keyboardBtn1Node)
  await expect.poll(() => view.btnAgainNode.visible).toBe(true)
  press(view.btnAgainNode)
  // The column is back at its starting place below the screen, and the 1 is still there.
  expect([view.btnAgainNode.visible, view.sprite.y, view.keyboardReplyNode.text]).toEqual([false, 1080, '1'])
  // The replay takes its 900 from `readTimes` in the setting, not from the `time` of 50.
  expect(exam.onstartTimer.mock.calls).toEqual([[900, -1]])
  await expect.poll(() => view.sprite.y).toBeLessThan(-300)
  expect(view.btnAgainNode.visible).toBe(false)
})

test('whether a number goes into another is answered by two keys', () => {
  const view = open(still, { t: 'divide4_e', q: '12,/7', a: 'E' })
  expect(view.keyboardNode.visible).toBe(false)
  press(view.divisible)
  expect(exam.confirm.mock.calls).toEqual([['E', false, 0]])
})

test('the shell scrolls a column at the pace that the student chooses, until its answer', () => {
  $_GAME.useHtml = true
  Object.assign($_RANK, { gameSettings: { studentCanControlSpeed: true } })
  const view = open({ speed: 1, time: 9000 })
  expect(posted.mock.calls.map(([method]) => method)).toEqual(['htmlInitScrollArea', 'htmlStartScroll'])
  const [start] = posts('htmlStartScroll') as { time: number }[]
  expect(start).toMatchObject({ text: '12\n-5\n1,234', init: true, type: 'watch-ver' })

  const slower = view.speedBox?.btn_4
  // A new gear posts a second start with `init` false, so the shell goes on with the column that
  // it has.
  if (slower) press(slower)
  const [, change] = posts('htmlStartScroll') as { time: number }[]
  expect(change).toMatchObject({ text: '12\n-5\n1,234', init: false })
  // From four seconds across the screen to seven, with hardly any of the way gone.
  expect(change.time / start.time).toBeCloseTo(7 / 4, 1)

  expect(posts('htmlHideScroll').length).toBe(0)
  view.confirm('7')
  expect(posts('htmlHideScroll').length).toBe(1)
  // The page's own column ends past the top, where the scroll would have taken it.
  expect(view.sprite.y).toBeLessThan(-300)
})

test('under a box that covers the page, a column comes back from the shell', async () => {
  $_GAME.useHtml = true
  const view = open({ speed: 1, time: 9000 })
  showLoadingBox()
  await expect.poll(() => posts('htmlHideScroll').length).toBe(1)
  // Visible again on the page and still on its way, so taking it back does not end the scroll.
  expect([view.sprite.alpha, view.isQuestionScrolling]).toEqual([1, true])
})

test('when the window changes, a column comes back from the shell where it has come to', () => {
  $_GAME.useHtml = true
  const view = open({ speed: 1, time: 9000 })
  // While the shell shows the lines, the page's own column is transparent, or they would be seen
  // twice.
  expect(view.sprite.alpha).toBe(0)
  stage.event('resize')
  // The first resize has already brought the column back, so a second one must not post again.
  stage.event('resize')
  expect(posts('htmlHideScroll').length).toBe(1)
  expect([view.sprite.alpha, view.isQuestionScrolling]).toEqual([1, true])
})

test('when the time to read is over, the lines at the shell go too', () => {
  $_GAME.useHtml = true
  const view = open({ speed: 1, time: 9000 })
  // Hiding the node is enough: the post must follow at once, without a further call to the view.
  view.sprite.visible = false
  expect(posts('htmlHideScroll').length).toBe(1)
})

// Each case differs in one way from a plain sum that scrolls upwards, and that is enough to keep
// it from the shell.
test.each<[string, ViewStartOptions, ExamQuestion]>([
  ['a row', { speed: 1, time: 900, isHorizontal: true }, sum],
  ['a still sum', still, sum],
  ['a root', { speed: 1, time: 900 }, { ...sum, t: 'kf_plus' }],
  ['a product’s sign', { speed: 1, time: 900, group: 'verticalMultiply' }, { t: 'multiply', q: '47,*6' }],
  ['a sum without time', { speed: 1, time: 0 }, sum],
])('%s stays on this page', (_, options, question) => {
  $_GAME.useHtml = true
  open(options, question)
  expect(posted).not.toHaveBeenCalled()
})
