/*
 * Measures the waiting room twice: how soon it shows its players when the pictures are cached, and
 * what it costs for each frame when a whole class arrives at once. The second part drives the
 * room's own message handler in the page, first with `leave` and then with `arrive`, so the crowd
 * comes without the site's help.
 */
import type { Device } from './device.ts'
import { slowDownProcessor, withDevice } from './device.ts'
import { frameCosts, reportFrames } from './frames.ts'
import { report } from './report.ts'

const longestStart = 1500
const visits = 5
const players = 60

/** Milliseconds from the frame's address to a room with its players. */
async function visit({ page, screen }: Device): Promise<number> {
  await page.goto('./#/game/exam/?roomId=1001')
  await screen.find('准备')
  await screen.find('胡一鸣')
  const time = await (await screen.frame()).evaluate(() => performance.now())
  // Leaves the document, since the room's address alone would change only the part after the # and
  // load nothing.
  await page.goto('./blank.html')
  return time
}

/** In the page: all classmates leave. */
function leave(): void {
  const room = globalThis.Lib?.page.readyRoom
  // The first student stays. `slice` makes a copy, so the loop is not disturbed if the handler
  // changes the list.
  for (const { id } of room?.student.slice(1) ?? []) room?.webSocketHandle('handlePlayerLeave', id)
}

/** In the page: they come back within a second, and get ready soon after. */
async function arrive(): Promise<void> {
  const room = globalThis.Lib?.page.readyRoom
  for (const { id } of room?.student.slice(1) ?? []) {
    const delay = Math.random() * 1000
    setTimeout(() => room?.webSocketHandle('handlePlayerEntry', id), delay)
    setTimeout(() => room?.webSocketHandle('handlePlayerReady', id, true), delay + 300 * Math.random())
  }
  // The last one is ready after at most 1300 ms, which leaves 700 ms for what is still moving. The
  // trace lasts as long as this promise.
  await new Promise(done => setTimeout(done, 2000))
}

export async function run(): Promise<void> {
  await withDevice(24, { gather: 1 }, async device => {
    // Fills the cache and is not timed.
    await visit(device)
    const times: number[] = []
    for (let i = 0; i < visits; i++) times.push(await visit(device))
    const [, , median] = times.sort((a, b) => a - b)
    console.log('Waiting room, pictures cached:')
    report(median <= longestStart, `${median.toFixed(0)} ms from its address to its players`)
  })

  await withDevice(players, { gather: 1 }, async ({ browser, page, screen }) => {
    await page.goto('./#/game/exam/?roomId=1001')
    await screen.find('胡一鸣')
    const frame = await screen.frame()
    await frame.evaluate(leave)
    await slowDownProcessor(page)
    // Gives the emptied room a second to settle, so that the leaving is not counted with the
    // arrival.
    await page.waitForTimeout(1000)
    const costs = await frameCosts(browser, page, () => frame.evaluate(arrive))
    console.log(`${players} players arrive within a second, processor slowed four times:`)
    reportFrames(costs)
  })
}
