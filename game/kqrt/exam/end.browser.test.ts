/*
 * Plays short contests to their end and checks that the screen then stands still and nothing more
 * is booked, played, saved or posted, save for an answer whose saving had failed. A test opens an
 * exam, lets time go by with pass, and compares the exam's state, the picture of the stage and the
 * calls of the spies. The exam is a variable that the tests share, so it must be opened before
 * anything reads it, and it is destroyed after each test.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type Sprite, stage } from '#stage'
import { audio, Sound } from '#stage/sound'
import { beads, four, lollipop, pairs, schulte } from '../../../workbench/contest/gameBlocks.ts'
import { GApi } from '../GApi/GApi.ts'
import type { FindLollipop } from '../games/bbt/FindLollipop.ts'
import { hostedGames } from '../games/hosted.ts'
import { prepareGames, tapOn } from '../games/testing.ts'
import type { TemplateView } from '../model/contract.ts'
import { type Block, type ContestOptions, contestOf } from '../model/testing.ts'
import { SApi } from '../SApi/SApi.ts'
import type { PK } from '../views/competition/PK.ts'
import { guestViews } from '../views/guests.ts'
import type { Exam } from './Exam.ts'
import { addGuest, openExam, skipIntro } from './testing.ts'
import { viewClasses } from './views.ts'

const post = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
const play = vi.spyOn(Sound.prototype, 'play')
const save = vi.spyOn(SApi, 'saveRoomReply').mockResolvedValue({})
/**
 * Whatever reaches the host, the service or the speakers goes through one of these, so after an
 * end none may be called.
 */
const doings = [
  post,
  play,
  save,
  vi.spyOn(SApi, 'saveRankLiveData').mockResolvedValue({}),
  vi.spyOn(SApi, 'submitErrLog').mockResolvedValue({}),
  // There are no such clips.
  vi.spyOn(SApi, 'onlineTtsV2').mockResolvedValue('/none/1.mp3|/none/2.mp3|/none/3.mp3'),
]

type Guest = new (exam: Exam) => TemplateView & Sprite

/**
 * A copy, because start empties the shared table: from here each test gets its own view back.
 */
const allViews = { ...viewClasses }
let exam: Exam
let pass: (ms: number) => Promise<void>
beforeAll(async () => {
  pass = await prepareGames()
})
beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  // Forgets the calls but keeps the stubbed replies.
  vi.clearAllMocks()
})
afterEach(() => exam.destroy())

/** Puts a view into an exam that has no other, and shows the first question. The whole contest is over after a second. */
async function start({ setting, ...block }: Block, Guest?: Guest, options?: ContestOptions): Promise<void> {
  // The table itself is changed, not replaced, since other modules hold the same object. A guest's
  // group may have no entry here; its view is added below.
  for (const id of Object.keys(viewClasses)) Reflect.deleteProperty(viewClasses, id)
  const own = Object.entries(allViews).filter(([id]) => id === setting.group)
  Object.assign(viewClasses, Object.fromEntries(own))
  // With this rule the clock's end finishes the exam for good instead of leading to a rest.
  const blocks = [{ ...block, setting: { ...setting, timeoutRule: 'over' } }]
  exam = openExam(contestOf(blocks, { timeLimits: 1000, ...options }))
  // The guest has to be in place before the intro is skipped, as the first view starts after it.
  if (Guest) addGuest(exam, Guest)
  await skipIntro(exam)
}

/**
 * The first sum is 1234 + 56 + 789 = 2079, and each further one is larger by 1, as is its answer.
 */
const sums = (group: string, setting = {}): Block => ({
  questions: Array.from({ length: 12 }, (_, k) => ({ q: `${1234 + k},56,789`, a: String(2079 + k) })),
  setting: { group, ...setting },
})
const lightning = { matchTitle: '“Drell少年杯”', groupName: 'A闪电算' }

/** All that can be seen of a node, in one text. */
function picture(node: Sprite): string {
  // A hidden node counts as nothing, with all its children, so what goes on inside it isn't
  // noticed.
  if (!node.visible) return ''
  const { x, y, scaleX, scaleY, rotation, alpha, children } = node
  // A property that the node doesn't have leaves an empty place in the text.
  const content = ['text', 'skin', 'index'].map(name => Reflect.get(node, name))
  return `${[x, y, scaleX, scaleY, rotation, alpha, ...content]}\n${children.map(picture).join('')}`
}

/**
 * A row is a block, the class of a view that has to be added by hand, and the contest's init where
 * the group matters.
 */
const rows: readonly [Block, Guest?, ContestOptions['init']?][] = [
  [four],
  [beads(8)],
  [lollipop(3, 3, 100)],
  [sums('alphabetMemory')],
  [pairs],
  [schulte(4, 36)],
  [sums('reactionCount', { sortMode: 'positive' })],
  [sums('clearScreen')],
  [sums('watchPK', { speed: 5 })],
  [sums('watch', { speed: 5 })],
  [sums('watchBead', { time: 5000 })],
  [sums('listen')],
  [sums('light', { intervalTime: 0.2 })],
  [sums('light', { intervalTime: 0.01, time: 100 }), undefined, lightning],
  [sums('beadToDigit')],
  [sums('memory')],
  [sums('ski'), hostedGames.Ski],
  [sums('bigStomachKing'), hostedGames.BigStomachKing],
  [sums('defendCastle'), hostedGames.DefendCastle],
  [sums('hitmole'), hostedGames.Hitmole],
  [sums('link'), hostedGames.Link],
  [sums('findFriend'), hostedGames.FindFriend],
  [sums('pk'), guestViews.PK],
  [sums('teamWatch', { speed: 5 }), guestViews.TeamWatch],
  [sums('watchPKTemplate', { speed: 5 }), guestViews.WatchPKTemplate],
  [sums('beadAddDigit', { speed: 5, beadNumber: 1 }), guestViews.BeadAddDigit],
  [sums('digitChoiceBead', { type: 'choice' }), guestViews.DigitChoiceBead],
  [sums('digitDrawBead'), guestViews.DigitDrawBead],
  [sums('formsDrawBead'), guestViews.FormsDrawBead],
  [sums('listenDrawBead'), guestViews.ListenDrawBead],
  [sums('listenPluckBead'), guestViews.ListenPluckBead],
  [sums('doubleCal'), guestViews.DoubleCal],
  [sums('table'), guestViews.Table],
]

test.each(rows)('after the end $setting.group is a picture', async (block, Guest, init) => {
  await start(block, Guest, { init })
  // The clock ticks once a second, so the tick at 1000 ends the part and 200 ms remain for what
  // the end itself sets off.
  await pass(1200)
  expect([exam.isFinished, exam.template?.id, audio.muted]).toEqual([true, block.setting.group, true])
  const [shown, replies] = [picture(stage).split('\n'), exam.replies.length]
  // What was called up to the end is allowed; only calls from here on count against the view.
  vi.clearAllMocks()
  await pass(2000)
  // Taps must be as fruitless as waiting: they may change neither the picture nor the replies.
  for (const place of exam.viewNode.children) tapOn(place)
  expect(picture(stage).split('\n')).toEqual(shown)
  expect(exam.replies).toHaveLength(replies)
  for (const doing of doings) expect(doing).not.toHaveBeenCalled()
})

test('an elimination in a timed part ends with its last answer, and nothing of it goes on', async () => {
  const { questions, setting } = sums('pk')
  // One question and a minute's limit: the end can only come from the answer, not from the clock.
  await start({ questions: questions.slice(0, 1), setting }, guestViews.PK, { timeLimits: 60_000 })
  const view = exam.template?.ui as PK
  tapOn(view.keyboardBtn1Node)
  tapOn(view.keyboardBtnOkNode)
  // No time has passed since the tap, so the host is told in the same turn, and just once.
  expect(post.mock.calls.filter(([method]) => method === 'goFinish')).toHaveLength(1)
  await pass(50)
  const shown = picture(stage)
  vi.clearAllMocks()
  // Long enough for a delayed step of the view to show itself, such as a tip or a next question.
  await pass(7000)
  expect([picture(stage) === shown, view.tipsText.visible]).toEqual([true, false])
  for (const doing of doings) expect(doing).not.toHaveBeenCalled()
})

test.each([
  ['defendCastle', hostedGames.DefendCastle],
  ['hitmole', hostedGames.Hitmole],
  ['findFriend', hostedGames.FindFriend],
])('%s leaves with the last heart, also at the end', async (group, Guest) => {
  // There is one heart, so the first wrong answer is the last.
  await start(sums(group), Guest, { lifes: [1] })
  exam.changeQwrong()
  expect([exam.isFinished, exam.viewNode.children.map(({ visible }) => visible)]).toEqual([true, [false]])
})

test('the last heart of a lightning group is spent in the last view too', async () => {
  await start(sums('light'), undefined, { lifes: [2], init: lightning })
  exam.changeQwrong()
  exam.changeQwrong()
  // The row holds more hearts than are in play; the hidden ones are left out. Both that show must
  // have the skin of a spent heart.
  const hearts = exam.loveBox.children
    .filter(({ visible }) => visible)
    .map(heart => Reflect.get(heart, 'skin'))
  expect([exam.isFinished, exam.loveBox.visible, hearts]).toEqual([
    true,
    true,
    ['img/love_2.png', 'img/love_2.png'],
  ])
})

// The columns are the box, the block's forceAnswer and the verdicts expected: a wrong box is
// booked as F with 'N', while with 'Y' it leaves no reply.
test.each([
  ['c0', 'Y', ['T']],
  ['c1', 'N', ['F']],
  ['c1', 'Y', []],
])(
  'a tap on the box %s counts whose lid still opens at the end (%s)',
  async (name, forceAnswer, verdicts) => {
    const { questions, setting } = lollipop(4, 1, 0)
    // The questions are doubled so that the tapped one isn't the last, whose answer would end the
    // timed part by itself.
    await start(
      { questions: [...questions, ...questions], setting: { ...setting, forceAnswer } },
      undefined,
      {
        timeLimits: 60_000,
      },
    )
    const game = exam.template?.ui as FindLollipop
    // Waits until the boxes can be tapped, but for 10 seconds at most, so that a game that stays
    // locked fails the test instead of hanging it.
    for (let waited = 0; game.locked && waited < 10_000; waited += 50) await pass(50)
    // The limit now lies in the past: the next tick finds no time left, and the 1100 ms below are
    // sure to hold one, while the lid is still opening.
    exam.endTimes = 0
    tapOn(game.cardBox.child(name))
    await pass(1100)
    expect([exam.isFinished, game.visible, exam.replies.map(({ r }) => r)]).toEqual([true, true, verdicts])
  },
)

test('an answer whose save has failed is saved after the end', async () => {
  await start(sums('light'), undefined, { init: lightning })
  // Only the first save fails; the one after it gets the usual reply again.
  save.mockRejectedValueOnce('offline')
  await pass(500)
  await exam.confirmPromise('1')
  await pass(1000)
  // The exam is over with the failed save as the only one so far; the second must come later.
  expect([exam.isFinished, save.mock.calls.length]).toEqual([true, 1])
  await pass(2000)
  expect(save).toHaveBeenCalledTimes(2)
})

test('while the end waits for an old save, the last question counts down no more', async () => {
  const block = sums('light', { intervalTime: 0.01, time: 10 })
  // This save never settles, so the exam can be finished while its end still waits.
  save.mockReturnValueOnce(new Promise(() => {}))
  // Opened without start, as it takes two blocks and the first part must lead to a rest rather
  // than to the end.
  exam = openExam(
    contestOf([block, block], { timeLimits: [1000, 2000], init: { ...lightning, partWaitTime: '1,1' } }),
  )
  await skipIntro(exam)
  await pass(500)
  await exam.confirmPromise('1')
  await pass(4000)
  // Each part that ends raises modeIndex by one, so 2 means that both are over.
  expect([exam.isFinished, exam.modeIndex]).toEqual([true, 2])
  await pass(11_000)
  // The one reply is the answer given above: a countdown still running would have added another.
  // The host hears of no end while the save is open.
  expect([exam.replies.length, post.mock.calls.filter(([method]) => method === 'goFinish')]).toEqual([1, []])
})
