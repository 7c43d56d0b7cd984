/*
 * Opens the workbench in a browser to find its entries and to take their pictures. `listEntries`
 * reads the entries off the links of the workbench page; `visit` takes one of them, waits until it
 * has settled, saves a picture or a film of it, and returns its faults as sentences. Both go
 * through `withPage`, which starts a site and a browser context for that one call and closes them
 * again, also when the call fails.
 */
import type { Browser, Page } from 'playwright'
import sharp from 'sharp'
import { stringify } from '../../common/url.ts'
import { startSite } from '../../tests/site.ts'

export interface Listed {
  id: string
  title: string
  group: string
  /**
   * Milliseconds from the page's `data-state` to the first picture.
   */
  settle: number
}

export interface Visit extends Listed {
  picture: string
  /**
   * Empty when nothing went wrong; the tour counts an entry as failed otherwise.
   */
  faults: string[]
}

export interface Look {
  viewport: { width: number; height: number }
  lang: string | undefined
  theme: string | undefined
  /**
   * Number of pictures; with 1 the file holds a single one, unjoined.
   */
  film: number
  step: number
}

/**
 * Milliseconds that Playwright waits for a step; the first picture that shows something gets half
 * of that.
 */
const patience = 60_000
const usualSettle = 700
/** A picture whose colours stray less than this from their mean shows nothing. */
const leastDeviation = 2

/** Each page has a service of its own, so that no entry meets another in a room. */
async function withPage<Result>(
  browser: Browser,
  viewport: Look['viewport'] | undefined,
  use: (page: Page) => Promise<Result>,
): Promise<Result> {
  const site = await startSite()
  const context = await browser.newContext({ baseURL: site.address, viewport, hasTouch: true })
  context.setDefaultTimeout(patience)
  try {
    return await use(await context.newPage())
  } finally {
    await context.close()
    await site.close()
  }
}

export const listEntries = (browser: Browser): Promise<Listed[]> =>
  withPage(browser, undefined, async page => {
    page.on('pageerror', console.error)
    await page.goto('workbench/')
    await page.waitForSelector('a[data-id]')
    // The callback runs inside the page, where this module's constants don't exist, so
    // `usualSettle` is handed over as an argument.
    return page.$$eval(
      'a[data-id]',
      (links, usual) =>
        links.map(link => ({
          id: link.dataset.id ?? '',
          title: link.textContent ?? '',
          group: link.closest('section')?.querySelector('h2')?.textContent ?? '',
          settle: Number(link.dataset.settle ?? usual),
        })),
      usualSettle,
    )
  })

/** Opens an entry and saves its picture; tells what was wrong with it. */
export const visit = (browser: Browser, entry: Listed, file: string, look: Look): Promise<string[]> =>
  withPage(browser, look.viewport, async page => {
    // A Set, so that a fault that repeats, such as a file missing at each request, is told once.
    const faults = new Set<string>()
    page.on('pageerror', error => faults.add(`Page error: ${error.stack || error.message}`))
    page.on('response', response => {
      if (response.status() === 404) faults.add(`Missing file: ${new URL(response.url()).pathname}`)
    })
    // What fails in here becomes a fault of this entry instead of an exception, which would end
    // the whole tour.
    try {
      await page.goto(
        stringify('workbench/', { open: entry.id, bare: '', lang: look.lang, theme: look.theme }),
      )
      await page.waitForSelector('html[data-state]')
      await page.waitForTimeout(entry.settle)
      const pictures = [await firstPicture(page)]
      while (pictures.length < look.film) {
        await page.waitForTimeout(look.step)
        pictures.push(await page.screenshot({ type: 'jpeg' }))
      }
      // A film is joined two to a row with 6 pixels between: five pictures take three rows.
      await (pictures.length > 1
        ? sharp(pictures, { join: { across: 2, shim: 6 } })
        : sharp(pictures[0])
      ).toFile(file)
    } catch (failure) {
      faults.add(String(failure))
    }
    return [...faults]
  })

/** A busy machine draws late: a screen is empty only if it stays so. */
async function firstPicture(page: Page): Promise<Buffer> {
  // Tries again every 300 ms for at most 30 seconds; one colour channel with enough deviation will
  // do.
  for (const end = Date.now() + patience / 2; Date.now() < end; await page.waitForTimeout(300)) {
    const picture = await page.screenshot({ type: 'jpeg', quality: 90 })
    const { channels } = await sharp(picture).stats()
    if (channels.some(({ stdev }) => stdev >= leastDeviation)) return picture
  }
  throw new Error('The screen is empty')
}
