/*
 * Starts the page, or moves it to another screen, while its bridge, storage, scripts, settings or
 * pictures are missing, late or changed, and checks what the user sees. Routes stand in for the
 * bad line: they are set before the step that asks for the file, and lifted or limited to one use
 * where a later try must succeed. `firstScreen` is the usual sign that a start came through.
 */
import type { Page } from '@playwright/test'
import { localSettings } from '../tools/localSettings.ts'
import { expect, signedIn, signIn, test } from './fixture.ts'

const firstScreen = (page: Page) => page.locator('.root')
/**
 * Has to be called before `goto`, since a route catches only requests that come after it.
 */
const bringBridge = (page: Page, script: string) =>
  page.route('**/phone/android/1.0.0/bridge.js', route =>
    route.fulfill({ contentType: 'text/javascript', body: script }),
  )

test('a phone that never gets ready does not keep the first screen back', async ({ page }) => {
  await page.clock.install({ time: 0 })
  // From here on the page's timers move only with `runFor`. The first screen must still be hidden
  // after 5,000 ms and be there after 9,000 in all.
  await page.clock.pauseAt(1000)
  await bringBridge(page, 'globalThis.phone = { version: "1", isReady: false }')
  await page.goto('./?platform=android')
  await page.clock.runFor(5000)
  await expect(firstScreen(page)).toBeHidden()
  await page.clock.runFor(4000)
  await expect(firstScreen(page)).toBeVisible()
})

test('a browser that refuses its storage still shows the first screen', async ({ page, site }) => {
  await page.addInitScript(() => {
    // The getter throws as soon as the name `localStorage` or `sessionStorage` is read, so even a
    // check whether the storage exists fails, not just a call of `getItem`.
    const refuse = {
      get: () => {
        throw new DOMException('refused', 'SecurityError')
      },
    }
    Object.defineProperties(window, { localStorage: refuse, sessionStorage: refuse })
  })
  await page.goto('./#/login/')
  await expect(page.getByText('个人信息保护指引')).toBeVisible()
  // `signedIn` won't do here, as its script writes to `localStorage`. The page isn't opened again
  // either: the text has to appear in the running page once the cookie is set.
  await page
    .context()
    .addCookies([{ name: '_tv_token', value: await signIn(page, site, 'demo'), url: site.address }])
  await expect(page.getByText('还差 100 积分到下一阶段')).toBeVisible()
})

test('a phone with a broken plugin tells its version, and its back key leaves the app from the sign-in screen', async ({
  page,
}) => {
  // `isReady` is false, so readiness is told by the event, which the timeout puts off until the
  // bridge script has run. The status bar's error must not keep the version from being stored.
  await bringBridge(
    page,
    `globalThis.phone = {
      version: '1',
      isReady: false,
      appVersion: { getVersionNumber: async () => '2.1.0' },
      app: { exit: () => document.body.classList.add('exited') },
      statusBar: { hide() { throw new Error('broken') } },
    }
    setTimeout(() => document.dispatchEvent(new Event('deviceready')))`,
  )
  await page.goto('./?platform=android#/login/')
  await expect(firstScreen(page)).toBeVisible()
  expect(await page.evaluate(() => localStorage.getItem('versionInfo'))).toContain('"app":"2.1.0"')
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')))
  await expect(page.locator('.exited')).toBeVisible()
})

test('without hot updates, newer content comes with a reload between two screens', async ({ page, site }) => {
  await signedIn(page, site)
  await page.goto('./')
  await expect(page.getByRole('button', { name: '设 置' })).toBeVisible()
  // The splash stays while the page's code is missing.
  await page.route('**/code/*.js', route => route.abort())
  // `void` makes the result undefined. Otherwise `evaluate` would wait for the promise of `push`,
  // and the reload would break that wait off.
  await page.evaluate(`
    app.supports.hotWebUpdate = false
    sessionStorage.setItem('findUpdate', 'true')
    void Lib.router.push('/set/')`)
  await expect(page.locator('.splash').getByText('加载中……')).toBeVisible()
  expect(await page.evaluate(() => sessionStorage.getItem('findUpdate'))).toBeNull()
})

test('a page whose code does not arrive says so', async ({ page }) => {
  await page.route('**/code/*.js', route => route.abort())
  await page.goto('./')
  await expect(page.getByText('打不开，请检查网络后重试')).toBeVisible()
  // Lifted before the tap, or the reload would meet the same failure.
  await page.unroute('**/code/*.js')
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect(firstScreen(page)).toBeVisible()
})

test('a screen whose code does not arrive can be loaded again', async ({ page }) => {
  await page.goto('./#/login/')
  await expect(firstScreen(page)).toBeVisible()
  await page.route('**/code/Verify*.js', route => route.abort())
  await page.evaluate(() => {
    location.hash = '#/verify/'
  })
  await expect(page.getByText('页面打不开')).toBeVisible()
  await page.unroute('**/code/Verify*.js')
  // The first screen was visible before, so it proves little by itself; this response shows that
  // the script was fetched again.
  const loaded = page.waitForResponse(/Verify.*\.js$/)
  await page.getByRole('button', { name: '确定' }).click()
  await loaded
  await expect(firstScreen(page)).toBeVisible()
})

test('an address that is changed before the first screen has come is the one that opens', async ({
  page,
  site,
}) => {
  await signedIn(page, site)
  // The promise runs its function at once, so `release` is the real one before any request can be
  // held.
  let release = () => {}
  const released = new Promise<void>(resolve => {
    release = resolve
  })
  await page.route('**/code/Login-*.js', route => released.then(() => route.continue()))
  const asked = page.waitForRequest('**/code/Login-*.js')
  // With "commit", `goto` returns without waiting for the load, which the held script could keep
  // from coming.
  await page.goto('./#/login/', { waitUntil: 'commit' })
  await asked
  await page.evaluate(() => {
    // A change of the hash fires `popstate`. The class shows that the page has had this event
    // before the sign-in script is let through.
    window.addEventListener('popstate', () => document.body.classList.add('changed'))
    location.hash = '#/set/'
  })
  await expect(page.locator('.changed')).toBeAttached()
  release()
  await expect(page.getByRole('heading', { name: '设置' })).toBeVisible()
})

test('whatever the line swallows on the way to a screen, the page shows that it waits, and can be loaded anew', async ({
  page,
  site,
}) => {
  await signedIn(page, site)
  await page.goto('./')
  const again = page.getByRole('button', { name: '重新加载' })
  const settings = page.getByRole('button', { name: '设 置' })
  // The first three are asked for while the page loads, the last only when the settings are
  // opened, hence the two ways to set it off.
  for (const file of ['settings.js', 'code/shell-*.css', 'code/shell-*.js', 'code/Set-*.js']) {
    const isNext = file === 'code/Set-*.js'
    // The handler neither answers nor aborts, so the request hangs without an error. The next one
    // for the same file goes through.
    await page.route(`**/${file}`, () => {}, { times: 1 })
    if (isNext) await settings.click()
    else await page.reload({ waitUntil: 'commit' })
    await expect(page.getByRole('status').first()).toBeVisible()
    // The order matters: at first there is only the waiting sign, and the button comes later,
    // within the time that `expect` allows.
    await expect(again).toBeHidden()
    await expect(again).toBeVisible()
    // The tap comes while the line is away altogether.
    await page.route('./?*', route => route.abort(), { times: 1 })
    // One request for the page fails, and the test doesn't tap twice, so this tap alone must lead
    // to the screen.
    await again.click()
    await expect(isNext ? page.getByRole('heading', { name: '设置' }) : settings).toBeVisible()
  }
})

test('a screen that a new release has replaced opens in the new version', async ({ page }) => {
  await page.goto('./#/login/')
  await expect(firstScreen(page)).toBeVisible()
  // The missing script and the other release in `webVer.json` belong together: in the test above,
  // where only the script fails, the message is "页面打不开" instead.
  await page.route('**/code/Verify*.js', route => route.fulfill({ status: 404 }))
  await page.route('**/webVer.json?*', route => route.fulfill({ json: { err: 0, release: '991231235959' } }))
  await page.evaluate(() => {
    location.hash = '#/verify/'
  })
  await expect(page.getByText('有新版本了')).toBeVisible()
  await page.unroute('**/code/Verify*.js')
  const loaded = page.waitForResponse(/Verify.*\.js$/)
  await page.getByRole('button', { name: '确定' }).click()
  await loaded
})

test('a dialog that a new release has replaced opens in the new version', async ({ page }) => {
  await page.goto('./#/login/')
  await expect(firstScreen(page)).toBeVisible()
  await page.route('**/code/GameResultPanel*', route => route.fulfill({ status: 404 }))
  await page.route('**/webVer.json?*', route => route.fulfill({ json: { err: 0, release: '991231235959' } }))
  const show = () => page.evaluate('Lib.rootView.showGameResultPanel()')
  await show()
  await expect(page.getByText('有新版本了')).toBeVisible()
  await page.unroute('**/code/GameResultPanel*')
  // The wait for the load has to stand before the click. The dialog is then asked for again, as
  // the test needs its script from the reloaded page.
  await Promise.all([page.waitForEvent('load'), page.getByRole('button', { name: '确定' }).click()])
  await expect(firstScreen(page)).toBeVisible()
  const loaded = page.waitForResponse(/GameResultPanel.*\.js$/)
  await show()
  expect((await loaded).ok()).toBe(true)
})

for (const fate of ['lost', 'swallowed'])
  test(`a button whose picture the line has ${fate} shows it after all`, async ({ page, site }) => {
    await signedIn(page, site)
    // For "swallowed" the handler returns false and leaves the request hanging. `times` lets the
    // second try through in both cases.
    await page.route('**/img/back.svg', route => fate === 'lost' && route.abort(), { times: 1 })
    // The load event waits for pictures too, so a swallowed one could hold `goto` back.
    await page.goto('./#/set/', { waitUntil: 'commit' })
    // `naturalWidth` stays 0 while a picture is missing or broken, though its element is there.
    const isDrawn = () =>
      page
        .getByLabel('返回')
        .locator('img')
        .evaluate((img: HTMLImageElement) => img.naturalWidth > 0)
    await expect.poll(isDrawn, { timeout: 40_000 }).toBe(true)
  })

test('a page starts with its last settings, and anew when others hold by now', async ({ page }) => {
  // The way over `blank.html` makes each visit a navigation from another page, not a reload.
  const visit = async () => {
    await page.goto('./blank.html')
    await page.goto('./')
  }
  await visit()
  await expect(firstScreen(page)).toBeVisible()

  // One setting is left out, so the message further down can only come from the new settings, not
  // from the complete ones of the first visit.
  const { legalPrivacyUrl, ...others } = localSettings(1)
  await page.route('**/settings.js', route =>
    route.fulfill({ contentType: 'text/javascript', body: `pageSettings = ${JSON.stringify(others)}` }),
  )
  // No shell would renew those of a game page that is opened by itself.
  await page.goto('./game/kqrt/')
  expect(await page.evaluate(() => globalThis.pageSettings)).toEqual(others)
  await visit()
  await expect(page.getByText('缺少设置：legalPrivacyUrl')).toBeVisible()

  await page.unroute('**/settings.js')
  await visit()
  await expect(firstScreen(page)).toBeVisible()

  // Now `settings.js` gives nothing, and the start has to do with what the visit before has left.
  await page.route('**/settings.js', route => route.fulfill({ status: 404 }))
  await page.reload()
  await expect(firstScreen(page)).toBeVisible()
})

for (const [device, userAgent] of [
  ['a web view', '(Linux; Android 6.0; wv) Chrome/70.0.3538.80 Mobile Safari/537.36'],
  ['an iPad', '(Macintosh; Intel Mac OS X 10_15_6) AppleWebKit/605.1.15 Version/14.1 Safari/605.1.15'],
])
  test.describe(`${device} below the floor`, () => {
    // Only the name changes; the browser still runs the code, so the first start succeeds and
    // brings no message.
    test.use({ userAgent: `Mozilla/5.0 ${userAgent}` })

    test('is told that it is too old, but only when the start fails', async ({ page }) => {
      await page.goto('./')
      await expect(firstScreen(page)).toBeVisible()
      // `a ?! b` is a syntax error in any browser, and so fails as newer syntax does in an old
      // one.
      await page.route('**/code/*.js', route =>
        route.fulfill({ contentType: 'text/javascript', body: 'a ?! b' }),
      )
      await page.reload()
      await expect(page.getByText('版本太旧')).toBeVisible()
    })
  })
