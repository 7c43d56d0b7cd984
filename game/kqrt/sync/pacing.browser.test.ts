/*
 * Runs whole contests on the single-player stage and on the team's screen against a simulated
 * service, and checks what a child sees and what the service receives. Time stands still until a
 * test calls pass or until, which moves the page's timers, the stage's and the service's clock
 * together in steps of at most 50 ms. The service's windows open at seconds 6, 12, 26 and 32 and
 * last six seconds, so the moments in the tests are to be read against these. Storage survives
 * within a test, so closing a screen and opening another acts as a reload, while the service's
 * clock runs on.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { persistentData, sessionData } from '#common/storage'
import { Panel, type Sprite, startStage } from '#stage'
import { point } from '#stage/testing'
import { Exam1, Exam2 } from '../exam/dormant/olderExams.ts'
import { Exam } from '../exam/Exam.ts'
import { openExam } from '../exam/testing.ts'
import { viewClasses } from '../exam/views.ts'
import { Game } from '../Game.ts'
import { SApi } from '../SApi/SApi.ts'
import type { WatchPK } from '../views/WatchPK.ts'
import { SyncExamStage } from './SyncExamStage.ts'
import { holdAllTime, PacingService, pacedContest, starts, typeOn, windowTime } from './testing.ts'

let pass: (ms: number) => Promise<void>
let service: PacingService
let screen: Exam | SyncExamStage

// The stage is started and awaited before time is held: afterwards a promise that needs a timer
// settles only while pass runs.
beforeAll(async () => {
  await startStage({ background: '#000000', renderScale: 0.1 })
  pass = holdAllTime()
  // Sounds are held back, so that every notice takes the same time.
  vi.spyOn(Game, 'audioResume').mockImplementation(() => {})
  // Taken before the spy replaces it, so that the mock calls the real function and not itself.
  const { sound } = Game
  vi.spyOn(Game, 'sound').mockImplementation(key => {
    const silent = sound(key)
    return Object.assign(silent, { once: () => silent, play() {} })
  })
  // The other views are removed before any exam is built, which leaves the team's screen the one
  // view that these contests use.
  for (const id of Object.keys(viewClasses)) if (id !== 'watchPK') Reflect.deleteProperty(viewClasses, id)
})
// A new service counts its seconds from its own construction, so each test starts at second 0. Its
// constructor also points the mocked calls at itself, so the newest service is the one that
// answers.
beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  service = new PacingService()
})
afterEach(() => close())

/** Nothing outlives a page. */
function close(): void {
  // The two kinds of screen stop their polling in different ways. No screen may exist yet, and
  // load can close one that afterEach has already closed.
  if (screen instanceof Exam) screen.stopTeamPacing()
  else screen?.getSyncQuestion?.end()
  // A ranking request still under way looks at this flag before it sets its next timer.
  if (screen) screen.isFinished = true
  screen?.destroy()
  // Clearing drops whatever is pending, delayed replies of the service included. The time is kept
  // and set again, so that service.seconds can't jump back when a test goes on after a reload.
  const now = Date.now()
  vi.clearAllTimers()
  vi.setSystemTime(now)
}

/**
 * Takes a second on the service's clock, not a duration: at second 8, until(14) lets 6000 ms pass.
 * A moment already gone lets no time pass.
 */
const until = (seconds: number) => pass(Math.round(1000 * (seconds - service.seconds)))

const openStage = (init = {}, parts?: number) => openExam(pacedContest(3, init, parts), SyncExamStage)
const openTeam = (init = {}, Kind: new (param: unknown) => Exam = Exam) =>
  openExam(pacedContest(2, init), Kind)
const teamView = (exam: Exam) => exam.findTemplate('watchPK')?.ui as WatchPK

/** What a child sees and touches, on either screen. */
function seat() {
  // In a team the view is its own keypad, while on the stage the two are separate sprites.
  const [view, keypad, tips] =
    screen instanceof Exam
      ? [teamView(screen), teamView(screen), screen.waitTips]
      : [screen.templateList[0], screen.keyboardMind, screen.tips]
  // A node counts as seen only if its whole chain of parents is visible. The missing parent above
  // the root ends the walk.
  const isSeen = (node: Sprite | undefined): boolean => !node || (node.visible && isSeen(node.parent))
  const isOpen =
    isSeen(view.sprite) && isSeen(keypad) && !keypad.isReplyLocked && !screen.intermissionBox.visible
  // These values are read once, at the call, so a test must call seat() again after time has
  // passed or a key was tapped.
  return {
    /** The number of the question that takes an answer; 0 for none. */
    open: isOpen ? screen.current + 1 : 0,
    typed: keypad.keyboardReplyNode.text,
    tip: tips.visible ? tips.text : '',
    rest: screen.intermissionBox.visible ? screen.intermissionText.text : '',
    type: (keys: string) => typeOn(keypad, keys),
  }
}

// The tests in this block run twice, once for each kind of screen, so both must keep to the same
// timetable.
describe.each([
  ['the stage', (parts?: number) => openStage({}, parts)],
  ['a team', (parts?: number) => openExam(pacedContest(2, {}, parts), Exam)],
])('%s', (name, open) => {
  const load = (parts?: number) => {
    close()
    screen = open(parts)
  }

  // Seconds 8 and 14 lie in the first two windows and 21 in the rest from 18 to 26, of which about
  // five seconds remain. The answer 012 is marked wrong although its value is right. Each save
  // carries the earlier answers along with the new one.
  test('follows the service through a rest to the end, and asks nothing after it', async () => {
    load()
    await until(1)
    expect(seat()).toMatchObject({ open: 0, tip: '倒计时：3秒开始，请准备...' })
    await until(8)
    expect(seat()).toMatchObject({ open: 1, tip: '' })
    seat().type('11=')
    expect(seat().open).toBe(0)
    await until(14)
    seat().type('012=')
    await until(21)
    expect(seat().rest).toMatch(/^“看心算”还有 [56] 秒即将开始，准备好了吗！$/)
    // Types a digit as soon as question 3 opens and leaves it unconfirmed. That it still stands at
    // second 29 shows that the question was not started a second time, and the 3 that follows
    // completes 13.
    while (!seat().open && service.seconds < 29) await pass(50)
    seat().type('1')
    await until(29)
    expect(seat()).toMatchObject({ open: 3, typed: '1' })
    seat().type('3=')
    await until(34)
    seat().type('14=')
    // After the last window the timetable gives qid -1 and finds no answer for it. With this the
    // service claims one all the same, and the contest must still end exactly once.
    service.status = { hasAnswer: true }
    await until(50)
    expect(service.saves).toEqual([
      '1 in 0: 11T',
      '2 in 0: 11T 012F',
      '3 in 1: 11T 012F 13T',
      '4 in 1: 11T 012F 13T 14T',
    ])
    expect(service.calls('goFinish')).toHaveLength(1)
    expect(service.sent.at(-1)?.call).toBe('goFinish')
  })

  test('keeps within three seconds of the service on a slow line', async () => {
    service.delay = 300
    load()
    const seen = new Map<number, { from: number; to: number }>()
    while (service.seconds < 42) {
      await pass(50)
      const { open: number } = seat()
      // Keeps the first and the last moment at which a question was open.
      if (number) seen.set(number, { from: seen.get(number)?.from ?? service.seconds, to: service.seconds })
    }
    // Question 2 has its window from 12 to 18, so it must open between 9 and 15 and close between
    // 15 and 21. One that was never open counts as 0 to 0 and fails. The first question is left
    // out.
    for (const [k, start] of [...starts.entries()].slice(1)) {
      const { from = 0, to = 0 } = seen.get(k + 1) ?? {}
      expect(Math.max(Math.abs(from - start), Math.abs(to - start - windowTime))).toBeLessThan(3)
    }
    // Nobody types here. The stage reports each missed question as a timeout, while the team's
    // screen saves nothing.
    expect(service.kept.map(({ u }) => u)).toEqual(name === 'a team' ? [] : Array(4).fill('timeout'))
  })

  test('shows every question on a line whose replies take as long as its window', async () => {
    // There and back takes 5.8 seconds of a six-second window. A request whose own timeout is
    // shorter than that fails.
    service.delay = 2900
    load()
    const seen = new Set<number>()
    while (service.seconds < 45) {
      await pass(50)
      // A set keeps the order of first sight, so the expected list also proves that the questions
      // came in sequence. The closed moments between them add no second 0.
      seen.add(seat().open)
    }
    // Of some of them only a request tells in time that went out beside another.
    expect([...seen]).toEqual([0, 1, 2, 3, 4])
  })

  test('an answer whose save was lost is not asked for again after a reload', async () => {
    let requests = 0
    // Every fifth request fails whatever it asks, and all saves fail before second 12.
    service.fails = call => ++requests % 5 === 0 || (call === 'saveResult' && service.seconds < 12)
    load()
    await until(7.5)
    seat().type('11=')
    await pass(50)
    load()
    // The service has not kept the answer and so still reports question 1 as unanswered. The page
    // has to know from its own storage that it must stay closed until the window ends at 12.
    while (service.seconds < 11.9) {
      await pass(50)
      expect(seat().open).toBe(0)
    }
    await until(15)
    seat().type('12=')
    // Repeated saves count once here. The second one brings the lost first answer along.
    expect([...new Set(service.saves)]).toEqual(['1 in 0: 11T', '2 in 0: 11T 12T'])
  })

  test('a last answer goes out after a reload that has cut off its retry, until it has arrived', async () => {
    // The answer is typed at 36.5, so its first save is refused, and one sent after the reload at
    // 38.2 gets through. Two saves in all mean that an answer which has arrived is not sent again.
    service.fails = call => call === 'saveResult' && service.seconds < 37
    await until(33)
    load()
    await until(36.5)
    seat().type('14=')
    await until(38.2)
    load()
    await pass(100)
    load()
    await until(45)
    expect([service.saves, service.kept.length]).toEqual([['4 in 1: 14T', '4 in 1: 14T'], 1])
  })

  test('a save is tried once more, for its own part, also after the end', async () => {
    service.fails = call => call === 'saveResult'
    // A fixed status hides the timetable: each poll reports one second into question 2's window,
    // however much time passes.
    service.status = { start: 0, end: 6000, serverTime: 1000, qid: 2 }
    load()
    await until(3)
    seat().type('12=')
    // Part 1 now starts five seconds ahead of the service's time, which brings the rest. The
    // answer's second try must still name part 0, although the screen has moved on.
    service.status = { start: 6000, end: 12_000, serverTime: 1000, qid: 3, eindex: 1 }
    await until(4.9)
    expect(seat().rest).not.toBe('')
    // Ends the contest by hand before the second try has gone out. After goFinish there may be
    // that save and the live data, but no further poll.
    Reflect.apply(screen.finish, screen, [])
    await until(12)
    expect(service.saves).toEqual(['2 in 0: 12T', '2 in 0: 12T'])
    const later = service.sent.slice(service.sent.findIndex(({ call }) => call === 'goFinish') + 1)
    expect(later.map(({ call }) => call)).toEqual(['saveRankLiveData', 'saveResult'])
  })

  // In the first case nothing gets through until 36.5, still inside the last window, and the
  // answer must be there by 37. In the second only saves fail, until 39.5. The window has closed
  // at 38 by then, so the end must have waited.
  test.each([
    ['as soon as a lost line is back', () => true, 36.5, 37],
    ['before the end, when only saves have failed', (call: string) => call === 'saveResult', 39.5, 41],
  ])('the last answer arrives %s', async (_, fails, healed, arrived) => {
    const last = () => service.kept.at(-1)?.u
    load()
    await until(33.5)
    service.fails = call => fails(call) && service.seconds < healed
    seat().type('14=')
    await until(healed)
    expect([last() === '14', service.calls('goFinish')]).toEqual([false, []])
    await until(arrived)
    expect(last()).toBe('14')
    await until(42)
    expect(service.calls('goFinish')).toHaveLength(1)
  })

  test('the end waits for a last answer that cannot be saved, though not for ever', async () => {
    service.fails = call => call === 'saveResult'
    load()
    await until(33)
    seat().type('14=')
    // The last window closes at 38. Seven seconds later the end is still held back, and by 52 it
    // has come once.
    await until(45)
    expect(service.calls('goFinish')).toEqual([])
    await until(52)
    expect(service.calls('goFinish')).toHaveLength(1)
  })

  // Each lead is the number of milliseconds by which the next part is still ahead when the page
  // first hears of it. With no lead the page hears of that part only once it runs; 1500 is too
  // short for a rest, and 8000 shows one.
  test.each([
    ['behind a lost line', []],
    ['after a rest too short to be shown', [1500]],
    ['in the middle of its rest', [8000]],
  ])('a part that has begun %s is covered by no rest', async (_, leads) => {
    const nextPart = { qid: 3, eindex: 1, serverTime: 1000, end: 30_000 }
    service.status = { qid: 2, serverTime: 1000, start: 0, end: 20_000 }
    load()
    await until(3)
    for (const lead of leads) {
      service.status = { ...nextPart, start: 1000 + lead }
      await until(5)
      expect(seat().rest !== '').toBe(lead > 2000)
    }
    // The start now lies half a second before the service's time, so the part is running and a
    // rest on show must give way.
    service.status = { ...nextPart, start: 500 }
    await until(7.5)
    expect(seat()).toMatchObject({ open: 3, rest: '' })
  })

  test('a page that is opened late shows the service’s question, and no other before it', async () => {
    await until(33)
    load()
    // Stops at the first question the page takes up, so an earlier one shown in passing would be
    // caught. Question 4 has index 3 and belongs to part 1.
    while (screen.current < 0 && service.seconds < 35) await pass(50)
    expect([screen.current, screen.modeIndex, persistentData.get('modeIndex')]).toEqual([3, 1, '1'])
    await until(36)
    expect(seat().open).toBe(4)
  })

  test('a page that has missed a whole part goes straight to the service’s', async () => {
    load(3)
    await until(8)
    seat().type('11=')
    // Jumps from the first part to the third. The window's times still come from the timetable, so
    // question 5 counts as running at second 8.
    service.status = { qid: 5, eindex: 2, hasAnswer: false }
    await until(10)
    expect([seat().open, screen.modeIndex]).toEqual([5, 2])
  })

  test('an answered question that ends behind the notice does not cover the next', async () => {
    // The service already holds an answer to question 1. The page opens 1.2 seconds before that
    // window ends, so question 2 begins while the page is still starting.
    service.kept = [{ qindex: 0, u: '11', r: 'T', m: 1, h: [] }]
    await until(10.8)
    load()
    await until(14.5)
    expect(seat().open).toBe(2)
  })

  test('what another run has stored counts for nothing', async () => {
    load()
    await until(8)
    seat().type('11=')
    // Storage is not cleared here. The new contest differs in its round, and its service starts
    // again at second 0, so question 1 must be open with no replies taken over.
    close()
    service = new PacingService()
    screen = name === 'a team' ? openTeam({ round: 2 }) : openStage({ round: 2 })
    await until(8)
    expect([seat().open, screen.replyList]).toEqual([1, []])
  })
})

describe('on the stage', () => {
  test('the keypad takes a sign, refuses nothing, and a slow answer is capped in the part’s time', async () => {
    screen = openStage()
    await until(11.5)
    // The first ok comes with nothing typed and leads to a message to the host instead of an
    // answer. The minus is tapped last and still goes in front. Deleting the 4 then leaves -123.
    seat().type('=1234-')
    expect([seat().typed, service.calls('message').length]).toEqual(['-1,234', 1])
    seat().type('<=')
    const [{ fields }] = service.calls('saveResult')
    // The question has been open for more than 5000 ms. Its timeout of 5 seconds caps what is
    // added to the part's time, while usetime keeps the full value.
    expect(fields).toMatchObject({ answerIsRight: 0, partUseTime: '{"0":5000,"1":0}' })
    expect([service.saves, Number(fields.usetime) > 5000]).toEqual([['1 in 0: -123F'], true])
  })

  test('a failed poll goes to the service’s log', async () => {
    service.fails = call => call === 'getPKQuestion'
    screen = openStage()
    await pass(50)
    expect(service.calls('submitErrLog')[0].fields).toEqual({
      key: 'KQRT_contest_handleError-1',
      content: '[] ---> "7-handleServerResponse：\\"refused\\""',
    })
  })

  test('rows glide to their places, and only the first list makes rows', async () => {
    const players = (...ids: number[]) =>
      ids.map((userId, k) => ({ userId, rank: k + 1, realname: `生${userId}`, qright: 5 - k }))
    // Rows are ordered by user id, here 5 to 9, so index 2 is user 7, who stands fifth at first.
    service.ranking = players(9, 8, 6, 5, 7)
    const stage = openStage()
    screen = stage
    await until(9)
    const own = stage.rankPanel?.rankItems[2]
    const look = () => [
      own?.nameLabel.text,
      own?.y,
      own?.scaleX,
      own?.bg.bgColor,
      stage.rankPanel?.myrankLabel.text,
    ]
    expect(look()).toEqual(['生7(我)', 255, 0.9, '#29a618', '5'])
    // User 7 moves up to second, and the same row object must show it. User 1 was not in the first
    // list, so the rows stay five.
    service.ranking = players(9, 7, 1, 8, 6, 5)
    await until(12)
    expect(look()).toEqual(['生7(我)', 65, 1, '#6d18a6', '2'])
    expect(stage.rankPanel?.rankItems).toHaveLength(5)
  })

  test('the first sum stays clear of the ranking that comes after it, and a row passes between ranking and keypad', async () => {
    const stage = openStage()
    screen = stage
    await until(8)
    const sum = stage.currentTemplate?.sprite
    const before = sum?.toStage({ x: 0, y: 0 }).x ?? 0
    // The ranking is still empty and no panel exists, yet the sum already keeps the panel's share
    // of the width free. That is why its x may not change when the panel comes.
    expect([seat().open, stage.rankPanel]).toEqual([1, undefined])
    service.ranking = [{ userId: 7, rank: 1 }]
    await until(10)
    expect(sum?.toStage({ x: 0, y: 0 }).x).toBe(before)
    expect(before).toBeGreaterThan(stage.rankPanel?.displayWidth ?? before)
    const { rankPanel, keyboardMind, currentTemplate } = stage
    const { x = 0, width = 0 } = currentTemplate?.children.find(node => node instanceof Panel) ?? {}
    expect([x, x + width]).toEqual([10 + (rankPanel?.displayWidth ?? 0), keyboardMind.x])
  })

  test('a long ranking holds only the rows in sight, and a drag brings the others', async () => {
    service.ranking = Array.from({ length: 60 }, (_, k) => ({ userId: 100 + k, rank: k + 1 }))
    const stage = openStage()
    screen = stage
    // Counts the rows that are attached and stand at x 0, by the place they show.
    const places = () =>
      stage.rankPanel?.rankItems
        .filter(({ parent, x }) => parent && x === 0)
        .map(row => Number(row.rank.text))
    const from = (first: number, count: number) => Array.from({ length: count }, (_, k) => first + k)
    await until(11)
    expect(places()).toEqual(from(1, 13))

    // Places follow the order of the list, so user 100 falls from place 1 to 60. The rows keep
    // their order by id, hence the reversed comparison. The drag covers 700 units, and the pointer
    // stays down until the check is done.
    service.ranking = service.ranking.toReversed()
    point('pointerdown', 150, 900)
    for (const y of [850, 200]) point('pointermove', 150, y)
    await until(15)
    expect(places()?.toReversed()).toEqual(from(10, 14))
    point('pointerup', 150, 200)
  })

  test('broken data start nothing', () => {
    expect(() => openStage({ lifes: 'many' })).toThrow('比赛数据有误')
    expect(service.sent).toEqual([])
  })

  test('a test run is a practice of its own data, whatever the session says', async () => {
    const { href } = location
    // The mode comes from the page's address, which is put back as soon as the stage has been
    // opened.
    history.replaceState(null, '', '?mode=test')
    sessionData.set('gameState', 'contest')
    persistentData.set('modePracticeInfo', '{"index":2}')
    const stage = openStage()
    history.replaceState(null, '', href)
    screen = stage
    await pass(1550)
    expect(stage.modeNameNode.text).toBe('学生A组_看心算(第1题)')
    // A practice accepts 03 with its leading zero. The second question is left to run out and is
    // booked as wrong. Of the last three answers two are right, which makes three in all and 30
    // points.
    seat().type('03=')
    await pass(11_000)
    expect([stage.current, stage.countDownTimer.timeNum.text]).toEqual([1, '0'])
    await pass(100)
    for (const keys of ['2=', '9=', '5=']) {
      seat().type(keys)
      await pass(50)
    }
    expect(stage.replies.map(({ modeIndex, id, r }) => `${modeIndex} ${id}${r}`).join()).toBe(
      '1 6T,1 7F,1 8T,1 9T,1 10F',
    )
    expect([sessionData.get('partScore'), service.sent.map(({ call }) => call)]).toEqual([
      '[30]',
      ['goFinish'],
    ])
  })
})

describe('in a team', () => {
  // The mark outlasts the change of question: 450 ms after the answer question 2 is open and the
  // mark still visible, and 100 ms later it is gone. A practice sends nothing.
  test('a practice marks each answer while the next question begins', async () => {
    sessionData.set('gameState', 'practice')
    const exam = openTeam()
    screen = exam
    await pass(1550)
    seat().type('11=')
    await pass(450)
    expect([seat().open, exam.score, teamView(exam).resultRightNode.visible]).toEqual([2, 10, true])
    await pass(100)
    expect([teamView(exam).resultRightNode.visible, service.sent]).toEqual([false, []])
  })

  test('the teams’ panel shows the own team’s place and gain, and follows on its own beat', async () => {
    // Users 7 and 8 form team A and user 9 is team B with 50 points. User 7 is the player.
    const ranking = (own: number) => ({
      payload: {
        playerVOList: [7, 8, 9].map((userId, k) => ({
          userId,
          teamName: k < 2 ? 'A' : 'B',
          realname: `生${userId}`,
        })),
        teamScoreDTOList: Object.entries({ A: own, B: 50 }).map(([teamName, score]) => ({ teamName, score })),
      },
    })
    vi.spyOn(SApi, 'getRoomRank').mockResolvedValueOnce(ranking(30)).mockResolvedValueOnce(ranking(70))
    const exam = openTeam()
    screen = exam
    const panel = teamView(exam).rankPanel1
    const look = () => [
      panel.myTeamRankNum.text,
      panel.teamScoreNum.text,
      panel.rankList.cells[0].user2.visible,
    ]
    // Both lists are in before the first look, yet the panel still shows 30 points and second
    // place. After its own beat it shows first place and the gain of 40, from 30 to 70.
    await exam.updateRankList()
    await exam.updateRankList()
    expect(look()).toEqual(['2', '+30', false])
    await pass(3000)
    expect([...look(), panel.visible]).toEqual(['1', '+40', true, false])
  })

  test('the first older exam follows the service in whole seconds; the second never hears of it', async () => {
    vi.spyOn(SApi, 'getRoomRank').mockResolvedValue({})
    screen = openTeam({ partWaitTime: '8,8' }, Exam1)
    await until(9)
    seat().type('11=')
    expect(service.calls('saveResult')[0].fields).toMatchObject({ qid: 1, partUseTime: undefined })
    await until(30)
    expect(seat().open).toBe(3)
    await until(42)
    expect(service.calls('goFinish')).toHaveLength(1)

    close()
    // The service is renewed after the first exam has closed, so an empty list of requests at
    // second 9 speaks for the second exam alone.
    service = new PacingService()
    screen = openTeam({ round: 2 }, Exam2)
    await until(9)
    expect([screen.current, service.sent]).toEqual([-1, []])
  })
})
