import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright'
import { build, preview } from 'vite'
import type { Comparison } from '../../stage/bench/scene.ts'
import { chromiumPath } from '../chromium.ts'
import { nextFree, portSetting } from '../ports.ts'
import { countObjects } from './memory.ts'
import { report } from './report.ts'

/** What the stage may cost, as a multiple of the same scene on the bare renderer. */
const dearest = 1.25
const screens = 1000

export async function run(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'bench-'))
  const site = { configFile: false, root: 'stage/bench', logLevel: 'warn' } as const
  await build({ ...site, build: { outDir: folder, target: 'es2022', emptyOutDir: true } })
  const port = await nextFree(portSetting('PORT', 8180))
  // Browsers tell the time exactly only to pages that nothing foreign can look into.
  const headers = {
    'Cross-Origin-Opener-Policy': 'same-origin',
    'Cross-Origin-Embedder-Policy': 'require-corp',
  }
  const place = { port, host: '127.0.0.1', headers }
  const server = await preview({ ...site, build: { outDir: folder }, preview: place })
  const browser = await chromium.launch({ executablePath: chromiumPath() })
  try {
    // Few pixels, since without a graphics card the filling of them would drown the rest.
    const page = await browser.newPage({ viewport: { width: 480, height: 270 } })
    page.on('pageerror', error => console.error(error))
    await page.goto(`http://127.0.0.1:${port}/`)
    await page.waitForFunction('window.bench')

    console.log('Script time a frame, on the stage and on the bare renderer:')
    for (const { name, stage, bare } of await page.evaluate<Comparison[]>('bench.compare()')) {
      const ratio = stage / bare
      report(
        ratio <= dearest,
        `${name}: ${stage.toFixed(2)} ms, ${bare.toFixed(2)} ms, ratio ${ratio.toFixed(2)}`,
      )
    }

    const session = await page.context().newCDPSession(page)
    await page.evaluate('bench.changeScreens(100)')
    const before = await countObjects(session)
    await page.evaluate(`bench.changeScreens(${screens})`)
    const kept = (await countObjects(session)) - before
    report(kept < screens, `${screens} screens made and destroyed: ${kept} objects kept`)
  } finally {
    await browser.close()
    await server.close()
    rmSync(folder, { recursive: true, force: true })
  }
}
