import type { Browser, Page } from 'playwright'
import { report } from './report.ts'

/** At 60 frames a second. */
export const frameTime = 1000 / 60
/** One in a hundred may be late: the browser itself now and then tidies up. */
const mostLate = 0.01

/** Prints how many of the frames took too long. */
export function reportFrames(costs: readonly number[]): void {
  const late = costs.filter(cost => cost > frameTime).length
  const line = `${late} of ${costs.length} frames too long; longest ${costs[0].toFixed(1)} ms`
  report(late <= Math.ceil(costs.length * mostLate), line)
}

/** In the page: it gets only every other frame. */
export function halveFrames(): void {
  const request = requestAnimationFrame
  globalThis.requestAnimationFrame = frame => request(() => request(frame))
}

interface TraceEvent {
  name: string
  ph: string
  pid: number
  tid: number
  /** Start and length in microseconds, and the processor time spent meanwhile. */
  ts: number
  dur: number
  tdur: number
  args: { name?: string }
}

const scripts = new Set([
  'FireAnimationFrame',
  'FunctionCall',
  'TimerFire',
  'EvaluateScript',
  'EventDispatch',
])

/**
 * The milliseconds that the page's scripts worked for each frame during an action, the longest first. It counts
 * processor time, so that neither other programs nor the missing graphics card matter.
 */
export async function frameCosts(browser: Browser, page: Page, act: () => Promise<void>): Promise<number[]> {
  const categories = ['toplevel', 'devtools.timeline', 'disabled-by-default-devtools.timeline']
  await browser.startTracing(page, { categories })
  await act()
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(String(await browser.stopTracing()))
  const main = traceEvents.find(({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain')
  const work = traceEvents
    .filter(({ ph, pid, tid }) => ph === 'X' && pid === main?.pid && tid === main.tid)
    .sort((a, b) => a.ts - b.ts)

  const frames = [0]
  let end = 0
  for (const { name, ts, dur, tdur } of work) {
    if (name === 'Commit') frames.push(0)
    // What a script calls is counted with it.
    if (!scripts.has(name) || ts < end) continue
    end = ts + dur
    frames[frames.length - 1] += tdur / 1000
  }
  return frames.sort((a, b) => b - a)
}
