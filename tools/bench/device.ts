import { type Browser, chromium, type Page } from 'playwright'
import { rooms } from '../../service/data/rooms.ts'
import type { Pace } from '../../service/pace.ts'
import type { RoomPlan } from '../../service/rooms/types.ts'
import { DrawnPage } from '../../tests/drawnPage.ts'
import { type Site, signedIn, startSite } from '../../tests/site.ts'
import { chromiumPath, withoutPixels } from '../chromium.ts'

/** A student's phone, signed in, and the site that it speaks to. */
export interface Device {
  browser: Browser
  page: Page
  screen: DrawnPage
  site: Site
}

const student = 2001
const firstClassmate = 3001
/** A cheap phone beside this machine. */
const slowDown = 4

/** In the page: a browser with a program attached hands it every log line, for milliseconds that no phone spends. */
function muteLog(): void {
  console.debug = console.info = () => {}
}

/** Gives a phone to `use` whose one room has so many players, and then puts all away. */
export async function withDevice(
  players: number,
  pace: Partial<Pace>,
  use: (device: Device) => Promise<void>,
  room: Partial<RoomPlan> = {},
): Promise<void> {
  const members = [student, ...Array.from({ length: players - 1 }, (_, i) => firstClassmate + i)]
  const plans = rooms.filter(({ id }) => id === 1001).map(plan => ({ ...plan, members, ...room }))
  const site = await startSite({ pace, rooms: plans })
  const args = ['--autoplay-policy=no-user-gesture-required', withoutPixels]
  const browser = await chromium.launch({ executablePath: chromiumPath(), args })
  try {
    const viewport = { width: 480, height: 270 }
    const page = await browser.newPage({ viewport, hasTouch: true, baseURL: site.address })
    page.on('pageerror', error => console.error(error))
    await page.addInitScript(muteLog)
    await signedIn(page, site)
    await use({ browser, page, screen: new DrawnPage(page), site })
  } finally {
    await browser.close()
    await site.close()
  }
}

/** From now on the page's processor is as slow as a cheap phone's. */
export async function slowDownProcessor(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowDown })
}
