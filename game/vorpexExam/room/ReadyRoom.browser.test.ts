/*
 * Drives real waiting rooms on a real stage in the browser and checks when a round starts, who
 * takes part and what the student sees meanwhile. Each test sets what the room request and the
 * host's `post` answer, opens a room, and hands it socket news directly through `webSocketHandle`.
 * Starts end up in `exams`, because the exam screen is replaced by an empty sprite that notes its
 * options. `$_RANK`, `$_USER`, `page` and the stage are shared by the tests, so the hooks between
 * them must put back what a room relies on. The stage and the atlas have to be ready before the
 * first room is built.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { type RoomDetail, readRoomDetail } from '#common/wire/room'
import { loader, Sprite, stage, startStage } from '#stage'
import { GApi } from '../GApi/GApi.ts'
import { SApi } from '../SApi/SApi.ts'
import { type ExamOptions, screens } from '../screens.ts'
import { handleReconnect } from '../socket/roomEvents.ts'
import { wsManager } from '../socket/wsManager.ts'
import { $_RANK, $_USER, StudentList } from '../state/round.ts'
import { page } from '../Util/page.ts'
import { AppTip } from '../widgets/AppTip.ts'
import { hideLoadingBox } from '../widgets/LoadingBoxDialog.ts'
import { ReadyRoom } from './ReadyRoom.ts'

// Waits made through `pause` shrink to 20 ms, so that repeated requests fit into the one second
// that `expect.poll` allows by default.
vi.mock('../Util/pause.ts', () => ({ pause: () => new Promise(done => setTimeout(done, 20)) }))
// The pictures of a duel game take their time.
vi.mock('../Resource.ts', async original => ({
  ...(await original<object>()),
  // The 50 ms leave a gap between the start signal and the exam in which a test can see the
  // loading box.
  loadDuel: () => new Promise(done => setTimeout(done, 50)),
}))

/**
 * The user id matches the `$_USER.id` set before each test, so player 7 is the student at this
 * screen.
 */
const param = { chapterName: '', html5Audio: 0, userId: 7 }
const person = (userId: number) => ({ userId, name: `P${userId}`, group: 1, score: 10, online: 0 })
const player = (uuserId: number, more: object = {}) => ({ uuserId, online: 0, isReady: 0, ...more })

/**
 * `more` is spread last and so replaces any default field, such as the list of players. Passing
 * through `readRoomDetail` gives the tests the same shape that the reader makes of a wire message.
 */
function room(pkRoundStatus: string, more: object = {}): { payload: RoomDetail } {
  const pkRoundPlayerVOList = [player(7, { online: 1 }), player(8), player(9)]
  const detail = { pkRoundStatus, stuPlayerVOS: [7, 8, 9].map(person), pkRoundPlayerVOList, ...more }
  return { payload: readRoomDetail(detail) }
}

const detail = vi.spyOn(SApi, 'getPkRoomDetail')
const posted = vi.spyOn(GApi, 'post')
const exams: ExamOptions[] = []

/**
 * Building a room destroys an older one on the stage before the new one is added, so opening twice
 * still leaves a single room.
 */
const open = (): ReadyRoom => stage.addChild(new ReadyRoom(param))
/** A room whose players are shown. */
async function opened(): Promise<ReadyRoom> {
  // The label must end in "/3", so this suits only rooms with the three default players. Tests
  // with another number call `open` and wait for something else.
  const waiting = open()
  await expect.poll(() => waiting.readyLabel.text).toMatch(/\/3$/)
  return waiting
}
const isCovered = (): boolean => stage.child('page_LoadingBoxDialog') !== undefined
/** Long enough for whatever should not happen. */
const pass = (): Promise<void> => new Promise(done => setTimeout(done, 100))
/** Done by hand, in the order that a test wants. */
function reply<Value>(): { promise: Promise<Value>; resolve(value: Value): void } {
  // The empty function only satisfies the type checker: a promise runs its executor at once, so
  // `resolve` is the real one by the time it is returned.
  let resolve: (value: Value) => void = () => {}
  const promise = new Promise<Value>(done => {
    resolve = done
  })
  return { promise, resolve }
}

beforeAll(async () => {
  // Pictures lie beside the page.
  document.head.append(Object.assign(document.createElement('base'), { href: '/game/vorpexExam/' }))
  // The base element has to be in the document by now, since the relative atlas path is resolved
  // against it.
  await Promise.all([
    startStage({ background: '#0a1f34', renderScale: 0.1 }),
    loader.load('res/atlas/img.atlas'),
  ])
  // No socket is opened, so the only news a room gets is what a test hands to it.
  vi.spyOn(wsManager, 'connect').mockResolvedValue()
  // Rooms that replace another one are real too, and each makes itself `page.readyRoom`. After
  // such a change a test has to look the room up again instead of using its old reference.
  screens.readyRoom = (given, reason) => new ReadyRoom(given, reason)
  // An ordinary start is recorded as `{}`, while a return into a running round also carries
  // `pkRoundPlayerVOList`. Tests tell the two ways of starting apart by this.
  screens.exam = (_, options = {}) => {
    exams.push(options)
    return new Sprite()
  }
})
beforeEach(() => {
  // The array is emptied in place because the exam screen above keeps pushing into this same one.
  exams.length = 0
  detail.mockReset().mockResolvedValue(room('INIT'))
  posted.mockReset().mockResolvedValue(undefined)
  // Only the fields named here are put back. Others that a test sets, such as `roundId`, `heart`
  // or `time`, are not restored by this hook.
  Object.assign($_RANK, { viewPoint: 'student', mode: 'pro', groupCount: 0, roundInited: false, matchId: '' })
  Object.assign($_USER, { id: 7, score: 10 })
})
afterEach(() => {
  // The flag outlives the test that sets it, and so would a loading box left open; either could
  // change what the next room shows.
  wsManager.isLost = false
  hideLoadingBox()
  stage.destroyChildren()
})

// The columns are viewpoint, round status, whether the ready button shows and whether the tip
// shows. An empty status counts like a finished round, and a teacher gets neither button nor tip.
test.each([
  ['student', '', false, true],
  ['student', 'FINISHED', false, true],
  ['student', 'INIT', true, false],
  ['teacher', 'INIT', false, false],
])('a %s in a room with status "%s"', async (viewPoint, status, hasButton, hasTip) => {
  Object.assign($_RANK, { viewPoint: viewPoint === 'teacher' ? 'teacher' : 'student' })
  detail.mockResolvedValue(room(status))
  const { readyBtn, bottomTip } = await opened()
  expect([readyBtn.visible, bottomTip.visible]).toEqual([hasButton, hasTip])
  // The room also posts other things, such as `showCloseBtn`, so the status messages are picked
  // out first. Two of them are expected for one opening.
  const told = posted.mock.calls.filter(([method]) => method === 'pkRoundStatusChange')
  expect(told.map(([, param]) => param)).toEqual([status, status])
})

test('players who come together are drawn once, and the button follows what the room says', async () => {
  const waiting = await opened()
  // Spying starts after the room was first drawn, so the count covers only redraws caused by the
  // news below. The real method still runs.
  const redrawn = vi.spyOn(waiting, 'redrawRoom')
  for (const id of [8, 9, 8]) waiting.webSocketHandle('handlePlayerEntry', id)
  waiting.webSocketHandle('handlePlayerReady', 7, true)
  // The button changes at once, while the list waits for the delay of `scheduleRedrawRoom`, 50 ms
  // by default; hence no redraw yet.
  expect([waiting.readyBtn.label, waiting.readyBtn.gray, redrawn.mock.calls.length]).toEqual([
    '已准备',
    true,
    0,
  ])
  await expect.poll(() => waiting.readyLabel.text).toBe('就绪:1/3')
  waiting.webSocketHandle('handlePlayerReady', 7, false)
  // Four pieces of news have led to one redraw. The count is still 1 here because the redraw for
  // this last change is not yet due.
  expect([waiting.readyBtn.label, redrawn.mock.calls.length]).toEqual(['准备', 1])
})

test('a student comes back into a running round once, whatever older rooms still wait for', async () => {
  // `first` holds back the oldest room's answer and `told` the host's reply, so that rooms
  // replaced in the meantime are still waiting when both are released.
  const [first, told] = [reply<{ payload: RoomDetail }>(), reply<unknown>()]
  detail.mockReturnValueOnce(first.promise).mockResolvedValue(room('RUNNING'))
  posted.mockImplementation(async method => (method === 'pkRoundStatusChange' ? told.promise : undefined))
  const oldest = open()
  await expect.poll(() => detail).toHaveBeenCalled()
  oldest.webSocketHandle(handleReconnect)
  await expect.poll(() => posted).toHaveBeenCalledWith('pkRoundStatusChange', 'RUNNING')
  page.readyRoom?.webSocketHandle('handleRoundCreated')
  await pass()
  // One room is left on the stage after two replacements, and nothing has started while the host's
  // reply is open.
  expect([stage.children.length, exams.length]).toEqual([1, 0])
  // Now the outdated answers arrive as well. Only the newest room may act on them, so a single
  // exam with three players must result, even after a further pause.
  first.resolve(room('RUNNING'))
  told.resolve(undefined)
  await expect.poll(() => exams.length).toBeGreaterThan(0)
  await pass()
  expect(exams.map(({ pkRoundPlayerVOList }) => pkRoundPlayerVOList?.length)).toEqual([3])
  expect([page.readyRoom, StudentList.map(({ id }) => id)]).toEqual([undefined, [7, 8, 9]])
})

test('a round that starts before the room is known waits for its questions', async () => {
  const first = reply<{ payload: RoomDetail }>()
  detail.mockReturnValueOnce(first.promise).mockResolvedValue(room('RUNNING'))
  const waiting = open()
  await expect.poll(() => detail).toHaveBeenCalled()
  waiting.webSocketHandle('handleGameStart')
  first.resolve(room('INIT'))
  // The list of players shows that the room took the way back into a running round, using the
  // second answer; a plain start would have recorded `{}`.
  await expect.poll(() => exams[0]?.pkRoundPlayerVOList?.length).toBe(3)
})

test('a round starts with the players, the teams and the questions of that moment', async () => {
  const block = (a: string) => ({ questions: [{ a }], templates: { group: 'watch', id: 'watch' } })
  const questions = JSON.stringify([block('1'), block('2')])
  // Member 9 belongs to the class but not to the round, and member 8 is in team 2. `StudentList`
  // must therefore hold 7, 8 and 10, each with the team from the member list.
  const stuPlayerVOS = [7, 8, 9, 10].map(id => ({ ...person(id), group: id === 8 ? 2 : 1 }))
  const pkRoundPlayerVOList = [7, 8, 10].map(id => player(id))
  await opened()
  // Changed only after the room is shown, so the expected values can come only from a request made
  // at the start.
  detail.mockResolvedValue(room('RUNNING', { stuPlayerVOS, pkRoundPlayerVOList, questions }))
  page.readyRoom?.webSocketHandle('handleGameStart')
  await expect.poll(() => exams).toEqual([{}])
  expect(StudentList.map(({ id, group }) => [id, group])).toEqual([
    [7, 1],
    [8, 2],
    [10, 1],
  ])
  expect($_RANK.questions.map(({ questions: [{ a }] }) => a)).toEqual(['1', '2'])
})

test('a line that swallows the question about the room does not keep a student from the start', async () => {
  const waiting = await opened()
  // This promise never settles, so the exam can begin only if the room stops waiting for the
  // answer by itself.
  detail.mockReturnValue(new Promise(() => {}))
  waiting.webSocketHandle('handleGameStart')
  await expect.poll(() => exams).toEqual([{}])
})

test('a refused question about the room neither delays the start nor disturbs it', async () => {
  const waiting = await opened()
  // Set after opening, so only what is added from the start signal onwards is searched for an
  // error notice.
  const added = vi.spyOn(stage, 'addChild')
  detail.mockRejectedValue('请先登录')
  waiting.webSocketHandle('handleGameStart')
  await expect.poll(() => exams).toEqual([{}])
  expect(detail.mock.lastCall?.[1]).toEqual({ isQuiet: true })
  expect(added.mock.calls.flat().filter(node => node instanceof AppTip)).toEqual([])
  // A later test spies on the same method and counts notices, so this spy must not stay in place.
  added.mockRestore()
})

test('who was taken into the class after the round was set up waits for the next one', async () => {
  // The student, 7, is still among the members but not among the round's players.
  const pkRoundPlayerVOList = [player(8), player(9)]
  detail.mockResolvedValue(room('INIT', { pkRoundPlayerVOList }))
  const waiting = open()
  await expect.poll(() => waiting.readyLabel.text).toBe('就绪:0/2')
  detail.mockResolvedValue(room('RUNNING', { pkRoundPlayerVOList }))
  waiting.webSocketHandle('handleGameStart')
  // Something that must not happen can't be polled for, so a fixed wait has to pass before the
  // check, here and after the reconnect.
  await pass()
  waiting.webSocketHandle(handleReconnect)
  await pass()
  expect([exams, page.readyRoom]).toEqual([[], stage.child('Page_ReadyRoom')])
  expect(stage.child<ReadyRoom>('Page_ReadyRoom')?.bottomTip).toMatchObject({
    text: '等待老师出题',
    visible: true,
  })
  detail.mockResolvedValue(room('INIT'))
  page.readyRoom?.webSocketHandle('handleRoundCreated')
  await expect.poll(() => stage.child<ReadyRoom>('Page_ReadyRoom')?.readyBtn.visible).toBe(true)
})

test('who is not among the players of a round that starts before the host has answered sees who plays', async () => {
  const pkRoundPlayerVOList = [player(8), player(9)]
  detail.mockResolvedValue(room('INIT', { pkRoundPlayerVOList }))
  // The host never answers, which holds the room at the point where it has reported "INIT" but not
  // yet shown its players.
  posted.mockReturnValue(new Promise(() => {}))
  const waiting = open()
  await expect.poll(() => posted).toHaveBeenCalledWith('pkRoundStatusChange', 'INIT')
  waiting.webSocketHandle('handleGameStart')
  await expect.poll(() => waiting.readyLabel.text).toBe('就绪:0/2')
  expect(waiting.userList?.uList.items.length).toBe(2)
})

test('news that come before the room is known are not lost', async () => {
  const first = reply<{ payload: RoomDetail }>()
  detail.mockReturnValueOnce(first.promise)
  const waiting = open()
  await expect.poll(() => detail).toHaveBeenCalled()
  // The answer released below says that nobody is ready. The label must still read 1/3, so this
  // news has to be applied on top of it.
  waiting.webSocketHandle('handlePlayerReady', 8, true)
  first.resolve(room('INIT'))
  await expect.poll(() => waiting.readyLabel.text).toBe('就绪:1/3')
})

test('a room that does not load says so, and is asked for again', async () => {
  // Two refusals are used up first, then the default answer from `beforeEach` applies. Each
  // refusal must show its own notice.
  detail.mockRejectedValueOnce('网络出错了').mockRejectedValueOnce('网络出错了')
  const added = vi.spyOn(stage, 'addChild')
  await opened()
  const notices = added.mock.calls.flat().filter(node => node instanceof AppTip)
  added.mockRestore()
  expect(notices.map(({ tipLabel }) => tipLabel.text)).toEqual(['网络出错了', '网络出错了'])
})

test('a duel begins once its pictures are there, and only once', async () => {
  detail.mockResolvedValue(room('INIT', { gameSettings: '{"contestType":"team","gameType":"castle"}' }))
  const waiting = await opened()
  // The second signal comes while the pictures load; `checkStart` lets nothing through as long as
  // `isLoadingGame` is set.
  for (let i = 0; i < 2; i++) waiting.webSocketHandle('handleGameStart')
  await expect.poll(isCovered).toBe(true)
  expect(exams.length).toBe(0)
  await expect.poll(() => exams.length).toBe(1)
  await pass()
  expect([exams.length, stage.children.length]).toEqual([1, 1])
})

test('a connection that is given up while a duel loads is still told when the duel begins', async () => {
  detail.mockResolvedValue(room('INIT', { gameSettings: '{"contestType":"team","gameType":"castle"}' }))
  const waiting = await opened()
  waiting.webSocketHandle('handleGameStart')
  await expect.poll(isCovered).toBe(true)
  // Set once the box is up, so the loss falls into the loading time. Unlike in the test before,
  // the box must still be there after the exam has begun.
  wsManager.isLost = true
  await expect.poll(() => exams.length).toBe(1)
  expect(isCovered()).toBe(true)
})

test.each(['INIT', 'RUNNING'])(
  'a page that is too old waits for its update, with a way out, in a room with status "%s"',
  async status => {
    detail.mockResolvedValue(room(status, { appVersion: '1.0.10' }))
    const waiting = await opened()
    expect(waiting.readyBtn.disabled).toBe(true)
    waiting.webSocketHandle('handleGameStart')
    await pass()
    const methods = posted.mock.calls.map(([method]) => method)
    // The absence of `hideCloseBtn` is the way out: the room asked for the close button when it
    // was built, and it must stay while the box covers the page.
    expect([methods.includes('checkUpdate'), methods.includes('hideCloseBtn'), exams]).toEqual([
      true,
      false,
      [],
    ])
    expect(isCovered()).toBe(true)
    detail.mockResolvedValue(room('INIT'))
    waiting.webSocketHandle('handleRoundCreated')
    await expect.poll(isCovered).toBe(false)
  },
)

test('the host hears of a new round once its id is known', async () => {
  vi.spyOn(wsManager, 'createRound').mockImplementation(async () => {
    detail.mockResolvedValue(room('INIT', { pkRoundId: 6 }))
    return { event: '' }
  })
  Object.assign($_RANK, { viewPoint: 'teacher', roundId: 5 })
  detail.mockResolvedValue(room('FINISHED', { pkRoundId: 5, gameSettings: '{}' }))
  const ids: number[] = []
  posted.mockImplementation(async (method, status) => {
    // The id is read at the moment of the message. Telling the host before the new room's details
    // are in would record 5 instead of 6.
    if (method === 'pkRoundStatusChange' && status === 'INIT') ids.push($_RANK.roundId)
  })
  const waiting = open()
  await expect.poll(() => wsManager.createRound).toHaveBeenCalled()
  await pass()
  waiting.webSocketHandle('handleRoundCreated')
  await expect.poll(() => ids).toEqual([6, 6])
})

test('a double tap makes ready once; a later tap takes it back', async () => {
  const requests = [vi.spyOn(wsManager, 'playerReady'), vi.spyOn(wsManager, 'playerCancelReady')]
  for (const request of requests) request.mockResolvedValue({ event: '' })
  const waiting = await opened()
  waiting.getReady()
  // The room now counts the student as ready, so the next tap would cancel if it were not within
  // 300 ms of the first.
  waiting.webSocketHandle('handlePlayerReady', 7, true)
  waiting.getReady()
  // Longer than the 300 ms of a double tap, so the following tap counts again and cancels.
  await new Promise(done => setTimeout(done, 350))
  expect(requests.map(({ mock }) => mock.calls.length)).toEqual([1, 0])
  waiting.getReady()
  expect(requests.map(({ mock }) => mock.calls.length)).toEqual([1, 1])
})

test('two teams keep their colours with the own one below, and the tenth place stands for the rest', async () => {
  const ids = Array.from({ length: 13 }, (_, i) => 7 + i)
  // Ids 7 to 17 make eleven members of the student's own team, one more than its ten places; 18
  // and 19 form the other team. Odd ids are online, so of those two only 19 is, which gives 1/2.
  const stuPlayerVOS = ids.map(id => ({ ...person(id), group: id < 18 ? 1 : 2, online: id % 2 }))
  detail.mockResolvedValue(room('', { stuPlayerVOS, gameSettings: '{"groupCount":2}' }))
  const waiting = open()
  // `isInit` is set in the same synchronous run that creates `userList2`, so the view exists once
  // this poll succeeds.
  await expect.poll(() => waiting.isInit).toBe(true)
  const { group2, groupName1, groupName2, readyLabel2 } = waiting.userList2 ?? {}
  expect([group2?.bg.skin, groupName2?.text, groupName1?.text]).toEqual(['img/bg-btn.png', '蓝队', '红队'])
  expect(group2?.extraBox.children.map(({ visible }) => visible)).toEqual([true, true, true, false, true])
  expect(readyLabel2?.text).toBe('就绪:1/2')
})

test('a practice without parameters asks for easy sums under the usual rules until they come, and starts on ready', async () => {
  // The mode must be set before the room is built, since the constructor chooses between
  // `Practice` and `Live` by it.
  Object.assign($_RANK, { mode: 'test', heart: 5, time: 0 })
  const asked = vi
    .spyOn(SApi, 'get_questions')
    .mockRejectedValueOnce('网络出错了')
    .mockResolvedValue({ questions: [{ q: '1,2', a: '3' }] })
  const waiting = open()
  waiting.getReady()
  await expect.poll(() => waiting.readyBtn.label).toBe('准备')
  // The first request is the one that failed. The early tap has started nothing, and the heart and
  // time set above are unchanged.
  expect([asked.mock.calls[0][0].qcount, $_RANK.heart, $_RANK.time, exams.length]).toEqual([8, 5, 0, 0])
  // The second tap follows within the double-tap time, so it must not take back the readiness that
  // starts the practice.
  for (let tap = 0; tap < 2; tap++) waiting.getReady()
  await expect.poll(() => exams.length).toBe(1)
})
