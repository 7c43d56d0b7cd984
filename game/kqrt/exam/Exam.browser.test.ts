/*
 * Plays whole exams on a real stage, with the service, the outgoing messages and the clock under
 * the tests' control. A test builds blocks of questions, opens an exam from them, answers through
 * the view or the exam's own methods, and reads the outcome from the screen, the stored state and
 * the recorded calls. Browser storage is emptied before each test but not between two starts
 * within one, so a second start acts as a reload of the page.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { persistentData, sessionData } from '#common/storage'
import { type Image, type Sprite, startStage, timers } from '#stage'
import { audio } from '#stage/sound'
import { holdTime, tap } from '#stage/testing'
import { GApi } from '../GApi/GApi.ts'
import { type Block, type ContestOptions, contestOf } from '../model/testing.ts'
import { SApi } from '../SApi/SApi.ts'
import type { AlphabetMemory } from '../views/AlphabetMemory.ts'
import type { Memory } from '../views/Memory.ts'
import { Notice } from '../widgets/Notice.ts'
import { Exam1, Exam2 } from './dormant/olderExams.ts'
import { Exam } from './Exam.ts'
import { openExam } from './testing.ts'
import { viewClasses } from './views.ts'

const post = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
const liveReport = vi.spyOn(SApi, 'saveRankLiveData').mockResolvedValue({})
const intro = vi.spyOn(Notice.prototype, 'show')
const posted = (wanted: string) => post.mock.calls.filter(([method]) => method === wanted)

let exam: Exam
let pass: (ms: number) => Promise<void>
beforeAll(async () => {
  await startStage({ background: '#000000', renderScale: 0.1 })
  pass = holdTime()
  // Measured times follow the held clock too; with the real one, the times booked for parts and
  // replies would depend on the speed of the machine.
  vi.spyOn(timers, 'now').mockImplementation(() => Math.round(timers.time))
  // This changes the shared table for the whole file: two views are left, and a question of
  // another group finds none unless a test adds it, as is done for 'watchPK'.
  for (const id of Object.keys(viewClasses))
    if (id !== 'alphabetMemory' && id !== 'memory') Reflect.deleteProperty(viewClasses, id)
})
beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  vi.clearAllMocks()
  // In place of the real intro, this one lasts 500 ms of held time, which is what `start` waits
  // for.
  intro.mockImplementation(function (this: Notice) {
    this.visible = true
    return new Promise(done => timers.once(500, this, done))
  })
})
afterEach(() => exam?.destroy())

/**
 * Each question is its own answer: 'a b' gives two questions, solved by 'a' and 'b'. The later
 * spreads win, so `setting` can replace the group, and `more` any field, even the whole setting.
 */
const block = (answers: string, setting = {}, more: Partial<Block> = {}): Block => ({
  questions: answers.split(' ').map(a => ({ q: a, a })),
  setting: { group: 'alphabetMemory', ...setting },
  ...more,
})

/** As after a load of the page, with the intro over. */
async function start(
  blocks: Block[],
  options?: ContestOptions,
  Kind?: new (param: unknown) => Exam,
): Promise<void> {
  exam?.destroy()
  exam = openExam(contestOf(blocks, options), Kind)
  await pass(500)
}

const practise = () => sessionData.set('gameState', 'practice')
const view = () => exam.template?.ui as AlphabetMemory

async function answer(...answers: string[]): Promise<void> {
  for (const each of answers) {
    // Each answer takes a second of exam time, and the clock readings expected below count on it:
    // two answers turn 05:00 into 04:58.
    await pass(1000)
    view().confirm(each)
    await pass(1)
  }
}

describe('the run', () => {
  test('goes through its parts with a rest between them, and ends once', async () => {
    practise()
    await start([block('a b', {}, { score: 5 }), block('c', { group: 'memory' })])
    expect([exam.modeNameNode.text, exam.timeNode.text]).toEqual(['低年级组_字母秒记(第1题)', '05:00'])
    await answer('a', 'x')
    expect([exam.intermissionText.text, view().visible]).toEqual([
      '“数码秒记”还有 5 秒即将开始，准备好了吗！',
      false,
    ])
    await pass(5200)
    expect([exam.intermissionBox.visible, exam.modeNameNode.text, exam.timeNode.text]).toEqual([
      false,
      '低年级组_数码秒记(第3题)',
      '05:00',
    ])
    await answer('c')
    exam.confirmDone()
    exam.finish()
    expect(intro.mock.calls).toEqual([['alphabetMemory'], ['memory']])
    expect([posted('goFinish').length, sessionData.read('partScore')]).toEqual([1, [5, 10]])
    expect(exam.replies[1]).toMatchObject({ modeIndex: 0, type: 'alphabetMemory', u: 'x', r: 'F', id: '2' })
    expect(liveReport).not.toHaveBeenCalled()
  })

  test('nothing starts behind the rest when the time runs out during an intro', async () => {
    await start(
      [
        block('a', {}, { part: 1 }),
        block('b', { group: 'memory' }, { part: 1 }),
        block('c', {}, { part: 2 }),
      ],
      { timeLimits: 2000 },
    )
    // These 800 ms and the second of the answer leave about 200 of the part's 2000 ms, less than
    // the 500 ms intro of the next view. The limit strikes inside that intro, which must not bring
    // its view up behind the rest when it ends.
    await pass(800)
    await answer('a')
    await pass(1000)
    expect([exam.intermissionBox.visible, exam.notice.visible]).toEqual([true, false])
    expect(exam.viewNode.children.map(({ visible }) => visible)).toEqual([false, false])
  })

  test("the team's view stays for its own next question, but not under another view", async () => {
    await start([block('a b', { group: 'watchPK' }, { part: 1 }), block('c', {}, { part: 1 })])
    const ui = exam.findTemplate('memory')?.ui as Memory
    exam.templates.unshift({ id: 'watchPK', ui })
    const shown = []
    // Visibility is read right after `go`. Question 0 still waits behind its intro; question 1 is
    // of the same group, so the view stays up; question 2 belongs to another view, so this one is
    // hidden. The 600 ms outlast an intro.
    for (const index of [0, 1, 2]) {
      exam.go(index)
      shown.push(ui.visible)
      await pass(600)
    }
    expect(shown).toEqual([false, true, false])
  })

  test("a time-out ends the exam where the setting says so, after the view's last answers", async () => {
    await start([block('a', { timeoutRule: 'over' }), block('b')], { timeLimits: 2000 })
    // At the time-out the view gets a last chance to book, here filled with a right answer. Its 10
    // points must count although the run ends there, with the second block never begun.
    Object.assign(view(), { lastOver: () => exam.confirmResultOne(1, { idx: 0, ua: 'a', r: 'T' }, 1) })
    await pass(4000)
    expect([posted('goFinish').length, exam.intermissionBox.visible]).toEqual([1, false])
    expect([exam.score, view().visible]).toEqual([10, true])
  })

  test('what stays on screen after the end takes no taps and is silent', async () => {
    await start([block('a')])
    await pass(1000)
    press(view().keyboardBtnNode_A)
    exam.finish()
    press(view().keyboardBtnNode_A)
    expect([view().visible, view().replyVal, audio.muted]).toEqual([true, 'a', true])
  })

  test('the last heart ends a part; a part without a limit counts up and keeps its time', async () => {
    await start([block('a b c d'), block('e f')], { timeLimits: [60_000, 0], lifes: [2, 0] })
    await answer('x')
    expect(
      exam.loveBox.children.filter(({ visible }) => visible).map(heart => (heart as Image).skin),
    ).toEqual(['img/love_2.png', 'img/love_1.png'])
    // The second wrong answer takes the last of 2 hearts, so c and d are skipped; e is index 4,
    // and answering it moves on to 5. Without a limit the clock starts at zero, and shows 00:01
    // after the second that the answer took.
    await answer('x')
    await pass(4600)
    await answer('e')
    expect([exam.current, exam.loveBox.visible, exam.timeNode.text]).toEqual([5, false, '00:01'])
    expect(exam.partUseTime[1]).toBeGreaterThanOrEqual(1000)
  })

  test('right answers skip the rest of a level, and a run without a group goes on at the chosen one', async () => {
    sessionData.set('setDiff', '1')
    const level = (answers: string, part: number) => block(answers, { promoteNum: '2' }, { part })
    // The indexes run from a 0 to h 7. Two right answers fulfil `promoteNum`, so c is skipped and
    // the run goes on at d, index 3, one level up. When d ends the part, the next one begins at
    // the chosen level 1, hence at g, index 6, and not at e. `promoteNum` is text here and a
    // number in other tests; both must work.
    await start([level('a b c', 1), level('d', 1), level('e f', 2), level('g h', 2)], {
      init: { groupName: '' },
    })
    await answer('a', 'b')
    expect([exam.current, exam.level]).toEqual([3, 1])
    await answer('d')
    await pass(5000)
    expect([exam.current, exam.disturbMode, exam.changeBg.visible, posted('setBtnBackStyle').length]).toEqual(
      [6, 2, true, 2],
    )
  })

  test("a screen full of questions ends its timed part, and doesn't book the next part's", async () => {
    await start([block('a b'), block('c')])
    exam.confirmClearScreen([0, 1].map(idx => ({ idx, ua: 'a', r: 'T' })))
    expect([exam.modeIndex, exam.intermissionBox.visible, exam.scoreArr]).toEqual([1, true, [20, 0]])
  })

  test.each([
    ['without hearts', { init: { lifes: 'many' } }, []],
    ['for a part that is not there', {}, ['{"index":"4"}']],
  ])('a start %s says so, and is not answered', (_, options, [only]) => {
    practise()
    if (only) persistentData.set('modePracticeInfo', only)
    GApi.startContest = () => openExam(contestOf([block('a')], options))
    GApi.receiveMessageCore({ method: 'init', id: '1' })
    // The whole list of calls is compared, so an answer to the message with id 1 would fail the
    // test as well.
    expect(post.mock.calls).toEqual([['alert', expect.stringContaining('比赛数据有误')]])
  })
})

describe('resuming', () => {
  const blocks = [block('a'), block('b c d e')]
  const options = { lifes: [0, 3] }
  const standing = () => [
    exam.modeIndex,
    exam.current,
    exam.score,
    exam.remainingLifes[1],
    exam.timeNode.text,
  ]

  // Leaves a run in the middle of its second part: a and b are right, and x is wrong for c. That
  // makes 20 points, index 3, 2 of 3 hearts, and 04:58 on the clock.
  beforeEach(async () => {
    await start(blocks, options)
    await answer('a')
    await pass(4600)
    await answer('b', 'x')
    exam.setTemplateCacheData('sudoku', { sudokuCacheData: '[1]' })
  })

  test('a reload goes on where the run stood, also after a practice in between', async () => {
    // A practice may change nothing in the lasting storage, whichever way its answers come in, or
    // it would overwrite the run that it interrupts.
    const stored = { ...localStorage }
    practise()
    sessionData.set('partScore', '[99]')
    await start(blocks, options)
    expect([exam.current, sessionData.read('partScore')]).toEqual([0, []])
    exam.confirm('a')
    exam.confirmResult('a', 1, 0, 0, false)
    exam.setTemplateCacheData('', {})
    expect({ ...localStorage }).toEqual(stored)

    sessionData.remove('gameState')
    await start(blocks, options)
    expect(standing()).toEqual([1, 3, 20, 2, '04:58'])
    expect(exam.modeNameNode.text).toContain('第4题')
  })

  test('another run begins afresh', async () => {
    await start(blocks, { ...options, init: { round: 2 } })
    expect([standing(), persistentData.get('sudokuCacheData')]).toEqual([[0, 0, 0, 3, '05:00'], null])
  })

  test("what can't be read is dropped, and the rest is kept", async () => {
    // The first value isn't JSON at all; the second is, but holds no list. Hearts fall back to the
    // full 3, while place, points and clock survive.
    persistentData.set('replies', '[{')
    persistentData.set('remainingLifes', '"none"')
    await start(blocks, options)
    expect([standing(), persistentData.get('replies')]).toEqual([[1, 3, 20, 3, '04:58'], null])
  })

  test('a run that is over stays over', async () => {
    await answer('d', 'e')
    await start(blocks, options)
    expect([posted('goFinish').length, exam.template]).toEqual([2, undefined])
  })

  test('so does one without a time limit, whose last question would else earn its points again', async () => {
    const untimed = { timeLimits: 0, init: { round: 2 } }
    await start([block('a')], untimed)
    await answer('a')
    await start([block('a')], untimed)
    expect([posted('goFinish').length, exam.template, exam.score]).toEqual([2, undefined, 10])
  })
})

describe('the service', () => {
  // No lasting result is set, so a call without a queued one goes through to the real method. The
  // test of the silent line needs this to get as far as `fetch`.
  const save = vi.spyOn(SApi, 'saveRoomReply')
  const lightning = { init: { matchTitle: '“Drell少年杯”', groupName: 'A闪电算' }, lifes: [3, 3] }

  test('has the last word in a lightning group, however long that takes', async () => {
    await start([block('a b c'), block('d')], lightning)
    save.mockRejectedValueOnce('offline').mockResolvedValueOnce({ payload: { saveReply: false } })
    expect(await exam.confirmPromise('a')).toBeUndefined()
    await pass(100)
    expect([exam.waitTips.text, exam.score, view().isReplyLocked]).toEqual(['重试保存答题结果...', 10, true])
    // Points are given at once and taken back when the service refuses: 10 while it is being
    // asked, then 0 and no reply after `saveReply: false`. The question is used up all the same,
    // so the run moves on to index 1.
    await pass(2200)
    expect([exam.waitTips.visible, exam.score, exam.replies, exam.current]).toEqual([false, 0, [], 1])

    save.mockResolvedValueOnce({ payload: { saveReply: true, elimination: true } })
    await exam.confirmPromise('x')
    await pass(200)
    expect(save.mock.lastCall?.[0]).toMatchObject({
      qright: 0,
      qwrong: 1,
      stage: 1,
      isStageLastQuestion: 0,
      status: 'replying',
    })
    expect([exam.remainingLifes[0], posted('goFinish').length]).toEqual([2, 1])
  })

  test('is asked for it again when a silent line has swallowed the answer, with what holds by then', async () => {
    // The interval functions alone are faked, so the retry can be set off by hand while the stage
    // keeps its held clock. The first request never settles. The second must be built anew, since
    // the score set to 55 after the first sending has to be in its body.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
    const line = vi
      .spyOn(window, 'fetch')
      .mockReturnValueOnce(new Promise(() => {}))
      .mockResolvedValueOnce(Response.json({ err: 0, payload: { saveReply: true } }))
    await start([block('a b')], lightning)
    await exam.confirmPromise('a')
    exam.score = 55
    vi.advanceTimersByTime(4000)
    vi.useRealTimers()
    await expect.poll(() => pass(100).then(() => exam.current)).toBe(1)
    expect([line.mock.calls.length, exam.replies.length]).toEqual([2, 1])
    expect(String(line.mock.lastCall?.[1]?.body)).toContain('score=55')
    line.mockRestore()
  })

  test('a reload gets nobody round a verdict, nor points twice', async () => {
    const blocks = [block('a b', { promoteNum: 1 }, { part: 1 }), block('c d', {}, { part: 1 })]
    await start(blocks, lightning)
    save.mockRejectedValueOnce('offline').mockResolvedValueOnce({ payload: { saveReply: true } })
    await exam.confirmPromise('a')
    await start(blocks, lightning)
    // The reload sends the unsaved answer again, hence 2 calls. Its 10 points aren't added a
    // second time, and the promotion due after one right answer skips b, so the run stands at
    // index 2.
    expect([save.mock.calls.length, exam.current, exam.score, view().visible]).toEqual([2, 2, 10, true])
    expect(exam.timeNode.text).toBe('05:00')

    save.mockResolvedValueOnce({ payload: { saveReply: true, elimination: true } })
    await exam.confirmPromise('x')
    await pass(200)
    await start(blocks, lightning)
    expect([posted('goFinish').length, exam.template, save.mock.calls.length]).toEqual([2, undefined, 3])
  })

  test("a save that outlasts its part stays that part's, and ends no other", async () => {
    await start([block('a b'), block('c'), block('d')], { ...lightning, timeLimits: 1000 })
    save
      .mockRejectedValueOnce('offline')
      .mockResolvedValueOnce({ payload: { saveReply: true, promotion: true } })
    await exam.confirmPromise('a')
    // The limit of 1000 ms passes while the first part's save waits for its retry. The second try
    // must still say `stage: 1`, and the promotion it brings must not end the part that runs by
    // then.
    await pass(2500)
    expect([save.mock.calls.length, exam.modeIndex, exam.waitTips.visible]).toEqual([2, 1, false])
    expect(save.mock.lastCall?.[0]).toMatchObject({ stage: 1 })
  })

  test.each([
    ['within a level', {}, { status: 'replying', isStageLastQuestion: 0 }],
    ['at the top', { promoteNum: 1 }, { status: 'finished', isStageLastQuestion: 1 }],
  ])('gets the last answer %s before the end, also after a reload', async (_, setting, told) => {
    const short = { ...lightning, timeLimits: 1000 }
    // One failure is for the first run, the other for the reload. The end waits for the third
    // call: the tips stay up and `goFinish` isn't posted until the answer is saved.
    save.mockRejectedValueOnce('offline').mockRejectedValueOnce('offline')
    await start([block('a b', setting)], short)
    await exam.confirmPromise('a')
    await pass(1500)
    await start([block('a b', setting)], short)
    expect([save.mock.calls.length, exam.waitTips.visible, posted('goFinish').length]).toEqual([2, true, 0])
    save.mockResolvedValueOnce({ payload: { saveReply: true } })
    await pass(3500)
    expect([save.mock.calls.length, exam.waitTips.visible, posted('goFinish').length]).toEqual([3, false, 1])
    expect(save.mock.lastCall?.[0]).toMatchObject({ qright: 1, stage: 1, ...told })
  })

  test("a team's answer is tried twice, for its own part", async () => {
    const send = vi.spyOn(SApi, 'saveResult').mockRejectedValue('offline')
    await start([block('12')])
    exam.confirmResult('012', 700, 0, 0)
    // The part changes before the second try, which must still report part 0. The leading zero
    // makes 012 a wrong answer to 12.
    exam.partIndex = 1
    await expect.poll(() => send.mock.calls.length).toBe(2)
    expect(send.mock.lastCall?.[0]).toMatchObject({ answerIsRight: 0, qpart: 0, qid: 1, usetime: 700 })
    expect(persistentData.read('replyList')).toMatchObject([{ id: 1, qindex: 0, r: 'F', type: '' }])
  })
})

test('the views outside the table book in their own ways', async () => {
  await start([block('a b c d e f g h', {}, { score: 5 })])
  exam.confirmToTable({ n10: { ua: '1', r: 'T' }, n11: { ua: '2', r: 'F' } })
  expect([exam.score, exam.current, exam.replies.map(({ r }) => r).join('')]).toEqual([10, 3, 'FFF'])
  exam.confirmToFindFriend({ a: '7', m: 1, i1: '4', i2: '8' })
  exam.confirmToLink({
    resultArr: [
      { id: '6', u: '1', r: 'T', m: 1 },
      { id: '5', u: '1', r: 'F', m: 1 },
    ],
  })
  expect([exam.score, exam.current, exam.replies.slice(3).map(({ id }) => id)]).toEqual([
    40,
    5,
    ['4', '8', '6'],
  ])
  expect(exam.pkExamConfirm('f', 1234)).toMatchObject({ r: 'T', m: 1234 })
})

test.each([
  [Exam, '#000000', false],
  [Exam1, '#F7F1E1', true],
  [Exam2, '#F7F1E1', false],
])("a team's practice gives each question the part's time (%#)", async (Kind, strip, keepsSwitching) => {
  practise()
  await start([block('a b')], { timeLimits: 2000, init: { groupType: 2 } }, Kind)
  exam.switchParting = true
  // In this practice the limit of 2000 ms holds for a single question: 100 ms past it the run is
  // at the second question instead of at the end of the part.
  await pass(2100)
  expect([exam.current, exam.progressColor[0], exam.switchParting]).toEqual([1, strip, keepsSwitching])
})

/**
 * The point is a share of the key's own size, turned into stage coordinates because `tap` takes
 * those. The default stays away from the corner that a neighbouring key may cover.
 */
const press = (key: Sprite, share = 0.7) => {
  const { x, y } = key.toStage({ x: key.width * share, y: key.height * share })
  tap(x, y)
}

test('the keypad groups what is typed, and hands it in as it was typed', async () => {
  await start([block('1234.5 7', { group: 'memory' })])
  await pass(1000)
  const keypad = exam.template?.ui as Memory
  const type = (...keys: ('1' | '2' | '3' | '4' | '5' | 'Dot' | 'Del' | 'Clear' | 'Ok')[]) => {
    for (const key of keys) press(keypad[`keyboardBtn${key}Node`])
    return keypad.keyboardReplyNode.text
  }
  expect([keypad.keyboardNode.x, keypad.keyboardNode.y, keypad.gearTime]).toEqual([1122, 25, 1000])
  // Del on an empty entry does nothing, Clear removes the first 5, and the last Del takes back the
  // second 5 after the dot. That leaves 1234.5; the comma is for display, and the answer booked
  // below has none.
  expect(type('Del', '5', 'Clear', '1', '2', '3', '4', 'Dot', '5', '5', 'Del')).toBe('1,234.5')
  keypad.lockReply()
  expect(type('1', 'Ok')).toBe('1,234.5')
  keypad.unlockReply()
  type('Ok')
  expect([exam.result, exam.disuse]).toEqual([
    [{ id: 1, ua: '1234.5', r: 'T' }],
    [{ index: 1, qright: 1, qwrong: 0 }],
  ])
})

describe('the letter memory', () => {
  test('shows the letters for the time of the gear, and again after a wrong answer that must be mended', async () => {
    await start([block('am b', { forceAnswer: 'Y' })])
    const { keyboardNode, keyboardBtnOkNode, keyboardBtnNode_A, questionTextNode, resultWrongNode } = view()
    press(view().gearBox.children[1])
    await pass(900)
    expect([questionTextNode.text, keyboardNode.visible]).toEqual(['am', false])
    await pass(150)
    press(keyboardBtnOkNode)
    expect(posted('message')[0][1]).toContain('请输入答案')
    press(keyboardBtnNode_A)
    press(keyboardBtnOkNode)
    expect([resultWrongNode.visible, exam.replies]).toEqual([true, []])
    await pass(950)
    press(keyboardBtnNode_A)
    // The corner of the confirm key is the m.
    press(keyboardBtnOkNode, 0.2)
    press(keyboardBtnOkNode)
    // The waits of 900, 150 and 950 ms make up the 2000 in `m`: the time runs on through the wrong
    // try, which itself leaves no reply.
    expect(exam.replies).toMatchObject([{ u: 'am', r: 'T', m: 2000 }])
    expect(Exam.isAlphabetMemory(view()) && !Exam.isMemory(view())).toBe(true)
  })
})
