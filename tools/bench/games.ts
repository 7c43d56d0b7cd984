/*
 * Measures the script time for each frame while several games of the workbench play their
 * liveliest movement. Every entry is loaded on the same slowed page, and its movement is started
 * again from the settings that the game already holds, so loading stays out of the trace.
 */
import type { Frame } from 'playwright'
import { slowDownProcessor, withDevice } from './device.ts'
import { frameCosts, reportFrames } from './frames.ts'

/** As the contest page publishes it. */
declare const game: {
  screen: { template: { ui: { start(setting: unknown): void } }; templateSettings: unknown[] }
}

/** The workbench's entries, how long their movement lasts, and how often it is played. */
const games = [
  { entry: 'schulte', title: '36 cells fly in', ms: 2000, times: 5 },
  { entry: 'point24', title: '30 tiles fall', ms: 10_000, times: 1 },
  { entry: 'lollipopNine', title: 'Nine boxes swap on four lines', ms: 10_000, times: 1 },
]

const restart = (frame: Frame) =>
  frame.evaluate(() => {
    const { template, templateSettings } = game.screen
    template.ui.start(templateSettings[0])
  })

export const run = () =>
  withDevice(1, {}, async ({ browser, page, screen }) => {
    await slowDownProcessor(page)
    for (const { entry, title, ms, times } of games) {
      await page.goto(`./workbench/?open=contest/events/${entry}&bare`)
      await page.waitForSelector('html[data-state]', { timeout: 120_000 })
      // Each address brings a new document, so the frame has to be fetched again for every entry.
      const frame = await screen.frame()
      const costs = await frameCosts(browser, page, async () => {
        // Every entry is traced for about ten seconds: five times 2000 ms, or once 10,000.
        for (let i = 0; i < times; i++) {
          await restart(frame)
          await page.waitForTimeout(ms)
        }
      })
      console.log(`${title}, processor slowed four times:`)
      reportFrames(costs)
    }
  })
