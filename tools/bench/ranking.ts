import { slowDownProcessor, withDevice } from './device.ts'
import { frameCosts, reportFrames } from './frames.ts'

const players = 200

/** All classmates answer as fast as they can, and the ranking follows. */
export const run = () =>
  withDevice(players, {}, async ({ browser, page, screen }) => {
    await page.goto('./#/game/exam/?roomId=1001')
    await screen.tap('准备')
    await screen.find('看心算(1/15)')
    await slowDownProcessor(page)
    // The first look at a question is not what is measured here.
    await page.waitForTimeout(1000)
    const costs = await frameCosts(browser, page, () => page.waitForTimeout(10_000))
    console.log(`Live ranking of ${players} players, processor slowed four times:`)
    reportFrames(costs)
  })
