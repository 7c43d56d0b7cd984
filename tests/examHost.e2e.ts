import type { Page } from '@playwright/test'
import { expect, press, signedIn, test } from './fixture.ts'

/** A game page that notes what it hears, and answers while it is told to. */
const standIn = `<!doctype html><body style="background: #0a1f34"><script>
  var heard = [], waiting = [], isWilling = false
  function send(method, param) { parent.postMessage({ method, param, id: String(Math.random()).slice(2) }, '*') }
  function answer() {
    isWilling = true
    while (waiting.length) parent.postMessage({ method: '', id: waiting.shift() }, '*')
  }
  addEventListener('message', ({ data }) => {
    if (!data.method) return
    heard.push([data.method, data.param])
    waiting.push(data.id)
    if (isWilling) answer()
  })
</script>`

/** Runs code in the game page. */
async function tell(page: Page, code: string): Promise<unknown> {
  const frame = await (await page.waitForSelector('iframe')).contentFrame()
  await frame?.waitForFunction('window.answer')
  return frame?.evaluate(code)
}
const heard = (page: Page) => tell(page, 'heard') as Promise<[method: string, param: unknown][]>
const veil = (page: Page) => page.locator('.launch')

test.beforeEach(async ({ page, site }) => {
  // The route has to be in place before a test navigates, or the real game page would load.
  await page.route('**/game/vorpexExam/index.html?*', route =>
    route.fulfill({ contentType: 'text/html', body: standIn }),
  )
  await signedIn(page, site)
})

test('a game gets its questions and settings, then starts', async ({ page }) => {
  await page.goto('./#/game/exam/?roomId=1001')
  await tell(page, 'send("loaded")')
  const handedOver = [
    ['setQuestions', '[]'],
    ['setTemplates', '[]'],
  ]
  // Both messages go out although neither has been answered yet, while `init` must wait for the
  // replies.
  await expect.poll(() => heard(page)).toEqual(handedOver)
  await expect(veil(page)).toBeVisible()
  // Replies to the two waiting messages, and from here on to each new one as it comes.
  await tell(page, 'answer()')
  const start = { chapterName: ' ', html5Audio: 0, userId: 2001, speedConfig: '' }
  await expect.poll(() => heard(page)).toEqual([...handedOver, ['init', start]])
  await expect(veil(page)).toBeHidden()

  await tell(page, 'send("hideCloseBtn")')
  await expect(page.getByRole('button', { name: '返回' })).toBeHidden()
  await tell(page, 'send("showCloseBtn")')
  await press(page, '返回')
  await press(page, '退出')
  await expect(page).toHaveURL(/#\/$/)
})

test('a contest’s room starts with the student’s own speeds, not with those left on the tablet', async ({
  page,
}) => {
  // Left under the id of the contest that is opened next, so the shell would find these speeds if
  // it looked there first.
  await page.addInitScript(() => localStorage.setItem('speedConfig-300', '{"another":1}'))
  await page.goto('./#/game/exam/?roomId=638&matchId=300')
  // `answer()` comes first, so each message is answered at once and the exchange runs through to
  // `init`, the third one.
  await tell(page, 'answer(), send("loaded")')
  await expect.poll(() => heard(page)).toHaveLength(3)
  expect(await heard(page)).toMatchObject({
    2: ['init', { speedConfig: expect.stringContaining('个人挑战赛') }],
  })
})

test('a practice whose page hangs is loaded anew; leaving it is asked first', async ({ page }) => {
  await page.goto('./#/demonstrate/?id=133')
  await press(page, '心算三项 低年级组')
  await press(page, '听心算')
  const first = await page.locator('iframe').getAttribute('src')
  expect(first).toContain('&demokey=p-133-22-2&mode=test&')
  await press(page, '重新加载')
  // A changed `src` is the proof of a new load, which is why the first one was read before the
  // tap.
  await expect(page.locator('iframe')).not.toHaveAttribute('src', first ?? '')
  await tell(page, 'answer(), send("loaded")')
  await expect(veil(page)).toBeHidden()
  const [, , [method, param]] = await heard(page)
  expect(method).toBe('setGameParam')
  expect(JSON.parse(String(param))).toMatchObject({ roomName: '心算三项 低年级组', parts: { length: 3 } })

  await press(page, '返回')
  await press(page, '不退出')
  await expect(page.getByRole('dialog')).toBeHidden()
  expect(await heard(page)).toHaveLength(4)
  // While the practice is open, sessionStorage holds the same text that the game was given;
  // leaving must remove it.
  const gameParam = () => page.evaluate(() => sessionStorage.getItem('vorpexGameParam'))
  expect(await gameParam()).toBe(param)
  // The device's back button arrives as this event and must lead to the same question as the
  // button on screen.
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')))
  await press(page, '退出')
  await expect(page).toHaveURL(/#\/demonstrate\/\?id=133$/)
  expect(await gameParam()).toBeNull()
  await expect(page.locator('iframe')).toHaveCount(0)
})

test('swiping back twice in a game asks once, and does not leave the app', async ({ page }) => {
  await page.goto('./')
  await page.getByRole('listitem').filter({ hasText: '三分钟挑战赛' }).getByRole('button').tap()
  await tell(page, 'answer(), send("loaded")')
  await expect(veil(page)).toBeHidden()
  const game = page.url()
  // The second swipe comes while the question may already be open. One tap on the refusal must
  // then close everything and leave the address as it was.
  const swipe = () => page.evaluate(() => window.history.back())
  await swipe()
  await swipe()
  await press(page, '不退出')
  await expect(page.getByRole('dialog')).toBeHidden()
  expect(page.url()).toBe(game)
  await swipe()
  await press(page, '退出')
  await expect(page).toHaveURL(/#\/$/)
})
