import { createHash } from 'node:crypto'
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs'
import { join } from 'node:path'

type Files = Map<string, Uint8Array>

/** Keeps what was built under a hash of everything that it was built from. */
export class Cache {
  private readonly used = new Set<string>()

  constructor(private readonly folder: string) {
    mkdirSync(folder, { recursive: true })
  }

  async files(sources: string, make: () => Promise<Files>): Promise<Files> {
    const key = hash(sources)
    this.used.add(key)
    const kept = join(this.folder, key)
    if (!existsSync(kept)) this.keep(kept, await make())
    return new Map(readdirSync(kept).map(name => [name, readFileSync(join(kept, name))]))
  }

  async file(sources: string, make: () => Promise<Uint8Array>): Promise<Uint8Array> {
    const files = await this.files(sources, async () => new Map([['file', await make()]]))
    return files.get('file') ?? new Uint8Array()
  }

  /** Forgets what this build has not asked for and no other one has made lately. */
  prune(): void {
    for (const name of readdirSync(this.folder)) {
      const path = join(this.folder, name)
      const age = Date.now() - (statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0)
      if (!this.used.has(name) && age > week) rmSync(path, { recursive: true, force: true })
    }
  }

  private keep(folder: string, files: Files): void {
    // Written aside first: a build that is stopped halfway leaves no half entry, and two at once don't collide.
    const aside = `${folder}.${process.pid}`
    mkdirSync(aside, { recursive: true })
    for (const [name, bytes] of files) writeFileSync(join(aside, name), bytes)
    if (existsSync(folder)) rmSync(aside, { recursive: true })
    else renameSync(aside, folder)
  }
}

const week = 7 * 24 * 3600 * 1000

export const hash = (content: string | Uint8Array): string =>
  createHash('sha256').update(content).digest('hex').slice(0, 32)
