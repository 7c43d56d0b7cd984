/*
 * Follows a signed-in student into rooms and a practice. join() opens a room from the home list,
 * and DrawnPage then finds and taps what the canvas shows. Classmates gather quickly but take an
 * hour to think, so the student's own answers and the orders given to the service decide how a
 * round goes.
 */
import type { Page } from '@playwright/test'
import { DrawnPage } from './drawnPage.ts'
import { answersOf, expect, order, signedIn, test } from './fixture.ts'

/** The simulated classmates come, and then only look on. */
test.use({ viewport: { width: 960, height: 540 }, pace: { gather: 500, thinking: 3_600_000 } })
test.slow()

async function join(page: Page, title: string): Promise<DrawnPage> {
  await page.goto('./')
  await page.getByRole('listitem').filter({ hasText: title }).getByRole('button').tap()
  const screen = new DrawnPage(page)
  await screen.find(title)
  return screen
}

test.beforeEach(({ page, site }) => signedIn(page, site))

test('the class gathers in a room, and its round starts', async ({ page }) => {
  const screen = await join(page, '三分钟挑战赛')
  for (const name of ['林小满', '黄诗雨']) await screen.find(name)
  await screen.tap('准备')
  await screen.find('看心算(1/15)')
})

// `strip` is a picture that shows the race is on; `end` lists what the result screens must show,
// looked for in this order.
for (const [title, roomId, strip, end] of [
  ['红蓝对抗赛', 1004, 'img/battle-icon.png', ['img/pk/victory.png', '金牌小擂主', '林小满']],
  ['四队赛龙舟', 1005, 'img/seawave/boat.png', ['img/lighthouse.png', '排行榜', '橙队']],
] as const) {
  test(`the teams of "${title}" gather, race, and see who has won`, async ({ page, site }) => {
    const screen = await join(page, title)
    for (const name of ['红队', '林小满', '黄诗雨']) await screen.find(name)
    await screen.tap('准备')
    await screen.find(strip)
    await screen.answer(await screen.total())
    // The answer has to be stored before the round is ended, or the results could be drawn without
    // it. Until it arrives the list is empty and the poll goes on.
    await expect.poll(async () => (await answersOf(page, site, roomId))[0]?.a).toBe('T')
    await order(page, site, 'round', { roomId: String(roomId), action: 'end' })
    for (const shown of end) await screen.find(shown)
    await screen.tap('确定')
    await screen.find(title)
  })
}

test('a practice starts when the student is ready', async ({ page }) => {
  await page.goto('./#/demonstrate/?id=133')
  for (const name of ['心算三项 低年级组', '看心算'])
    await page.getByRole('button', { name, exact: true }).tap()
  const screen = new DrawnPage(page)
  await screen.find('练习模式')
  await screen.tap('准备')
  await screen.find('看心算(1/20)')
  // The first button asks, the second confirms; the address must come back with its id, so that
  // the same exercise is shown.
  for (const name of ['返回', '退出']) await page.getByRole('button', { name, exact: true }).tap()
  await expect(page).toHaveURL(/#\/demonstrate\/\?id=133$/)
})

test('a connection that breaks again and again costs neither the start nor an answer', async ({
  page,
  site,
}) => {
  // A room of its own: the rounds that other tests have started go on for minutes.
  const screen = await join(page, '五颗心闯关')
  const notice = '链接断开，正在尝试第1次重连...'
  // Returns once the notice is drawn, so the next step meets a page that knows of the break.
  const cut = () => screen.seeAfter(() => order(page, site, 'drop'), notice)
  await screen.find('准备')
  await cut()
  await screen.seeGo(notice)
  await screen.tap('准备')
  for (const question of [1, 2, 3]) {
    await screen.find(`看心算(${question}/12)`)
    await screen.seeGo(notice)
    await screen.tap('7')
    await screen.tap('确定')
    // Cuts the line right after the answer is confirmed, when it may still be on its way. Whether
    // 7 is right doesn't matter.
    await cut()
  }
  const answers = async () => (await answersOf(page, site, 1002)).map(({ i }) => i)
  // Exactly these indices: an answer sent again after a reconnection must not be stored twice.
  await expect.poll(answers).toEqual([0, 1, 2])
})
