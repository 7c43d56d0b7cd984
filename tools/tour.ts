import { mkdirSync, rmSync, writeFileSync } from 'node:fs'
import { parseArgs } from 'node:util'
import { chromium } from 'playwright'
import { prepareBrowser } from './browser.ts'
import { chromiumPath } from './chromium.ts'
import { buildAll } from './freshness.ts'
import { gallery } from './tour/gallery.ts'
import { listEntries, type Visit, visit } from './tour/visit.ts'

/** `npm run tour -- word … --size 1024x768 --lang RUS --theme light --film 6 --step 300`: words pick entries by their ids. */
const { values, positionals: words } = parseArgs({
  args: process.argv.slice(3),
  allowPositionals: true,
  options: {
    size: { type: 'string', default: '1280x720' },
    lang: { type: 'string' },
    theme: { type: 'string' },
    /** Pictures of each entry, side by side, and the milliseconds between them. */
    film: { type: 'string', default: '1' },
    step: { type: 'string', default: '400' },
    /** Entries open at a time. */
    workers: { type: 'string', default: '4' },
  },
})

const folder = 'build/tour'
const [width, height] = values.size.split('x').map(Number)
const { lang, theme } = values
const look = {
  viewport: { width, height },
  lang,
  theme,
  film: Number(values.film),
  step: Number(values.step),
}

prepareBrowser()
buildAll()
if (words.length === 0) rmSync(folder, { recursive: true, force: true })
mkdirSync(folder, { recursive: true })

console.log('\n== Tour')
const openBrowser = () =>
  chromium.launch({
    executablePath: chromiumPath(),
    args: ['--autoplay-policy=no-user-gesture-required'],
  })
const lister = await openBrowser()
const isPicked = (id: string) => words.length === 0 || words.some(word => id.includes(word))
const entries = (await listEntries(lister)).filter(({ id }) => isPicked(id))
const visits: Visit[] = []
const left = entries.entries()

/** In a browser of its own: the pages of one would wait for each other's frames, which a single process draws. */
async function work(): Promise<void> {
  const browser = await openBrowser()
  for (const [index, entry] of left) {
    const picture = `${entry.id.replaceAll('/', '-')}.jpg`
    const faults = await visit(browser, entry, `${folder}/${picture}`, look)
    visits[index] = { ...entry, picture, faults }
    console.log(
      `${faults.length > 0 ? '✗' : '✓'} ${folder}/${picture}`,
      ...faults.map(fault => `\n    ${fault}`),
    )
  }
  await browser.close()
}

await Promise.all(Array.from({ length: Number(values.workers) }, work))
await lister.close()
writeFileSync(`${folder}/index.html`, gallery(visits))

const failed = visits.filter(({ faults }) => faults.length > 0).length
console.log(`\nAll pictures: ${folder}/index.html\nTour: ${visits.length - failed} passed, ${failed} failed`)
process.exit(failed > 0 || visits.length === 0 ? 1 : 0)
