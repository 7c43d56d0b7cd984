/*
 * Measures how soon a verdict follows the confirm key, over eight answers in one round. For each,
 * a counter runs in the page while `frameCosts` watches the work; the worst values of both go into
 * the report.
 */
import { withDevice } from './device.ts'
import { frameCosts, frameTime } from './frames.ts'
import { report } from './report.ts'

const answers = 8

/** In the page: how many frames pass from the next tap until a verdict can be seen. */
async function countFrames(): Promise<number> {
  // Runs in the page, so it can't use this module's variables.
  const { exam } = globalThis.Lib?.page ?? {}
  await new Promise(done => addEventListener('pointerup', done, { once: true }))
  // Starts at 1: a verdict seen in the first frame after the tap counts as one frame.
  for (let frames = 1; ; frames++) {
    await new Promise(requestAnimationFrame)
    const { resultRightNode, resultWrongNode } = exam?.view ?? {}
    if (resultRightNode?.visible || resultWrongNode?.visible) return frames
  }
}

/** From the tap on the confirm key to the verdict. */
export const run = () =>
  withDevice(24, { thinking: 3_600_000 }, async ({ browser, page, screen }) => {
    await page.goto('./#/game/exam/?roomId=1001')
    await screen.tap('准备')
    const frame = await screen.frame()
    const frames: number[] = []
    const costs: number[] = []
    for (let i = 1; i <= answers; i++) {
      await screen.find(`看心算(${i}/15)`)
      await screen.tap('7')
      const { x, y } = await screen.placeOf('确定')
      const [longest] = await frameCosts(browser, page, async () => {
        // Not awaited until after the tap: the counter must already listen for `pointerup`, and it
        // ends only once the verdict shows.
        const counted = frame.evaluate(countFrames)
        await page.touchscreen.tap(x, y)
        frames.push(await counted)
      })
      costs.push(longest)
    }
    const most = Math.max(...frames)
    const longest = Math.max(...costs)
    console.log('From the confirm key to the verdict:')
    report(most === 1 && longest <= frameTime, `${most} frame, ${longest.toFixed(1)} ms of work at most`)
  })
