import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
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

  /** Forgets what no build has asked for since this cache was opened. */
  prune(): void {
    for (const name of readdirSync(this.folder)) {
      if (!this.used.has(name)) rmSync(join(this.folder, name), { recursive: true })
    }
  }

  private keep(folder: string, files: Files): void {
    // Written aside first: a build that is stopped halfway leaves no half entry.
    const aside = `${folder}.part`
    rmSync(aside, { recursive: true, force: true })
    mkdirSync(aside, { recursive: true })
    for (const [name, bytes] of files) writeFileSync(join(aside, name), bytes)
    renameSync(aside, folder)
  }
}

export const hash = (content: string | Uint8Array): string =>
  createHash('sha256').update(content).digest('hex').slice(0, 32)
