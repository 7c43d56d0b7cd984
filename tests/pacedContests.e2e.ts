/*
 * Plays synchronised contests on a site whose clock the tests move by hand. A Player drives one
 * page: look() runs in the contest frame and reduces the stage to plain values, sees() polls them,
 * and answer() works out the sum and taps the keys. playThrough alternates answers with steps of
 * the clock, and leaves the last window open for its caller to close. Results are checked on the
 * page, in the service's ranking and in the messages that the host page has noted.
 */
import type { Frame, Page } from '@playwright/test'
import { ManualClock } from '../service/clock.ts'
import { contestGroups } from '../service/data/contests.ts'
import { expect, test } from './fixture.ts'
import { order, type Site, signIn, startSite } from './site.ts'

/** The service's clock moves only when told; no count-down of a page is shorter than a test. */
const pace = { lead: 60_000, window: 600_000, rest: 8000 }
const viewport = { width: 480, height: 270 }
test.use({ viewport })
test.setTimeout(240_000)

/**
 * Player and standings() read `site` from here, so neither works before beforeEach has started
 * one. Each test gets a fresh clock and site, and therefore an empty ranking of its own.
 */
let clock: ManualClock
let site: Site
test.beforeEach(async () => {
  clock = new ManualClock()
  site = await startSite({ pace, clock })
})
test.afterEach(() => site.close())

interface Node {
  readonly visible: boolean
  readonly width: number
  readonly text: string
  toStage(point: { x: number; y: number }): { x: number; y: number }
}
type View = Node & Record<string, Node> & { isReplyLocked: boolean }

/** As much of the stage and of a team's exam as the tests look at. */
interface Screen extends Node {
  current: number
  intermissionText: Node
  tips?: Node
  waitTips?: Node
  keyboardMind?: View
  currentTemplate?: View
  template?: { ui: View }
  rankPanel?: Record<'rightLabel' | 'wrongLabel', Node>
}

/** Runs in the contest page. */
function look() {
  // The function is serialised and sent to the frame, so it can use the page's globals and its own
  // locals, but nothing else of this module.
  const screen = (window as { game?: { screen?: Screen } }).game?.screen
  const view = screen?.currentTemplate ?? screen?.template?.ui
  const keypad = screen?.keyboardMind ?? view
  const tips = [screen?.tips, screen?.waitTips, view?.visible ? view.waitTips : undefined].find(
    node => node?.visible,
  )
  // A question counts as open only while its picture and its keypad are visible and replies are
  // not locked. The keypad is the separate one if the screen has it, otherwise the view itself.
  const isOpen = view?.visible && view.sprite.visible && keypad?.visible && !keypad.isReplyLocked
  const placeOf = (key: string) => {
    // Takes a point inside the key, maps it to the stage and scales it to the page: with 480
    // pixels for a stage 1920 wide, x = 400 becomes 100. Both axes use the ratio of the widths.
    // The result is tapped as a page position, so the frame has to begin at the page's top left
    // corner.
    const { x = 0, y = 0 } = keypad?.[`keyboardBtn${key}Node`].toStage({ x: 85, y: 85 }) ?? {}
    return [key, [x, y].map(value => (value * innerWidth) / (screen?.width ?? 1))] as const
  }
  // `open` counts from 1, so that 0 is free to mean that nothing can be answered now.
  return {
    open: screen && isOpen ? screen.current + 1 : 0,
    sum: view?.questionRenderingText.text ?? '',
    tip: tips?.text ?? '',
    // Its last words stay when the rest is over.
    hasRested: screen?.intermissionText.text.includes('即将开始'),
    counts: `${screen?.rankPanel?.rightLabel.text}/${screen?.rankPanel?.wrongLabel.text}`,
    keys: Object.fromEntries([...'0123456789', 'Ok'].map(placeOf)),
  }
}

class Player {
  constructor(readonly page: Page) {}

  private get frame(): Frame | undefined {
    return this.page.frames().find(frame => frame.url().includes('/kqrt/'))
  }

  async join(entry: string): Promise<void> {
    await this.page.goto(`${site.address}workbench/?open=${entry}&bare`)
    await this.sees({ tip: expect.stringContaining('秒开始，请准备...') })
  }

  /**
   * Polls until the wanted fields match; other fields may differ. A frame that is absent or
   * reloading makes the evaluation fail, which counts as an empty state and is tried again.
   */
  sees(wanted: Record<string, unknown>): Promise<void> {
    const shown = () => this.frame?.evaluate(look).catch(() => undefined)
    return expect
      .poll(async () => (await shown()) ?? {}, { timeout: 50_000, intervals: [100] })
      .toMatchObject(wanted)
  }

  /** Works out the sum on the screen. */
  async answer(question: number, error = 0): Promise<void> {
    await this.sees({ open: question })
    const { sum = '', keys = {} } = (await this.frame?.evaluate(look)) ?? {}
    const plain = sum.replaceAll(',', '').replace(' =', '')
    const total = plain.includes('×')
      ? plain.split('×').reduce((all, item) => all * Number(item), 1) + error
      : plain.split('\n').reduce((all, item) => all + Number(item), error)
    for (const key of [...String(total), 'Ok']) await this.page.touchscreen.tap(keys[key][0], keys[key][1])
    // The question has to close before the caller moves the clock, or the next step could overtake
    // the reply.
    await this.sees({ open: 0 })
  }

  async finishes(): Promise<void> {
    const told = () =>
      (window as { told?: { method: string }[] }).told?.some(({ method }) => method === 'goFinish')
    await this.page.waitForFunction(told, undefined, { polling: 100 })
  }
}

/**
 * Signs in as a teacher and maps each student's id to "right/wrong", for example "10/0".
 */
async function standings(page: Page, groupId: number): Promise<Record<number, string>> {
  const query = new URLSearchParams({ groupId: String(groupId), token: await signIn(page, site, 'teacher') })
  const { payload } = await (await page.request.get(`${site.service}kqrt/rank/getRank?${query}`)).json()
  const records: Record<string, number>[] = payload.records
  return Object.fromEntries(records.map(({ userId, qright, qwrong }) => [userId, `${qright}/${qwrong}`]))
}

/** Both parts of five questions, with the rest between them. */
async function playThrough(players: Player[], answer: (question: number) => Promise<unknown>): Promise<void> {
  clock.advance(pace.lead)
  for (let question = 1; question <= 10; question++) {
    await answer(question)
    // The clock passes the rest only after question 6 has been answered, so the page must have
    // opened that question without the service's clock moving.
    if (question === 6) clock.advance(pace.rest)
    // The window of question 10 stays open, so that callers can look at the page before they end
    // the contest.
    if (question === 10) return
    clock.advance(pace.window)
    if (question === 5) await Promise.all(players.map(player => player.sees({ hasRested: true })))
  }
}

test('two pages play a synchronised contest through its rest to the end', async ({ page, browser }) => {
  const other = await browser.newContext({ viewport, hasTouch: true })
  const [one, two] = [new Player(page), new Player(await other.newPage())]
  await one.join('contest/sync/stage')
  await two.join('contest/sync/stageSecond')
  // The second player is off by one on odd questions: 1, 3, 5, 7 and 9 are wrong, hence 5/5.
  await playThrough([one, two], question =>
    Promise.all([one.answer(question), two.answer(question, question % 2)]),
  )
  await one.sees({ tip: '准备下一题', counts: '10/0' })
  await two.sees({ counts: '5/5' })
  clock.advance(pace.window)
  await Promise.all([one.finishes(), two.finishes()])
  await other.close()
})

test('a team competition loses no answer to a failed save and a reload', async ({ page }) => {
  const player = new Player(page)
  await player.join('contest/sync/team')
  await playThrough([player], async question => {
    // Two failures use up the save and its one retry, so the answer to question 3 exists only on
    // the device when the page reloads. The full 10/0 at the end proves that it was sent later.
    if (question === 3) await order(page, site, 'fault', { kind: 'fail', path: 'kqrt/reply/', times: '2' })
    await player.answer(question)
    if (question !== 3) return
    await page.reload()
    await player.sees({ open: 0, tip: '等待下一题开始' })
    await order(page, site, 'repair')
  })
  await player.sees({ tip: '等待答题结束' })
  await expect.poll(() => standings(page, contestGroups.team.groupId)).toMatchObject({ 2001: '10/0' })
  clock.advance(pace.window)
  await player.finishes()
})

for (const [entry, name, trouble] of [
  ['stage', 'goes silent', 'goSilent'],
  ['team', 'is cut', 'cut'],
] as const) {
  test(`the last answer reaches the service before the end, though the line ${name} over it: ${entry}`, async ({
    page,
  }) => {
    const player = new Player(page)
    await player.join(`contest/sync/${entry}`)
    // Jumps straight to the tenth question: the lead, nine windows and the rest make 5,468,000 ms.
    // The nine questions before it stay unanswered.
    clock.advance(pace.lead + 9 * pace.window + pace.rest)
    await player.sees({ open: 10 })
    site.line[trouble]()
    await player.answer(10)
    // Longer than a save and its one retry take.
    await page.waitForTimeout(6000)
    site.line.heal()
    // Only question 10 was answered, so one right answer proves its arrival. The pattern leaves
    // open how the unanswered ones are counted.
    const own = async () => (await standings(page, contestGroups[entry].groupId))[2001]
    // A request that hangs is given up after a minute, which would be too late.
    await expect.poll(own, { timeout: 30_000 }).toMatch(/^1\//)
    clock.advance(pace.window)
    await player.finishes()
  })
}
