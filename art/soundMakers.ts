/*
 * Makes all sound files with a pool of child processes. makeSounds starts one task for each path
 * and gives the cache a function that asks the pool, which queues orders until a maker is free. A
 * maker has one order at a time, because its answer carries no path to tell orders apart.
 */
import { type ChildProcess, fork } from 'node:child_process'
import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'
import type { Cache } from './cache.ts'
import type { Recipe } from './recipe.ts'
import { sounds } from './sounds/index.ts'

/** A maker's answer: the finished file, or what went wrong. */
interface Made {
  content?: Uint8Array
  fault?: string
}

interface Order {
  path: string
  done(made: Made): void
}

/** Makes every sound by path, several at a time in processes of their own: they are sheer computing. */
export async function makeSounds(cache: Cache, sources: string): Promise<Map<string, Uint8Array>> {
  const makers = new Makers()
  // What both game pages play is made once.
  const made = new Map<Recipe['make'], Promise<Uint8Array>>()
  try {
    const files = sounds.map(async ({ path, make }): Promise<[string, Uint8Array]> => {
      // No await comes between get and set, so a second path with the same make finds the first
      // one's promise, even while that sound is still being made.
      const content = made.get(make) ?? cache.file(sources + path, () => makers.make(path))
      made.set(make, content)
      return [path, await content]
    })
    return new Map(await Promise.all(files))
  } finally {
    // This is needed after a failure too: children still connected would keep the program from
    // ending.
    makers.stop()
  }
}

/** Each needs seconds before its first sound, and pictures are drawn meanwhile. */
const mostMakers = Math.ceil(availableParallelism() / 2)

class Makers {
  private readonly idle: ChildProcess[] = []
  private readonly all: ChildProcess[] = []
  private readonly waiting: Order[] = []

  make(path: string): Promise<Uint8Array> {
    return new Promise((resolve, reject) => {
      const done = ({ content, fault }: Made): void =>
        content ? resolve(content) : reject(new Error(`The sound ${path} could not be made: ${fault}`))
      this.waiting.push({ path, done })
      this.handOut()
    })
  }

  stop(): void {
    for (const maker of this.all) maker.kill()
  }

  private handOut(): void {
    // start returns undefined at the limit; the order then stays in waiting until a maker's answer
    // calls handOut again.
    const maker = this.idle.pop() ?? this.start()
    const order = maker && this.waiting.shift()
    if (!order) {
      if (maker) this.idle.push(maker)
      return
    }
    const ended = (code: number | null): void => order.done({ fault: `its maker ended with code ${code}` })
    maker.once('exit', ended)
    maker.once('message', (made: Made) => {
      // Without this, listeners of finished orders would pile up on a maker that is used again.
      maker.off('exit', ended)
      order.done(made)
      this.idle.push(maker)
      this.handOut()
    })
    maker.send(order.path)
  }

  private start(): ChildProcess | undefined {
    if (this.all.length >= mostMakers) return undefined
    const script = fileURLToPath(new URL('./soundMaker.ts', import.meta.url))
    // Advanced serialization carries a Uint8Array as such; JSON would turn it into a plain object.
    const maker = fork(script, { execArgv: ['--import', 'tsx'], serialization: 'advanced' })
    this.all.push(maker)
    return maker
  }
}
