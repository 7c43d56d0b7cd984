/*
 * Exercises the app around the games: start-up with damaged data, settings, dialogs, the back key,
 * contest lists, sign-in by WeChat and games in nested frames. Init scripts stand in for the phone
 * and its bridge, routes and ordered faults make requests fail, and the demo service's state tells
 * what really happened there. The visible credit text serves as the sign that the home screen has
 * loaded with its class.
 */
import type { Page } from '@playwright/test'
import { button, expect, order, press, type Site, signedIn, test } from './fixture.ts'

const backKey = (page: Page) => page.evaluate(() => document.dispatchEvent(new Event('backbutton')))
const credit = (page: Page) => page.getByText('还差 100 积分到下一阶段')

/** A phone that notes when the app is left; its WeChat agrees with `code`, and answers `state` if one is given. */
async function onPhone(page: Page, wechat: { code?: string; state?: string } = {}): Promise<void> {
  // Runs in the page before its own scripts, on each load. `code` and `state` are passed as an
  // argument because a closure doesn't reach the page.
  await page.addInitScript(({ code, state: foreign }) => {
    localStorage.setItem('reminderAccess', 'false')
    localStorage.setItem('termsAgreed', 'true')
    const custom = {
      initWXSDK: async () => {},
      isWXAppInstalled: async () => 'true',
      // Without a given state the answer repeats the one it was asked with, as an honest reply
      // does.
      wechatLogin: async ({ state }: { state: string }) => JSON.stringify({ code, state: foreign ?? state }),
    }
    // Leaves a mark on the body instead of closing, which a test can look for and remove.
    const app = { exit: () => document.body.classList.add('exited') }
    Object.assign(globalThis, { phone: { version: '1', isReady: true, custom, app } })
  }, wechat)
}

/**
 * Waits for the toast first, so that the code is already in the service's list when it is read.
 */
async function lastCode(page: Page, { service }: Site): Promise<string> {
  await press(page, '获取验证码')
  await expect(page.getByText('验证码短信已发送')).toBeVisible()
  return (await (await page.request.get(`${service}demo/state`)).json()).codes[0].code
}

// Lifts faults that a test has ordered, even when it failed halfway, so that they don't reach the
// next one.
test.afterEach(({ page, site }) => order(page, site, 'repair'))

test('a spoilt store, a spoilt cookie and an unknown address still lead home', async ({ page, site }) => {
  // The value is a cut-off percent sequence, on which decodeURIComponent throws.
  await page.context().addCookies([{ name: '_tv_token', value: '%E0%A4%A', url: site.address }])
  await page.addInitScript(() => localStorage.setItem('shell.userUses', '{"uses":null}'))
  await page.goto('./#/nowhere/')
  await expect(page).toHaveURL(/#\/login\//)
  await signedIn(page, site)
  // The added query forces a real load; a change of the hash alone would keep the running page.
  await page.goto('./?again#/login/?redirect=/nowhere/')
  await expect(credit(page)).toBeVisible()
  // Other languages than the page's own come when they are asked for, and the rest of the toolbox soon after.
  await expect.poll(() => page.evaluate('Lib.language.getLang("EN", "开始")')).toBe('Start')
  await expect.poll(() => page.evaluate('Lib.StaticResourceInfo?.length')).toBe(94)
})

test('a tablet’s browser finds a bridge; a phone whose bridge fails says so', async ({ page }) => {
  const alerts: string[] = []
  // An alert blocks the page until it is answered, so it is accepted at once and noted after that.
  page.on('dialog', box => box.accept().then(() => alerts.push(box.message())))
  await page.goto('./?platform=android#/login/')
  await expect.poll(() => page.evaluate('window.app?.deviceready')).toBe(true)
  await page.route('**/bridge.js', route => route.abort())
  // Doesn't wait for the load event, which an open alert would hold back.
  await page.reload({ waitUntil: 'commit' })
  await expect.poll(() => alerts).toEqual(['./phone/android/1.0.0/bridge.js 文件加载失败，请重试'])
  expect(await page.evaluate('window.phone')).toBeUndefined()
})

test('a second tap on the way to the settings meets nothing', async ({ page, site }) => {
  await signedIn(page, site)
  await page.goto('./')
  const box = await button(page, '设 置').boundingBox()
  await press(page, '设 置')
  const signOut = await button(page, '退出登录').boundingBox()
  // The sign-out button must end to the left of where the settings button stood, so a double tap
  // can't hit it. A box that is null also fails the check.
  expect(signOut && box && signOut.x + signOut.width < box.x).toBe(true)
  // Nor does a scroll that begins on the button sign out.
  await button(page, '退出登录').hover()
  await page.mouse.down()
  await page.mouse.move(600, 500)
  await page.mouse.up()
  await press(page, '更多')
  await expect(page.getByRole('dialog', { name: '更多设置' })).toBeVisible()
  // The token is still there, so the drag that began on the sign-out button did not count as a
  // tap.
  expect(await page.evaluate('Lib.cookie.get("_tv_token")')).toBeTruthy()
})

test('a sign-out that fails is told, and no longer once it has worked', async ({ page, site }) => {
  await signedIn(page, site)
  // Only the first request is cut; the second attempt reaches the service.
  await page.route(/\/exit\?/, route => route.abort(), { times: 1 })
  await page.goto('./#/set/')
  await press(page, '退出登录')
  const failure = page.getByText('退出登录失败')
  // Under the mouse it doesn't go by itself.
  await failure.hover()
  await press(page, '退出登录')
  await expect(page).toHaveURL(/#\/login\//)
  // The mouse has held the toast open, so it can only have been closed by the sign-out that
  // worked.
  await expect(failure).toBeHidden()
})

test('the back key cancels a box before anything else', async ({ page, site }) => {
  await signedIn(page, site)
  await page.goto('./#/set/')
  await press(page, '更多')
  await press(page, '注销账号（删除账号）')
  await page.getByLabel('验证码').fill(await lastCode(page, site))
  await press(page, '确定注销')
  const question = page.getByText('确定要注销！')
  await expect(question).toBeVisible()
  // The first press closes both the question and the dialog below it but stays on the settings;
  // the second leads home.
  await backKey(page)
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page).toHaveURL(/#\/set\/$/)
  await backKey(page)
  await expect(credit(page)).toBeVisible()
  // The service's own record shows that cancelling came before any deletion.
  expect(await (await page.request.get(`${site.service}demo/state`)).text()).not.toContain('account deleted')
})

test('on iOS the feedback waits for a parent; a wrong answer opens nothing', async ({ page, site }) => {
  await signedIn(page, site)
  await page.goto('./?platform=ios#/set/')
  await press(page, '投诉与建议')
  for (const key of ['1', '确定']) await press(page, key)
  await expect(page.locator('output')).toBeEmpty()
  // The position in the string is the digit: 叁 stands at index 3, so key 3 is pressed.
  for (const numeral of await page.locator('.asked').innerText())
    await press(page, String('零壹贰叁肆伍陆柒捌玖'.indexOf(numeral)))
  // The right digits alone open nothing; they have to be confirmed.
  await expect(page.getByLabel('标题：')).toBeHidden()
  await press(page, '确定')
  await expect(page.getByLabel('标题：')).toBeVisible()
})

test('a picture of the device becomes the portrait', async ({ page, site }) => {
  await signedIn(page, site, 'demo2')
  await page.goto('./#/set/')
  const portrait = page.locator('.profile .portrait')
  // The portrait's own screenshot serves as the picture to upload, so no image file is needed.
  const buffer = await portrait.screenshot()
  await press(page, '更换头像')
  await press(page, '本地图片')
  await page.getByLabel('本地图片').setInputFiles({ name: 'me.png', mimeType: 'image/png', buffer })
  await expect(page.locator('.preview')).toHaveAttribute('src', /^data:image\/png/)
  await press(page, '确定')
  await expect(portrait).not.toHaveAttribute('src', /avatar\/robot/)
})

test('on a contest list the back key does the same, however it was opened', async ({ page, site }) => {
  await onPhone(page)
  await signedIn(page, site)
  await page.goto('./')
  await press(page, '赛事练功通道')
  // The first pass meets the list as opened from the home screen, the second as reopened by the
  // back key from a contest. In both, the key must leave the app.
  for (const isReopened of [false, true]) {
    await expect(page.getByRole('dialog', { name: '赛事练功通道' })).toBeVisible()
    await backKey(page)
    await expect(page.locator('.exited')).toBeVisible()
    if (isReopened) return
    // Without this the second pass would find the mark of the first and prove nothing.
    await page.evaluate(() => document.body.classList.remove('exited'))
    await button(page, '进入').first().tap()
    await expect(page.getByText('练功通道', { exact: true })).toBeVisible()
    await backKey(page)
  }
})

test('a class that fails to load leaves the card whole, is told once, and comes by itself', async ({
  page,
  site,
}) => {
  await signedIn(page, site)
  await order(page, site, 'fault', { kind: 'fail', path: 'vorpex/class', times: '2' })
  await page.addInitScript(() => {
    // A toast that is told again counts up in a badge.
    const note = () => document.querySelector('.el-message__badge') && document.body.classList.add('repeated')
    // Watches the document because the body may not exist yet when the script runs.
    new MutationObserver(note).observe(document, { childList: true, subtree: true })
  })
  await page.goto('./')
  // While the class is lacking the card says 200 points; the change to 100 shows that it came
  // without a reload. The longer timeout leaves room for the page's own attempts.
  await expect(page.getByText('还差 200 积分到下一阶段')).toBeVisible()
  await expect(credit(page)).toBeVisible({ timeout: 40_000 })
  await expect(page.locator('.repeated')).toHaveCount(0)
})

test('on a phone the speeds fit, a scroll changes none, and the settings show that they go on', async ({
  page,
  site,
}) => {
  await page.setViewportSize({ width: 844, height: 390 })
  await signedIn(page, site)
  await page.goto('./')
  await press(page, '题目速度')
  await press(page, '编辑')
  // No difference between the two heights means that the list fits without scrolling.
  expect(await page.locator('.dialog .content').evaluate(list => list.scrollHeight - list.clientHeight)).toBe(
    0,
  )
  // Presses on the plus button but lets go elsewhere, as a scrolling finger does; the speed must
  // stay at 0.4.
  await button(page, '+').first().hover()
  await page.mouse.down()
  await page.mouse.move(400, 300)
  await page.mouse.up()
  await expect(page.locator('output').first()).toHaveText('0.4秒')
  await backKey(page)
  await press(page, '设 置')
  // The hint is opaque while more settings lie below, and fades once the panel is scrolled to its
  // end.
  await expect(page.locator('.hint')).toHaveCSS('opacity', '1')
  await button(page, '退出登录').scrollIntoViewIfNeeded()
  await page.locator('.panel').evaluate(panel => panel.scrollBy(0, 1000))
  await expect(page.locator('.hint')).toHaveCSS('opacity', '0')
})

test.describe('WeChat', () => {
  async function agree(page: Page, answer: { code: string; state?: string }): Promise<void> {
    await onPhone(page, answer)
    // Fetches the real settings and appends one line that turns WeChat sign-in on. It has to be
    // routed before the page is opened.
    await page.route('**/settings.js', async route => {
      const body = `${await (await route.fetch()).text()};pageSettings.wechatLogin = true`
      await route.fulfill({ contentType: 'text/javascript', body })
    })
    await page.goto('./#/login/')
    await press(page, '用微信登录')
  }

  test('an answer to another question is refused', async ({ page }) => {
    // The state differs from the one the page sent, so the answer can't belong to its question.
    await agree(page, { code: 'demo', state: '123' })
    await expect(page.getByText('微信授权无效')).toBeVisible()
    await expect(page).toHaveURL(/#\/login\//)
  })

  test('a new account proves a phone, joins the student’s own, and signs in at once from then on', async ({
    page,
    site,
  }) => {
    await agree(page, { code: 'fresh' })
    await page.getByLabel('手机号').fill('13800000009')
    await page.getByLabel('验证码').fill(await lastCode(page, site))
    await press(page, '确定')
    await page.getByLabel('帐号').fill('demo2')
    await page.getByLabel('密码').fill(site.demoPassword)
    await press(page, '确定')
    await press(page, '设 置')
    await press(page, '退出登录')
    // Neither phone nor password is asked for this time: the link made above has to be enough.
    await press(page, '用微信登录')
    await expect(page.getByText('周子航')).toBeVisible()
  })
})

test('a game of the catalogue shows its result, is played again, and leaves', async ({ page }) => {
  await page.goto('workbench/?open=shell/unopened/homeGame&bare')
  // Three levels deep: the workbench frames the shell, and the shell frames the game.
  const shell = page.frameLocator('iframe')
  const game = shell.frameLocator('iframe').first()
  await game.getByText('End with a result').tap()
  await shell.getByRole('button', { name: '再做一次' }).tap()
  await expect(game.locator('output')).toHaveText('doAgain')
  await expect(shell.getByRole('dialog')).toHaveCount(0)
  await game.getByText('Open another game').tap()
  // The second game lies over the first in a frame of its own; leaving it must remove that frame
  // alone.
  await shell.locator('iframe').nth(1).contentFrame().getByText('Leave').tap()
  await expect(shell.locator('iframe')).toHaveCount(1)
  await game.getByText('Leave').tap()
  await expect(shell.locator('iframe')).toBeHidden()
})
