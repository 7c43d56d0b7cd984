/*
 * Checks in a real browser that the contest's questions show their operands on time, and what a
 * grid of changing digits costs for each frame. `inExam` puts the game into an iframe of a blank
 * page, starts an exam with one question, and hands the frame to a measurement while the intro
 * still runs. `flashing` compares recorded moments with a computed timetable, while
 * `changingDigits` traces script time. Each call has a browser of its own, so a halved frame rate
 * or a slowed processor ends with it.
 */
import type { Frame } from 'playwright'
import { contestOf } from '../../game/kqrt/model/testing.ts'
import { sums } from '../../workbench/contest/viewsContest.ts'
import { type Device, slowDownProcessor, withDevice } from './device.ts'
import { frameCosts, halveFrames, reportFrames } from './frames.ts'
import { report } from './report.ts'

const count = 20
/**
 * From 1234 to 3343, so that each operand has four digits.
 */
const operands = Array.from({ length: count }, (_, k) => 1234 + 111 * k).join()
/** What the page's own work may add to the wait for a frame. */
const work = 3

/** In the page: it is its own host, and starts an exam whose intro is still to be heard. */
async function startExam([{ questions, templates, bsQuery, init }, disturbMode]: [
  ReturnType<typeof contestOf>,
  number,
]) {
  for (const [key, value] of Object.entries({ questions, templates, bsQuery }))
    sessionStorage.setItem(key, JSON.stringify(value))
  sessionStorage.setItem('gameState', 'practice')
  const { GApi, game } = Object(window)
  await GApi.startContest(init)
  game.screen.disturbMode = disturbMode
}

/** Plays one long question in a run without a group; `measure` begins during its intro. */
function inExam(
  group: string,
  disturbMode: number,
  measure: (device: Device, frame: Frame) => Promise<void>,
  rate = 60,
) {
  return withDevice(1, {}, async device => {
    const { page } = device
    // Scripts of this kind run only in documents loaded later, so it must come before the first
    // address; they run in the iframe too.
    if (rate === 30) await page.addInitScript(halveFrames)
    await page.goto('./blank.html')
    await page.evaluate(() => {
      const style = 'position: fixed; inset: 0; width: 100%; height: 100%; border: 0'
      document.body.innerHTML = `<iframe style="${style}" src="game/kqrt/index.html?platform=browser&mode=exam">`
      // The listener is added in the same step as the iframe, before any message can be delivered,
      // so "loaded" cannot be missed.
      return new Promise(loaded =>
        addEventListener('message', ({ data }) => data?.method === 'loaded' && loaded(0)),
      )
    })
    const [frame] = page.mainFrame().childFrames()
    const contest = contestOf([sums(group, { intervalTime: 0.2 }, operands)], { init: { groupName: '' } })
    await frame.evaluate(startExam, [contest, disturbMode] as Parameters<typeof startExam>[0])
    await measure(device, frame)
  })
}

/** In the page: when each operand came, and when the last one went. */
function recordFlashes(): Promise<number[]> {
  const view = Object(window).game.screen.template.ui
  const times: number[] = []
  return new Promise(done => {
    for (const name of ['restart', 'rendering', 'renderingComplete']) {
      // Replaces the method on this one view but still calls the old one. The time is taken before
      // the call, so the drawing itself does not count. This must be in place before `restart` is
      // called, since that moment is the zero of all the others.
      const step = view[name].bind(view)
      view[name] = (argument: unknown) => {
        times.push(performance.now())
        if (name === 'renderingComplete') done(times.slice(1).map(time => time - times[0]))
        return step(argument)
      }
    }
  })
}

const flashing = (
  group: string,
  { time, gap }: { time: number; gap: number },
  rate: number,
  disturbMode = 0,
) =>
  inExam(
    group,
    disturbMode,
    async (_, frame) => {
      const times = await frame.evaluate(recordFlashes)
      // With 800 ms shown and a gap of 200, the first operand is due at 200 ms, the second at
      // 1200, and the last one goes at 20 * 1000 = 20,000, with no further gap.
      const due = (k: number) => k * (time + gap) + (k < count ? gap : 0)
      const worst = Math.max(...times.map((moment, k) => Math.abs(moment - due(k))))
      console.log(
        `${count} operands of the contest's "${group}"${disturbMode ? ' in flight' : ''}, ${rate} frames a second:`,
      )
      // Twenty operands and the end make 21 moments; one missing or extra would shift the
      // comparison. The limit is one frame and `work`: about 19.7 ms at 60 frames a second, 36.3
      // at 30.
      report(
        times.length === count + 1 && worst <= 1000 / rate + work,
        `${worst.toFixed(1)} ms from its due time at most`,
      )
    },
    rate,
  )

const changingDigits = () =>
  inExam('light', 2, async ({ browser, page }, frame) => {
    // The grid must exist before the trace begins, or ten seconds might pass partly without it.
    await frame.waitForFunction('ObstacleView.instance')
    await slowDownProcessor(page)
    const costs = await frameCosts(browser, page, () => page.waitForTimeout(10_000))
    console.log('The grid of changing digits, processor slowed four times:')
    reportFrames(costs)
  })

/** Whether the contest's questions keep their times. */
export async function run(): Promise<void> {
  await flashing('light', { time: 800, gap: 200 }, 60)
  await flashing('light', { time: 800, gap: 200 }, 30, 4)
  await flashing('beadToDigit', { time: 1000, gap: 0 }, 60)
  await flashing('memory', { time: 1000, gap: 0 }, 30)
  await changingDigits()
}
