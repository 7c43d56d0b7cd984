/*
 * Ends a student's session behind the page's back and checks when the sign-in appears and what is
 * still there afterwards. In a waiting room it comes at once, during a round it has to wait for
 * the end, and in a contest it lies over the open game. `expireLogin` and `signInAgain` are the
 * two halves of each case, and `order` makes the service drop connections or refuse a request in
 * between.
 */
import type { Page } from '@playwright/test'
import { ContestPage } from './contestPage.ts'
import { DrawnPage } from './drawnPage.ts'
import { answersOf, expect, expectToast, order, press, type Site, signedIn, test } from './fixture.ts'

declare global {
  /** The contest page's way to the service. */
  var SApi: { saveRankLiveData(report: object): Promise<unknown> } | undefined
}

test.use({ viewport: { width: 960, height: 540 }, pace: { gather: 500, thinking: 3_600_000 } })
test.slow()

test.beforeEach(async ({ page, site }) => {
  await page.addInitScript(() => localStorage.setItem('reminderAccess', 'false'))
  await signedIn(page, site)
})

/** The service forgets the session, as it does after some days. */
async function expireLogin(page: Page, site: Site): Promise<void> {
  // The token is the page's own, but the page isn't told that it has ended. It finds out only when
  // the service next refuses it.
  const token = await page.evaluate('Lib.cookie.get("_tv_token")')
  await page.request.get(`${site.service}exit?token=${token}`)
}

async function signInAgain(page: Page, { demoPassword }: Site, account = 'demo'): Promise<void> {
  await expect(page.getByText('登录已过期')).toBeVisible()
  await page.getByLabel('帐 号').fill(account)
  await page.getByLabel('密 码').fill(demoPassword)
  await press(page, '登录')
  await expect(page.getByLabel('帐 号')).toBeHidden()
}

test('who has to sign in again is back in the room; a round is not disturbed, and the next student goes home', async ({
  page,
  site,
}) => {
  await page.goto('./#/game/exam/?roomId=1002')
  const screen = new DrawnPage(page)
  await screen.find('准备')
  // The session must end before the connection drops, so that the page tries to connect again with
  // a token that no longer holds.
  await expireLogin(page, site)
  await order(page, site, 'drop')
  await signInAgain(page, site)
  // The next attempt to connect gets through, and brings a new waiting room.
  const isBack = 'wsManager.isConnected && Lib.page.readyRoom?.student.length > 0'
  await (await screen.frame()).waitForFunction(isBack)
  // Ended once more before the round starts: the answer below must still be booked, and no sign-in
  // may cover the sums.
  await expireLogin(page, site)
  await screen.tap('准备')
  await screen.find('看心算(1/12)')
  // After a wake the shell tells where the device is.
  await order(page, site, 'fault', { kind: 'signedOut', path: 'commons/add_user_location' })
  await page.evaluate(() => document.dispatchEvent(new Event('resume')))
  await screen.answer(await screen.total())
  await screen.find('看心算(2/12)')
  await expect.poll(async () => (await answersOf(page, site, 1002)).length).toBe(1)
  await expect(page.getByLabel('帐 号')).toBeHidden()
  await order(page, site, 'round', { roomId: '1002', action: 'end' })
  await screen.find('排行榜')
  await screen.tap('确定')
  // Now that the round is over the sign-in may come. Another account is used, and since the room
  // was the first student's, the shell must go home.
  await signInAgain(page, site, 'demo2')
  await expect(page).toHaveURL(/#\/$/)
  await expect(page.getByText('周子航')).toBeVisible()
})

test('a contest stays open under the sign-in, and then saves what the service has refused', async ({
  page,
  site,
}) => {
  await page.goto('./#/game/exam/?demokey=p-150-146-0')
  const { node } = await ContestPage.of(page)
  await expireLogin(page, site)
  // Not awaited here, because the call stays pending until someone has signed in. A refusal would
  // turn into its text, so only a real success gives `true` below.
  const saved = node.evaluate(() => globalThis.SApi?.saveRankLiveData({}).then(() => true, String))
  await expect(page.getByLabel('帐 号')).toBeVisible()
  // An attempt to sign in that gets no answer makes nobody of the student.
  site.line.cut()
  await page.getByLabel('帐 号').fill('demo')
  await page.getByLabel('密 码').fill(site.demoPassword)
  await press(page, '登录')
  await expectToast(page, '登录失败')
  // The worker's tests share one site, so the line has to be healed for them as well as for the
  // next sign-in.
  site.line.heal()
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')))
  await press(page, '不退出')
  await signInAgain(page, site)
  // This is the call from before the sign-in: it must go through by itself, with no second attempt
  // by the test.
  expect(await saved).toBe(true)
  expect(await node.evaluate(exam => exam.isFinished)).toBe(false)
})
