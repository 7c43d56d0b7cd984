import { type BrowserContext, chromium } from 'playwright'
import { DrawnPage } from '../../tests/drawnPage.ts'
import { signedIn, startSite } from '../../tests/site.ts'
import { chromiumPath, withoutPixels } from '../chromium.ts'
import { report } from './report.ts'

/** What a student of a full class gets of the school's line: 1.6 Mbit a second, and 150 ms there and back. */
const line = { offline: false, latency: 150, downloadThroughput: 200_000, uploadThroughput: 200_000 }

const heaviestFirstVisit = 1_200_000
const longestLaterVisit = 1500
const laterVisits = 5

/** From the address of a room until its players show: milliseconds, and bytes that came over the line. */
async function visit(context: BrowserContext): Promise<{ time: number; weight: number }> {
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  let weight = 0
  session.on('Network.loadingFinished', ({ encodedDataLength }) => {
    weight += encodedDataLength
  })
  await session.send('Network.enable')
  await session.send('Network.emulateNetworkConditions', line)
  await page.goto('./#/game/exam/?roomId=1001', { waitUntil: 'commit' })
  const screen = new DrawnPage(page)
  await screen.find('胡一鸣')
  const time = await page.evaluate(() => performance.now())
  await page.close()
  return { time, weight }
}

export async function run(): Promise<void> {
  const site = await startSite({ pace: { gather: 1 } })
  const browser = await chromium.launch({ executablePath: chromiumPath(), args: [withoutPixels] })
  try {
    const context = await browser.newContext({ baseURL: site.address })
    await signedIn(await context.newPage(), site)
    await context.addInitScript(() => localStorage.setItem('termsAgreed', 'true'))
    const { time, weight } = await visit(context)
    console.log("The way to the waiting room on a school's line:")
    const kilobytes = (weight / 1000).toFixed(0)
    report(weight <= heaviestFirstVisit, `${kilobytes} kB at the first visit, in ${time.toFixed(0)} ms`)
    const times: number[] = []
    for (let i = 0; i < laterVisits; i++) times.push((await visit(context)).time)
    const median = times.sort((a, b) => a - b)[(laterVisits - 1) / 2]
    report(median <= longestLaterVisit, `${median.toFixed(0)} ms at a later one`)
  } finally {
    await browser.close()
    await site.close()
  }
}
