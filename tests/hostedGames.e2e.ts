/*
 * Opens a contest view in the workbench, waits for the game inside its frame, then constructs each
 * listed class in that frame and expects it to have a width. The responses recorded on the way
 * show that a background picture is asked for only after that, and that nothing failed.
 */
import { expect, signedIn, test } from './fixture.ts'

test.use({ viewport: { width: 480, height: 270 } })

const names = [
  ...['Ski', 'BigStomachKing', 'DefendCastle', 'Hitmole', 'Link', 'FindFriend'],
  ...['BeadAddDigit', 'DigitChoiceBead', 'DigitDrawBead', 'FormsDrawBead'],
  ...['ListenDrawBead', 'ListenPluckBead', 'ListenBead', 'Watch1'],
  ...['DoubleCal', 'Table', 'Match', 'GameTemplate'],
]

test('a host finds the games and views that no contest makes, and their pictures come when one is made', async ({
  page,
  site,
}) => {
  const asked: string[] = []
  const missing: string[] = []
  // Both listeners are set before the sign-in, so the first requests count too. `missing` collects
  // addresses answered with 400 or more as well as messages of uncaught errors.
  page.on('response', response => {
    asked.push(response.url())
    if (response.status() >= 400) missing.push(response.url())
  })
  page.on('pageerror', error => missing.push(error.message))
  await signedIn(page, site)
  await page.goto('./workbench/?open=contest/views/all&bare')
  const frame = await (await page.waitForSelector('iframe[src*="kqrt"]')).contentFrame()
  // The exam begins when the classes are there.
  await frame?.waitForFunction('globalThis.game?.screen', undefined, { polling: 50 })
  expect(await frame?.evaluate('typeof ui.keyboardUI')).toBe('function')
  const slope = () => asked.some(address => address.includes('deepsea/bg'))
  expect(slope()).toBe(false)
  // Sent as source text because the classes live in the frame. `!(width > 0)` also reports an
  // undefined or NaN width.
  const make = `${JSON.stringify(names)}.filter(name => !(new window[name](game.screen).width > 0))`
  expect(await frame?.evaluate(make)).toEqual([])
  await expect.poll(slope).toBe(true)
  await page.waitForLoadState('networkidle')
  expect(missing).toEqual([])
})
