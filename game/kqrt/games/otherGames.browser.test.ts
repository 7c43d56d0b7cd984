/*
 * Plays seven contest games in a real stage, with taps on actual nodes and time moved on by `pass`
 * instead of waited for. `host` closes the exam of the moment, opens a new one from questions in
 * shorthand and returns the running view; the tests then tap and read what was booked, posted,
 * drawn or played. Storage is emptied between tests but not within one, so a second `host` call in
 * the same test acts as a reload of the page. `exam` is shared by the helpers, and `afterEach`
 * destroys whatever it holds last.
 */
import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { persistentData, sessionData } from '#common/storage'
import { type Button, type Sprite, stage } from '#stage'
import { Sound } from '#stage/sound'
import type { Exam } from '../exam/Exam.ts'
import { addGuest, openExam, skipIntro } from '../exam/testing.ts'
import { viewClasses } from '../exam/views.ts'
import { GApi } from '../GApi/GApi.ts'
import type { TemplateView } from '../model/contract.ts'
import { type ContestOptions, contestOf } from '../model/testing.ts'
import { SApi } from '../SApi/SApi.ts'
import { SoundManager } from '../SoundManager.ts'
import { BigStomachKing } from './bigStomachKing/BigStomachKing.ts'
import { DefendCastle } from './defendCastle/DefendCastle.ts'
import { FindFriend } from './findFriend/FindFriend.ts'
import { Fish } from './findFriend/Fish.ts'
import { Hitmole } from './hitmole/Hitmole.ts'
import { Link } from './link/Link.ts'
import { Ski } from './ski/Ski.ts'
import { prepareGames, tapOn } from './testing.ts'

/**
 * These spies last for the whole file: `clearAllMocks` before each test empties their call
 * records, while the bodies given here stay in force.
 */
const post = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
const played = vi.spyOn(Sound.prototype, 'play').mockImplementation(() => {})
vi.spyOn(SApi, 'saveRankLiveData').mockResolvedValue({})
const posted = (wanted: string) => post.mock.calls.filter(([method]) => method === wanted).length

let exam: Exam
let pass: (ms: number) => Promise<void>
beforeAll(async () => {
  pass = await prepareGames()
  // Empties the registry object in place, so that other modules that import it see it empty too;
  // the views under test come in through `addGuest`.
  for (const id of Object.keys(viewClasses)) Reflect.deleteProperty(viewClasses, id)
})
beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  vi.clearAllMocks()
})
afterEach(() => exam.destroy())

/** As after a load of the page. Questions are written as "12,-3=9". */
async function host<Game extends TemplateView & Sprite>(
  View: new (exam: Exam) => Game,
  group: string,
  sums: string,
  { setting, ...options }: ContestOptions & { setting?: object } = {},
): Promise<Game> {
  // A sum without "=" is its own answer: "27" splits into one part, which is both the first and
  // the last, so q and a are "27". "12,-3=9" gives q "12,-3" and a "9".
  const questions = sums.split(' ').map(sum => ({ q: sum.split('=')[0], a: sum.split('=').at(-1) ?? '' }))
  // The old exam goes before the new one opens, or two would share the stage. In the first test
  // there is none yet.
  exam?.destroy()
  exam = openExam(contestOf([{ questions, setting: { group, ...setting } }], options))
  const view = addGuest(exam, View)
  await skipIntro(exam)
  return view
}

/**
 * Id, then what was typed, then the verdict: "2:7F" says that question 2 was answered with 7,
 * wrongly.
 */
const booked = () => exam.replies.map(({ id, u, r }) => `${id}:${u}${r}`)

/** "!" is the key that hands in. */
async function type(view: Sprite, keys: string): Promise<void> {
  // The keys are tapped with no time between them, so "9!" and a following "!" meet the same
  // animation. Only then does 1 ms pass for what the taps have set going.
  for (const key of keys) tapOn(Reflect.get(view, `keyboardBtn${key === '!' ? 'Ok' : key}Node`) as Button)
  await pass(1)
}

// The first "!" has nothing to hand in and causes the one message. The 7 then falls into the
// animation that the 9 started: it gets the wrong mark, but the three pictures of a wrong run stay
// hidden. It is booked all the same, as the last line shows.
test('ski: a quick second answer only gets its mark, and an empty one is refused', async () => {
  const ski = await host(Ski, 'ski', '12,-3=9 3,*4=12 1,1=2')
  await pass(1100)
  await type(ski, '!9!')
  expect([posted('message'), ski.quesText.text, ski.animal.visible]).toEqual([1, '3×4 = ', true])
  await type(ski, '7!')
  expect([ski.wrongImg.visible, ski.wrong1.visible, ski.wrong2.visible, ski.wrong3.visible]).toEqual([
    true,
    false,
    false,
    false,
  ])
  // Each try of the poll moves the game on by 300 ms; the 30 s limit is for the polling itself.
  await expect.poll(() => pass(300).then(() => ski.animationStatus), { timeout: 30_000 }).toBe(true)
  expect([ski.skiing.visible, ski.rightImg.visible, ski.wrongImg.visible]).toEqual([true, false, false])
  await type(ski, '2!')
  expect([booked(), posted('goFinish')]).toEqual([['1:9T', '2:7F', '3:2T'], 1])
})

// In 25-( )=18 the blank is 7, so typing the result 18 is wrong and 7 is right. Fourteen of the
// fifteen questions get an answer; one stays open, so the contest doesn't end before the last dish
// is looked at.
test('the eater: group B types the blank, and there is always a dish', async () => {
  const eater = await host(BigStomachKing, 'bigStomachKing', Array(15).fill('25,-7=18').join(' '), {
    init: { groupName: 'B组' },
  })
  // Waits for the animation to end, then keeps only the digits of the picture's path as the number
  // of the dish.
  const dish = async () => {
    await expect.poll(() => pass(500).then(() => eater.animationStatus), { timeout: 30_000 }).toBe(true)
    return eater.rightFood.skin.replace(/\D/g, '')
  }
  await type(eater, '18!')
  expect(await dish()).toBe('1')
  for (let k = 0; k < 13; k++) await type(eater, '7!')
  expect(await dish()).toBe('2')
  expect(exam.replies.map(({ r }) => r).join('')).toBe(`F${'T'.repeat(13)}`)
})

describe('the castle', () => {
  const start = (setting?: object) =>
    host(DefendCastle, 'defendCastle', '1,2=3 2,2=4 5,2=7 4,4=8', { setting })

  // The 3 is typed without "!". The checks about 21.1 s and 21.3 s after the start bracket the
  // moment it is handed in; less the 1200 ms, the monster's walk takes about 20 s.
  test('what was typed is handed in 1200 ms after the monster has arrived', async () => {
    const castle = await start()
    await type(castle, '3')
    await pass(21_100)
    expect([booked(), castle.cry.visible]).toEqual([[], true])
    await pass(200)
    expect([booked(), castle.qLabel.text, castle.monster?.visible]).toEqual([['1:3T'], '2+2=', true])
  })

  test('an answer in that time is the only one', async () => {
    const castle = await start()
    // Ends the walk at once. The answer comes 500 ms into the 1200 ms, and the 4 s after it
    // outlast the rest, so a second hand-in would show up as another reply.
    castle.move?.complete()
    await pass(500)
    await type(castle, '3!')
    await pass(4000)
    expect([booked(), exam.current, castle.playAniStatus]).toEqual([['1:3T'], 1, false])
  })

  // The set compares monsters by identity: the first one, one after the hit, one after the miss
  // and one after the restart make 4. A monster used again would leave it smaller.
  test('a new monster follows a hit, a miss, and a part that ended between two', async () => {
    const castle = await start()
    const monsters = new Set([castle.monster])
    for (const keys of ['3!', '9!']) {
      await type(castle, keys)
      await pass(4000)
      monsters.add(castle.monster)
    }
    // The third answer is still in its animation when the view is hidden, so the new start can't
    // count on that animation to bring a monster.
    await type(castle, '9!')
    castle.hide()
    castle.start(exam.templateSettings[3])
    expect([monsters.add(castle.monster).size, castle.move?.over]).toEqual([4, false])
    expect(booked()).toEqual(['1:3T', '2:9F', '3:9F'])
  })

  // Seven times 111 is written with commas, which become six plus signs: 21 digits, 6 signs and
  // "=" make 28 characters. The label must be wider than its text, or the end of the row would
  // still be in view when it jumps back.
  test('a row of 28 characters passes once, and ends out of sight', async () => {
    const castle = await host(DefendCastle, 'defendCastle', `${Array(7).fill(111)}=777`)
    const { qLabel: row, qLabelBox: box } = castle
    await pass(500)
    expect([row.text.length, row.x]).toEqual([28, box.width - 20])
    expect(row.width).toBeGreaterThan(row.textWidth)
    // Leaves 3 units of the label inside the box, so that the next move carries it out and it has
    // to go back to the right edge.
    row.x = 3 - row.width
    await pass(500)
    expect(row.x).toBe(box.width)
  })

  test('a long column comes up from below', async () => {
    const castle = await host(DefendCastle, 'defendCastle', `${Array(15).fill(1)}=15`, {
      setting: { isHorizontal: false },
    })
    expect(castle.verLabel.y).toBe(stage.height)
    await pass(500)
    expect(castle.verLabel.y).toBe(stage.height - 20)
  })
})

// Two moles are made to show chosen numbers, as the game's own draw is random. The second tap
// comes before question 1 has made way and is ignored. After 550 ms in all the same mole, still
// showing 28, is a wrong answer to question 2, whose number 5 the beads hold, and costs a heart.
test('moles: only the first hit of a question counts, and the next follows its animation', async () => {
  const garden = await host(Hitmole, 'hitmole', '27 5 95', { lifes: [3] })
  const [first, second] = garden.moles.slice(3)
  first.show('27')
  second.show('28')
  tapOn(first.normal)
  tapOn(second.normal)
  await pass(450)
  expect([booked(), exam.current, garden.hammer.visible]).toEqual([['1:27T'], 0, true])
  await pass(100)
  tapOn(second.normal)
  expect([booked(), exam.remainingLifes, garden.beads?.val]).toEqual([['1:27T', '2:28F'], [2], 5])
})

// A selected speaker means silence. The states are read right after each tap, so the change must
// not wait for a timer.
test.each([
  ['hitmole', Hitmole],
  ['findFriend', FindFriend],
] as const)('the speaker of %s pauses its music and resumes it', async (group, View) => {
  const { labaBtn } = await host<Hitmole | FindFriend>(View, group, '1 2')
  const states = [1, 2].map(() => {
    tapOn(labaBtn)
    return [labaBtn.selected, SoundManager._musicPlaying]
  })
  expect(states).toEqual([
    [true, false],
    [false, true],
  ])
})

// Twenty characters of title; the hearts must begin to the right of where the drawn text ends.
test('the hearts make way for a long title', async () => {
  await host(Ski, 'ski', '1 2', { lifes: [3], init: { groupName: '很长'.repeat(10) } })
  const { loveBox, modeNameNode: title } = exam
  expect(loveBox.x).toBeGreaterThan(title.x + title.textWidth)
})

describe('link', () => {
  const numbers = Array.from({ length: 200 }, (_, k) => k + 1).join(' ')
  // A tile and its partner carry a number and its negative. The tile is looked up anew for each
  // tap, since a found pair leaves the list.
  const tap = (link: Link, ...values: number[]) => {
    for (const value of values) tapOn(link.tiles.find(tile => tile.value === value))
  }

  // Level 1 has 4 by 3 tiles, so six pairs clear it, at 10 points each. Level 2 has 6 by 3, which
  // makes the 18 tiles, and starts at index 100 although only six questions were used.
  test('a cleared board is booked, and the next level begins a hundred questions on', async () => {
    const link = await host(Link, 'link', numbers)
    for (const number of [1, 2, 3, 4, 5, 6]) tap(link, -number, number)
    await pass(1)
    expect([exam.score, exam.current, link.level, link.tiles.length]).toEqual([60, 100, 2, 18])
  })

  // 3 and 1 have the same sign and so are no pair. Then 1 and -2 miss three times, and the right
  // pair 1 and -1 comes while the board is locked: all 12 tiles stay until the 3 s are over.
  test('three wrong pairs in a row lock the board for three seconds; tiles of one kind are no pair', async () => {
    const link = await host(Link, 'link', numbers)
    tap(link, 3, 1, -2, 1, -2, 1, -2, 1, -1)
    expect(link.tiles).toHaveLength(12)
    await pass(3000)
    tap(link, 1, -1)
    expect(link.tiles).toHaveLength(10)
  })

  // The second `host` finds the stored board, with values and places as they were. The pair found
  // before the reload is booked by the time-out of the new exam, and just once.
  test('a reload restores the board, and the time-out books only its pairs', async () => {
    const before = await host(Link, 'link', numbers, { timeLimits: 3000 })
    tap(before, 4, -4)
    const places = (link: Link) => link.tiles.map(({ value, x, y }) => [value, x, y])
    const left = places(before)
    expect(places(await host(Link, 'link', numbers, { timeLimits: 3000 }))).toEqual(left)
    await pass(3100)
    expect([booked(), posted('goFinish')]).toEqual([['4:4T'], 1])
  })

  // The sixtieth tick still belongs to the level; the next one ends it. No pair was found, so the
  // questions are passed over without a reply.
  test('sixty ticks of the level clock lead to the next level', async () => {
    const link = await host(Link, 'link', numbers)
    for (let tick = 0; tick < 60; tick++) link.onTimerLoop(0)
    expect(link.level).toBe(1)
    link.onTimerLoop(0)
    expect([link.level, exam.current, booked()]).toEqual([2, 100, []])
  })

  // The board of level 10 has 8 by 6 tiles, or 24 pairs, hence index 24 at the end. The ticks go
  // on after the game has ended and must not book the pair again.
  test('at level ten the clock ends the game: its pairs are booked once, and no board follows', async () => {
    const link = await host(Link, 'link', numbers)
    // Or it would take up the first level's board again.
    localStorage.clear()
    link.set({ level: 10 }).init()
    tap(link, 7, -7)
    for (let tick = 0; tick < 70; tick++) link.onTimerLoop(2)
    await pass(1)
    expect([booked(), exam.current, link.cycleCount, link.visible]).toEqual([['7:7T'], 24, 1, false])
  })
})

describe('friends', () => {
  // Questions 1 and 2, 3 and 4 and so on have equal answers. The first two also have equal texts,
  // so only the id tells them apart.
  const sums = '3,4=7 3,4=7 1,1=2 3,-1=2 2,2=4 1,3=4 2,3=5 1,4=5 3,3=6 1,5=6 4,4=8 1,7=8'
  const start = () => host(FindFriend, 'findFriend', sums, { lifes: [3] })
  const fishOf = (view: FindFriend) => view.children.filter(child => child instanceof Fish)
  const inPlay = (view: FindFriend) =>
    fishOf(view)
      .map(({ question }) => Number(question.id))
      .sort((a, b) => a - b)
  async function tap(view: FindFriend, ...ids: number[]): Promise<void> {
    for (const id of ids) {
      const fish = fishOf(view).find(({ question }) => Number(question.id) === id)
      // In front of the others, whichever lane it has drawn.
      tapOn(fish?.set({ x: 500, y: 500, visible: true, zOrder: 5 }).bubble)
      // Back to the rear, or this fish would cover the next one, which is put on the same spot.
      fish?.set({ zOrder: 0 })
    }
    await pass(1)
  }

  // Fish 1 tapped twice is let go again; otherwise 1 with 3 and 5 with 1 would be two misses. As
  // it is, 3 with 5 costs the only heart. The later tap is booked first, so 2 comes before 1.
  // Eight fish are in play at a time: 9 and 10 have moved up.
  test('equal answers pair, also with equal texts; others cost a heart', async () => {
    const view = await start()
    await tap(view, 1, 1, 3, 5, 1, 2)
    expect([booked(), exam.remainingLifes]).toEqual([['2:7T', '1:7T'], [2]])
    expect(inPlay(view)).toEqual([3, 4, 5, 6, 7, 8, 9, 10])
    for (const id of [3, 5, 7, 9, 11]) await tap(view, id, id + 1)
    expect([exam.score, posted('goFinish')]).toEqual([120, 1])
  })

  test.each([
    ['a full window', 8],
    ['one that lacks its newest two', 6],
  ])('a reload with %s brings each open question once', async (_, kept) => {
    const view = await start()
    await tap(view, 5, 6)
    // Puts a chosen window into the store. Cut to 6 it holds 1 to 4, 7 and 8, and the reload has
    // to bring 9 and 10 by itself.
    persistentData.set('findFriendCacheData', JSON.stringify(view.activeQuestion.slice(0, kept)))
    expect(inPlay(await start())).toEqual([1, 2, 3, 4, 7, 8, 9, 10])
    expect(exam.score).toBe(20)
  })

  test('after the game is over no tap counts; going back hands the play time to the shell', async () => {
    const view = await start()
    view.gameOver()
    await tap(view, 1, 2)
    view.onBack()
    expect([booked(), exam.viewNode.children.includes(view), posted('antiAddictionStart')]).toEqual([
      [],
      false,
      1,
    ])
    // Going back has taken the view out of the exam's tree, so the test destroys it itself.
    view.destroy()
  })

  test.each([
    ['goes on through a rest', 3, 1],
    ['ends with the last heart', 1, 0],
  ])('the music %s', async (_, hearts, tracks) => {
    // Needs two blocks, which `host` doesn't offer. The answers 1 and 2 differ, so the tap is a
    // miss: with one heart it ends the music, with three the music plays on after the block's 2 s
    // are over.
    const block = { questions: ['1', '2'].map(q => ({ q, a: q })), setting: { group: 'findFriend' } }
    exam = openExam(contestOf([block, block], { lifes: [hearts, 3], timeLimits: 2000 }))
    const view = addGuest(exam, FindFriend)
    await skipIntro(exam)
    await tap(view, 1, 2)
    await pass(2100)
    expect([exam.modeIndex, view.visible]).toEqual([1, false])
    expect(Sound.all().filter(({ loop }) => loop)).toHaveLength(tracks)
  })

  test('a reload near the end brings no paired fish back', async () => {
    const view = await start()
    for (const id of [7, 9, 11]) await tap(view, id, id + 1)
    expect(inPlay(await start())).toEqual([1, 2, 3, 4, 5, 6])
  })
})

// The second contest has other numbers, so anything it wrote would differ from the copy taken
// before.
test.each([
  ['link', Link],
  ['findFriend', FindFriend],
] as const)('a practice of %s leaves the board of an interrupted contest as it is', async (group, View) => {
  await host<Link | FindFriend>(View, group, '1 2 3 4 5 6')
  const stored = { ...localStorage }
  sessionData.set('gameState', 'practice')
  await host<Link | FindFriend>(View, group, '7 8 9 10 11 12')
  expect({ ...localStorage }).toEqual(stored)
})

// The 22 s outlast the longest wait, the castle's walk of about 20 s with its 1200 ms. `afterEach`
// destroys the exam once more, so a second `destroy` must do no harm.
test.each([
  ['defendCastle', DefendCastle],
  ['hitmole', Hitmole],
  ['link', Link],
  ['findFriend', FindFriend],
] as const)('once %s is closed, nothing of it sounds, answers or stays on the stage', async (group, View) => {
  await host<TemplateView & Sprite>(View, group, '1 2 3 4 5 6 7 8')
  await pass(1000)
  exam.destroy()
  played.mockClear()
  await pass(22_000)
  const music = Sound.all().filter(({ loop }) => loop)
  expect([played.mock.calls, booked(), stage.children, music, stage.cursor]).toEqual([[], [], [], [], ''])
})
