/*
 * Plays a contest of six events through `ContestPage`, once from the home screen to the result,
 * once as a single event that runs out of time, and once with a reload in the midst of each event.
 * The first and last tests walk through `events` in order and hand each one to `play`. The scores
 * there are running totals, from 360 after the first event to 930 after the last, so a row can't
 * be moved or changed alone.
 */
import { type GameId, playGame } from './contestGames.ts'
import { ContestPage } from './contestPage.ts'
import { expect, signedIn, test } from './fixture.ts'

test.use({ viewport: { width: 640, height: 360 } })
test.beforeEach(async ({ page, site }) => {
  await ContestPage.holdClock(page)
  await signedIn(page, site)
})

/** Each is played after the window has taken another size. */
const events: { id: GameId | 'letters'; name: string; score: number; window: [number, number] }[] = [
  { id: 'gameSchulte', name: '舒尔特', score: 360, window: [640, 480] },
  { id: '24point', name: '24点心算', score: 510, window: [844, 390] },
  { id: 'findLollipop', name: '寻找棒棒糖', score: 540, window: [620, 900] },
  { id: 'beadDigitConnect', name: '数珠连连看', score: 820, window: [960, 400] },
  { id: 'letters', name: '字母秒记', score: 920, window: [620, 620] },
  { id: 'sudoku', name: '数独', score: 930, window: [480, 360] },
]

/** Plays the event on screen to its end, or until so many items are solved in all. */
async function play(contest: ContestPage, id: GameId | 'letters', solved = Number.POSITIVE_INFINITY) {
  // Noted before anything is played: `isOver` takes a change from this part as the end of the
  // event.
  const { part } = await contest.state()
  // A state that can't be read becomes undefined, which differs from the noted part and so counts
  // as over. `solved` is compared with the items of the whole contest, not with those of this
  // event.
  const isOver = async () => {
    const now = await contest.state().catch(() => undefined)
    return now?.part !== part || now.solved.length >= solved
  }
  await contest.hearIntro()
  // The spread copies only what `contest` holds itself, not methods on its class's prototype.
  // `isCareful` is true just when a limit was given.
  if (id !== 'letters') await playGame(id, { ...contest, isOver, isCareful: Number.isFinite(solved) })
  else while (!(await isOver())) await contest.repeatLetters()
}

test('from the home screen through the six events to their result, while window and time of day keep changing', async ({
  page,
}) => {
  test.slow()
  await page.goto('./')
  await page.getByRole('button', { name: '赛事练功通道' }).tap()
  await page
    .getByRole('row', { name: /Drell少年杯/ })
    .getByRole('button')
    .tap()
  await page.getByRole('button', { name: /思维六项/ }).tap()
  await page.getByRole('button', { name: '全部' }).tap()
  const contest = await ContestPage.of(page)
  await expect(page.getByRole('status')).toHaveCount(0)

  const spans: number[] = []
  for (const [k, { id, score, window }] of events.entries()) {
    // Taken before the intro and read again after the play, so the span is an upper limit for the
    // time that the event may book.
    const begin = contest.passed
    await contest.hearIntro()
    await contest.resize(...window)
    // The corrections are 10 and −20 around the first event, −10 and 20 around the second, so they
    // add up to zero after every two.
    const minutes = k % 2 ? -10 : 10
    await contest.correct(minutes)
    await play(contest, id)
    spans.push(contest.passed - begin)
    if (k === events.length - 1) break
    expect(await contest.state()).toMatchObject({
      score,
      rest: `“${events[k + 1].name}”还有 15 秒即将开始，准备好了吗！`,
    })
    // 7 and 8 seconds make up the 15 of the rest, with a correction of the clock between them.
    await contest.pass(7000, 1000)
    await contest.correct(-2 * minutes)
    await contest.pass(8000, 1000)
  }

  await expect(page.getByRole('heading')).toHaveText('六项全能 · 结算')
  // No event has used more time than went by in it; the letters took their ten showings.
  const used = Object.values<number>(await page.evaluate(() => JSON.parse(sessionStorage.partUseTime)))
  // Whole-number keys come out in ascending order, so entry k belongs to event k. An event without
  // an entry makes the list too short and fails too.
  expect(used.map((ms, k) => ms > 0 && ms <= spans[k])).toEqual(events.map(() => true))
  expect(used[4]).toBe(10_000)
  // Rounded down once, after the sum: 75,400 ms give "1分15秒", and 42,900 ms give "42秒".
  const seconds = Math.floor(used.reduce((sum, ms) => sum + ms) / 1000)
  const time = `${seconds < 60 ? '' : `${Math.floor(seconds / 60)}分`}${seconds % 60}秒`
  await expect(page.getByRole('definition')).toHaveText(['林小满', '930', time])

  // The next classroom round doesn't begin with these answers.
  const stored = () => page.evaluate(() => JSON.parse(sessionStorage.replies ?? '[]').length)
  expect(await stored()).toBe(93)
  await page.goto('./#/game/exam/?roomId=1021')
  await expect.poll(stored).toBe(0)
})

test('one event alone that runs out of time has nothing of the run before it', async ({ page }) => {
  await page.goto('./')
  await page.evaluate(() => Object.assign(sessionStorage, { partScore: '[360]', partUseTime: '{"0":9000}' }))
  // Set up before the page opens, as a response that came before the wait would be missed.
  const resultScreen = page.waitForResponse(/DemonstrateSettle/)
  await page.goto('./#/game/exam/?demokey=p-150-146-5&matchId=300')
  const contest = await ContestPage.of(page)
  await contest.hearIntro()
  // The line may be away at the end.
  await resultScreen
  // As the game draws its own buttons, not as large as a finger.
  await expect(page.getByRole('button', { name: '返回' }).locator('img')).toHaveCSS('height', /^29\./)
  // 05:00 is 300,000 ms, just what is passed next without an answer.
  expect(await contest.state()).toMatchObject({ clock: '05:00' })
  await contest.pass(300_000, 10_000).catch(() => {})
  await expect(page.getByRole('definition')).toHaveText(['林小满', '0', '0秒'])
})

test('a contest goes on where it stood after a reload in each event', async ({ page }) => {
  test.slow()
  await page.goto('./workbench/?open=contest/exam/sixEventsContest&bare')
  let contest = await ContestPage.of(page)
  for (const { id, score } of events) {
    // `solved.length` plus one stops the play after one more item; for the sudoku the limit is met
    // at the first check.
    const { solved, part } = await contest.state()
    // The sudoku is one item.
    await play(contest, id, solved.length + (id === 'sudoku' ? 0 : 1))
    await contest.pass(1000)
    const before = await contest.state()
    // Makes sure that the reload falls within the event and not in the rest after it.
    expect(before).toMatchObject({ part, rest: undefined })
    // Each time in a phone that has been turned.
    const { width, height } = page.viewportSize() ?? { width: 0, height: 0 }
    await page.setViewportSize({ width: height, height: width })
    await page.reload()
    contest = await ContestPage.of(page)
    await contest.hearIntro()
    expect(await contest.state()).toEqual(before)
    await play(contest, id)
    expect(await contest.state()).toMatchObject({ score })
    await contest.pass(15_000, 1000)
  }
  // Counts different items, so one lost in a reload shows, while one noted twice doesn't.
  expect(new Set((await contest.state()).solved).size).toBe(93)
  const told = await page.evaluate<{ method: string }[]>('told')
  expect(told.filter(({ method }) => method === 'goFinish')).toHaveLength(1)
})
