import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { usualDemoPassword } from '../../service/data/people.ts'
import { startService } from '../../service/main.ts'
import { BadLine } from '../../tests/badLine.ts'
import { findShown } from '../../tests/drawnPage.ts'
import { chromiumPath, withoutPixels } from '../chromium.ts'
import { buildRelease } from '../freshness.ts'
import { answerPages, listenLocally } from '../pages.ts'
import { report } from './report.ts'

/** What a student of a full class gets of the school's line: 1.6 Mbit a second, and 150 ms there and back. */
const line = { delay: 75, rate: 200_000 }

const heaviestFirstVisit = 1_250_000
const longestLaterVisit = 1500
const laterVisits = 7
/** Milliseconds in a room, and for all visits together. */
const stay = 3000
const patience = 120_000

const gamePage = '/game/vorpexExam/index.html'

/** A student's first page: it signs in, and soon leads to the room. */
const entrance = (token: string): string => `<script>
  document.cookie = '_tv_token=${token}; path=/'
  localStorage.setItem('termsAgreed', 'true')
  setTimeout(() => { location = '/#/game/exam/?roomId=1001' }, 500)
</script>`

/** Stands in the game page, and tells how many milliseconds after its address a player shows. */
const lookout = `<script>
  const timer = setInterval(() => {
    if (!(${findShown})({ what: '胡一鸣' })) return
    clearInterval(timer)
    fetch('/shown?' + top.performance.now())
    setTimeout(() => { top.location = '/entrance' }, ${stay})
  }, 10)
</script>`

/**
 * The browser runs by itself and the line is one of real connections: a program that is attached to a page
 * costs it some 200 ms on this way. Connections open at once here; where each takes a way there and back, a later
 * visit is about 200 ms longer.
 */
export async function run(): Promise<void> {
  buildRelease()
  const server = await listenLocally(0, createServer())
  const pages = await BadLine.to((server.address() as AddressInfo).port)
  const address = `http://localhost:${pages.port}`
  const demoPassword = usualDemoPassword
  const service = await startService({
    port: 0,
    pageOrigins: [address],
    demoPassword,
    pace: { gather: 1 },
  })
  const calls = await BadLine.to(service.port)
  for (const way of [pages, calls]) way.slowDown(line)
  const query = new URLSearchParams({ name: 'demo', password: demoPassword })
  const { token } = await (await fetch(`http://127.0.0.1:${service.port}/login?${query}`)).json()

  const times: number[] = []
  let weight = 0
  const answer = answerPages(calls.port, 'dist')
  const done = new Promise<void>((resolve, reject) => {
    setTimeout(reject, patience, new Error('The players did not show')).unref()
    server.on('request', (request, response) => {
      const { pathname, search } = new URL(request.url ?? '', address)
      if (pathname === '/shown') {
        weight ||= pages.weight + calls.weight
        times.push(Number(search.slice(1)))
        response.end()
        if (times.length > laterVisits) resolve()
      } else if (pathname === '/entrance' || pathname === gamePage) {
        response.setHeader('content-type', 'text/html; charset=utf-8')
        const page = () => readFileSync(`dist${gamePage}`, 'utf8').replace('<head>', () => `<head>${lookout}`)
        response.end(pathname === '/entrance' ? entrance(token) : page())
      } else answer(request, response)
    })
  })

  const profile = mkdtempSync(join(tmpdir(), 'school-line-'))
  const browser = spawn(
    chromiumPath() ?? '',
    [
      '--headless',
      ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
      ...[withoutPixels, `--user-data-dir=${profile}`, '--window-size=1280,720', '--no-first-run'],
      ...['--disable-background-networking', '--disable-component-update', '--disable-sync'],
      `${address}/entrance`,
    ],
    { stdio: 'ignore', detached: true },
  )
  const ended = once(browser, 'exit')
  const crash = ended.then(([code]) => Promise.reject(new Error(`The browser has ended with ${code}`)))
  try {
    await Promise.race([done, crash])
  } finally {
    // All of its processes.
    if (browser.pid && browser.exitCode === null) process.kill(-browser.pid)
    await ended
    rmSync(profile, { recursive: true, force: true })
    for (const way of [pages, calls]) way.close()
    server.close()
    server.closeAllConnections()
    await service.close()
  }

  const [first, ...later] = times
  console.log("The way to the waiting room on a school's line:")
  const kilobytes = (weight / 1000).toFixed(0)
  report(weight <= heaviestFirstVisit, `${kilobytes} kB at the first visit, in ${first.toFixed(0)} ms`)
  const median = later.sort((a, b) => a - b)[(laterVisits - 1) / 2]
  report(median <= longestLaterVisit, `${median.toFixed(0)} ms at a later one`)
}
