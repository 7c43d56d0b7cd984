import { type ChildProcess, fork } from 'node:child_process'
import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'
import type { Cache } from './cache.ts'
import { sounds } from './sounds/index.ts'

interface Made {
  path: string
  content?: Uint8Array
  fault?: string
}

/** Makes every sound by path, several at a time in processes of their own: they are sheer computing. */
export async function makeSounds(cache: Cache, sources: string): Promise<Map<string, Uint8Array>> {
  const makers = new Makers()
  try {
    const files = sounds.map(async ({ path }): Promise<[string, Uint8Array]> => {
      return [path, await cache.file(sources + path, () => makers.make(path))]
    })
    return new Map(await Promise.all(files))
  } finally {
    makers.stop()
  }
}

class Makers {
  private readonly processes: ChildProcess[] = []
  private readonly waiting = new Map<string, (made: Made) => void>()
  private next = 0

  make(path: string): Promise<Uint8Array> {
    const maker = this.pick()
    return new Promise((resolve, reject) => {
      this.waiting.set(path, ({ content, fault }) => {
        if (content) resolve(content)
        else reject(new Error(`${path}: ${fault}`))
      })
      maker.send(path)
    })
  }

  stop(): void {
    for (const maker of this.processes) maker.disconnect()
  }

  private pick(): ChildProcess {
    const index = this.next++ % availableParallelism()
    this.processes[index] ??= this.start()
    return this.processes[index]
  }

  private start(): ChildProcess {
    const script = fileURLToPath(new URL('./soundMaker.ts', import.meta.url))
    const maker = fork(script, { execArgv: ['--import', 'tsx'], serialization: 'advanced' })
    maker.on('message', (made: Made) => {
      this.waiting.get(made.path)?.(made)
      this.waiting.delete(made.path)
    })
    maker.on('exit', code => {
      if (!code) return
      for (const [path, settle] of this.waiting) settle({ path, fault: `the maker ended with code ${code}` })
    })
    return maker
  }
}
