import { readFileSync, writeFileSync } from 'node:fs'
import { Cache, hash } from '../art/cache.ts'
import { pages } from '../art/index.ts'
import { squeezed } from '../art/squeeze.ts'

/** In the release that lies in `dist/`; read from where it was copied, so that nothing is squeezed twice. */
const cache = new Cache('build/art')
for (const { folder, isEarly } of pages) {
  if (!isEarly) continue
  const names: Record<string, string> = JSON.parse(readFileSync(`dist/${folder}version.json`, 'utf8'))
  for (const [path, name] of Object.entries(names)) {
    if (!isEarly(path) || !path.endsWith('.png')) continue
    const picture = readFileSync(`build/assets/${folder}${name}`)
    const small = await cache.file(`squeezed ${hash(picture)}`, () => squeezed(picture))
    writeFileSync(`dist/${folder}${name}`, small)
  }
}
