/*
 * Plays two classroom games on several browser pages at once and checks that the pages agree on
 * the same game. Each test gets a site of its own with the two rooms in `plans`; each student
 * signs in, opens a room and waits for the ready button before anything is tapped. The state of
 * the board is read through `DuelPage.look`, with small expressions that run in the game page.
 */
import { type Browser, test as base, expect } from '@playwright/test'
import { rooms } from '../service/data/rooms.ts'
import type { RoomPlan } from '../service/rooms/types.ts'
import { chromiumPath, withoutPixels } from '../tools/chromium.ts'
import { DuelPage } from './duelPage.ts'
import { order, type Site, signedIn, startSite } from './site.ts'

const demoRoom = (id: number): RoomPlan => rooms.find(room => room.id === id) ?? rooms[0]

const castle = demoRoom(1012)
const relay = demoRoom(1006)
/**
 * The answer is the sum of the numbers in `q`: 4 + 3 = 7. The relay room asks this twice, so two
 * calls of `solve` finish its block.
 */
const question = { t: 'plus', q: '4,3', a: '7' }

/** Only the test's own students play, and they have all the time to choose. */
const plans: RoomPlan[] = [
  {
    ...castle,
    members: [2001, 2002],
    kind: { ...castle.kind, game: { ...castle.kind.game, roleSelectWaitTime: 600 }, length: 3_600_000 },
  },
  { ...relay, members: [2001, 3001], blocks: [{ ...relay.blocks[0], questions: [question, question] }] },
]

const test = base.extend<{ site: Site }>({
  // biome-ignore lint/correctness/noEmptyPattern: the test runner reads from it what a fixture needs
  site: async ({}, use) => {
    const pace = { gather: 100, chosen: 200, warning: 1000, thinking: 3_600_000, pause: 3_600_000 }
    const site = await startSite({ rooms: plans, pace })
    await use(site)
    await site.close()
  },
})

// Three pages of fighting would keep a machine without a graphics card busy with pixels that nobody looks at.
test.use({
  launchOptions: {
    executablePath: chromiumPath(),
    args: [withoutPixels, '--autoplay-policy=no-user-gesture-required'],
  },
  trace: 'off',
})

/**
 * `newPage` on the browser gives each device its own context, so that several students can be
 * signed in side by side. Errors are gathered from before the first navigation, and those thrown
 * while loading count too. Without `hasTouch` the taps of `DuelPage` would throw.
 */
async function device(browser: Browser) {
  const page = await browser.newPage({ viewport: { width: 640, height: 360 }, hasTouch: true })
  const errors: Error[] = []
  page.on('pageerror', error => errors.push(error))
  return { page, screen: new DuelPage(page), errors }
}

async function enter(browser: Browser, site: Site, name: string, roomId: number) {
  const student = await device(browser)
  await signedIn(student.page, site, name)
  await student.page.goto(`${site.address}#/game/exam/?roomId=${roomId}`)
  await student.screen.find('准备')
  return student
}

/**
 * One `[userId, roleId, pointId]` for each student. The sort makes the result independent of the
 * order in which a page has added them.
 */
const roles =
  '[...board.userRoleContainers.values()].map(role => [role.userId, role.roleId, role.dataSource.pointId]).sort()'
const skills = 'board.skillBox?.skillItemArr.map(skill => skill.count)'
/** Hit points that the two oldest monsters have lost; nothing while they aren't there. */
const wounds = `(oldest => oldest.length ? oldest.map(({ id, enemyData }) => [id, enemyData.hp]) : undefined)(
  board.monsters.filter(({ id, isAlive }) => isAlive && id <= 4))`

test('two students defend the castle before their teacher, and one of them comes back into the fight', async ({
  browser,
  site,
}) => {
  test.slow()
  const [one, two] = await Promise.all(['demo', 'demo2'].map(name => enter(browser, site, name, 1012)))
  for (const { screen } of [one, two]) await screen.tap('准备')

  await one.screen.choose('light_circle2', '投石手')
  // The second student's `choose` takes the first free point, so the first choice must have
  // reached that page before; otherwise both could go for the same point.
  await expect.poll(() => two.screen.look(roles)).toEqual([[2001, 1, 4]])
  // The teacher comes between the two choices: the first must be handed over on arrival, the
  // second must come in live.
  const teacher = await device(browser)
  await teacher.page.goto(`${site.address}workbench/?open=classroom/castle/roomTeacher&bare`)
  await teacher.screen.find('选择角色')
  await two.screen.choose('light_circle2', '重炮手')
  const placed = [
    [2001, 1, 4],
    [2002, 2, 3],
  ]

  // A monster counts as hurt while its hit points are below the maximum, and monster 1 also when
  // it has left the board. On an empty board this is true as well, so it means something only once
  // monsters have come.
  const hurt =
    'board.monsters.some(({ enemyData }) => enemyData.hp < enemyData.maxhp) || !board.monsters.some(({ id }) => id === 1)'
  await expect
    .poll(() => one.screen.look<number>('board.monsters.length'), { timeout: 50_000 })
    .toBeGreaterThan(0)
  // The window may change in the middle of the fight.
  for (const [width, height] of [
    [640, 480],
    [620, 900],
  ]) {
    // `solve` looks up each key's place anew, so its taps must still hit after the layout has
    // changed.
    await one.page.setViewportSize({ width, height })
    await one.screen.solve()
  }
  await expect.poll(() => two.screen.look(hurt)).toBe(true)
  await expect.poll(() => one.screen.look(skills)).toEqual([0, 1, 3, 6])

  await one.page.reload()
  await one.screen.find('确定', true)
  for (const { screen } of [one, teacher]) expect(await screen.look(roles)).toEqual(placed)
  // `current` counts from 0 and this text from 1: two solved sums make it 2 on the student's page
  // and question 3 here.
  await teacher.screen.find('正在观察: 林小满 (第3/60题)')
  expect(await one.screen.look(skills)).toEqual([0, 1, 3, 6])
  expect(await one.screen.look('board.exam.current')).toBe(2)
  // The three pages are read together, but one may be a moment behind in a running fight. `toPass`
  // therefore repeats the comparison until one reading agrees on all of them.
  const sameFight = async () => {
    const [first, ...others] = await Promise.all(
      [one, two, teacher].map(({ screen }) => screen.look(`[${wounds}, board.cityWall.hp]`)),
    )
    expect(others).toEqual([first, first])
  }
  await expect(sameFight).toPass()

  await order(one.page, site, 'round', { roomId: '1012', action: 'end' })
  for (const { page, screen, errors } of [one, two, teacher]) {
    await (await screen.frame()).waitForFunction('Boolean(Lib.page.exam.rankEnd)')
    const damage = await screen.look<number[]>('StudentGameResultInfo.map(({ totalAtk }) => totalAtk)')
    // Only the first student has solved sums, so only the first result may show damage.
    expect(damage?.map(dealt => dealt > 0)).toEqual([true, false])
    expect(errors).toEqual([])
    await page.close()
  }
})

test('a relay race: right answers take the runner over the line, and the round ends', async ({
  browser,
  site,
}) => {
  const { page, screen, errors } = await enter(browser, site, 'demo', 1006)
  await screen.seeAfter(() => screen.tap('准备'), 'img/backwards_1.png')
  await screen.solve()
  await screen.solve()
  // No page plays student 3001 here, so the two right answers move only 2001 to the far end.
  await expect
    .poll(() => screen.look('[2001, 3001].map(id => board.studentContainers.get(id).x)'))
    .toEqual([1118, 218])
  await screen.find('排行榜')
  expect(errors).toEqual([])
  await page.close()
})
