/*
 * Plays sums in a browser page and checks that numbers appear, vanish and are spoken when they are
 * due, then measures what frames cost while a distraction runs. Each check builds a block with one
 * question, opens it in a room and takes its measurements once the exam view exists. The timing
 * checks wrap methods inside the page and pass every call on, and their lists of milliseconds are
 * compared with the due times out here.
 */
import type { TemplateSetting } from '../../common/wire/questions.ts'
import { template } from '../../service/data/templates.ts'
import { untimed } from '../../service/rooms/kinds.ts'
import type { BlockPlan } from '../../service/rooms/types.ts'
import { type Device, slowDownProcessor, withDevice } from './device.ts'
import { frameCosts, halveFrames, reportFrames } from './frames.ts'
import { report } from './report.ts'

const flashes = { count: 30, time: 500, interval: 200, firstGap: 10 }
const pause = 500
const pauseTolerance = 50
/** What the page's own work may add to the wait for a frame. */
const work = 3

/**
 * Number k is 1234 + 111 * k, so a count of 3 gives `1234,1345,1456`. With 30 the last is 4453, so
 * all numbers used here have four digits.
 */
const sumOf = (count: number, group: string, setting: Partial<TemplateSetting>): BlockPlan[] => {
  const q = Array.from({ length: count }, (_, k) => 1234 + 111 * k).join()
  return [{ templates: template(group, setting), questions: [{ t: 'plus', q, a: '0' }] }]
}

/** Plays a question in a room; `measure` begins during its notice. */
function inRoom(blocks: BlockPlan[], measure: (device: Device) => Promise<void>, before?: () => void) {
  const use = async (device: Device) => {
    // An init script acts only on pages opened after it was added, so this has to come before
    // `goto`.
    if (before) await device.page.addInitScript(before)
    await device.page.goto('./#/game/exam/?roomId=1001')
    await device.screen.tap('准备')
    // The recorders reach into this view; without it `recordFlashes` would fail at its first
    // `bind`.
    await (await device.screen.frame()).waitForFunction(() => Boolean(globalThis.Lib?.page.exam?.view))
    await measure(device)
  }
  return withDevice(4, { gather: 1, thinking: 3_600_000 }, use, { blocks, kind: untimed() })
}

/** In the page: when each item came and went, in milliseconds from the question's start. */
function recordFlashes(): Promise<number[]> {
  const view = Object(globalThis.Lib?.page.exam?.view)
  const times: number[] = []
  return new Promise(done => {
    for (const name of ['present', 'rendering', 'hideItem', 'renderingComplete']) {
      const step = view[name].bind(view)
      view[name] = (argument: unknown) => {
        // The first entry is the start and is dropped after the others are counted from it. A
        // `hideItem` before the first `rendering` finds at most that one entry and is left out, so
        // comings and goings alternate.
        if (name === 'renderingComplete') done(times.slice(1).map(time => time - times[0]))
        else if (name !== 'hideItem' || times.length > 1) times.push(performance.now())
        return step(argument)
      }
    }
  })
}

async function flashing(rate: 30 | 60): Promise<void> {
  const { count, time, interval, firstGap } = flashes
  const measure = async ({ screen }: Device) => {
    const times = await (await screen.frame()).evaluate(recordFlashes)
    // Even `k` is a coming, odd `k` a going: the first four are due at 10, 510, 710 and 1210 ms.
    const due = (k: number) => firstGap + Math.floor(k / 2) * (time + interval) + (k % 2) * time
    // Too early counts like too late. An empty list gives -Infinity here, which is why the length
    // is checked too. The limit is 19.7 ms at 60 frames a second and 36.3 ms at 30.
    const worst = Math.max(...times.map((moment, k) => Math.abs(moment - due(k))))
    console.log(`${count} flashed numbers at ${rate} frames a second:`)
    report(
      times.length === 2 * count && worst <= 1000 / rate + work,
      `${worst.toFixed(1)} ms from its due time at most`,
    )
  }
  await inRoom(
    sumOf(count, 'light', { time, interval: interval / 1000 }),
    measure,
    rate === 30 ? halveFrames : undefined,
  )
}

/** In the page: the silences after so many clips, in milliseconds. */
function recordPauses(count: number): Promise<number[]> {
  const { narration } = Object(globalThis.Lib?.page.exam?.view)
  const { start } = AudioBufferSourceNode.prototype
  const pauses: number[] = []
  let end: number | undefined
  return new Promise(done => {
    // Not an arrow function, since `this` must be the node that is started.
    AudioBufferSourceNode.prototype.start = function (...args) {
      const now = performance.now()
      // `push` returns the new length, so the promise resolves at the last pause wanted. The first
      // clip has no end before it and adds nothing.
      if (end !== undefined && pauses.push(now - end) === count) done(pauses)
      if (narration.current >= 0) end = now + 1000 * (this.buffer?.duration ?? 0)
      start.apply(this, args)
    }
  })
}

const speaking = () =>
  inRoom(sumOf(6, 'listen', { time: pause }), async ({ screen }) => {
    // Six clips have five pauses between them.
    const pauses = await (await screen.frame()).evaluate(recordPauses, 5)
    const worst = Math.max(...pauses.map(length => Math.abs(length - pause)))
    console.log(`Pauses of ${pause} ms between spoken numbers:`)
    report(worst <= pauseTolerance, `${worst.toFixed(0)} ms off at most`)
  })

const distracting = (disturb: string) =>
  inRoom(sumOf(30, 'light', { time: 1500, interval: 0.2, disturb }), async ({ browser, page, screen }) => {
    // Slowing down only now keeps the loading of the page at full speed. The 30 numbers take about
    // 51 seconds, so the ten measured seconds fall within them.
    await (await screen.frame()).waitForFunction(() => globalThis.Lib?.page.exam?.view?.visible)
    await slowDownProcessor(page)
    const costs = await frameCosts(browser, page, () => page.waitForTimeout(10_000))
    console.log(`The distraction "${disturb}", processor slowed four times:`)
    reportFrames(costs)
  })

/** Whether questions keep their times. */
export async function run(): Promise<void> {
  // One after another, so that no measurement competes with another for the processor.
  await flashing(60)
  await flashing(30)
  await speaking()
  await distracting('digit')
  await distracting('eat')
}
