import { gzipSync } from 'node:zlib'
import type { Plugin } from 'vite'

/** Bytes of compressed script that a page may load before it can start. */
const limit = 350_000

/** Fails the build when a page's first load is too heavy for a school's network. */
export function weightLimit(): Plugin {
  return {
    name: 'weight-limit',
    generateBundle(_options, bundle) {
      const chunks = Object.values(bundle).filter(file => file.type === 'chunk')
      for (const page of chunks.filter(({ isEntry }) => isEntry)) {
        // A set visits what is added to it on the way.
        const loaded = new Set([page])
        for (const { imports } of loaded) {
          for (const chunk of chunks) if (imports.includes(chunk.fileName)) loaded.add(chunk)
        }
        const weight = [...loaded].reduce((sum, { code }) => sum + gzipSync(code).length, 0)
        const told = `The page "${page.name}" first loads ${Math.round(weight / 1000)} kB of compressed script`
        if (weight > limit) this.error(`${told}; ${limit / 1000} kB are allowed.`)
        this.info(told)
      }
    },
  }
}
