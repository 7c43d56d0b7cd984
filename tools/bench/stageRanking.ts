import { slowDownProcessor, withDevice } from './device.ts'
import { frameCosts, reportFrames } from './frames.ts'

/** Short windows, so that places change with every refresh. */
const pace = { lead: 2000, window: 5000 }

/** The synchronised stage, with 200 players in its ranking. */
export const run = () =>
  withDevice(1, pace, async ({ browser, page }) => {
    await page.goto('./workbench/?open=contest/sync/crowd&bare')
    await page.waitForFunction('frames[0]?.game?.screen?.rankPanel')
    await slowDownProcessor(page)
    // The panel's first drawing is not what is measured here.
    await page.waitForTimeout(1000)
    const costs = await frameCosts(browser, page, () => page.waitForTimeout(10_000))
    console.log('Ranking of 200 players on the synchronised stage, processor slowed four times:')
    reportFrames(costs)
  })
