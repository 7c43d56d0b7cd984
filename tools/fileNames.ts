import { readFileSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin, ResolvedConfig } from 'vite'

const gamePages = ['vorpexExam', 'kqrt']
const prefix = 'virtual:file-names/'

/**
 * Asks for the table at once, beside the page's code: nothing else can be loaded without it. A dead connection may
 * swallow the question; the table of the build then takes its place.
 */
const ask = `
fileNamesRequest = new XMLHttpRequest()
fileNamesRequest.open('GET', 'version.json?' + Math.floor(Math.random() * 1e10))
fileNamesRequest.responseType = 'arraybuffer'
fileNamesRequest.timeout = 8000
fileNamesRequest.send()
`

/**
 * A game page finds its pictures and sounds by the names in its `version.json`, so a release holds them under those
 * alone. The table as it was at the build is also a script, for a page whose `version.json` doesn't arrive.
 */
export function fileNames(): Plugin {
  let config: ResolvedConfig
  const table = (folder: string, page: string): string => join(folder, 'game', page, 'version.json')
  return {
    name: 'file-names',
    configResolved(resolved) {
      config = resolved
    },
    transformIndexHtml: (_html, { path }) =>
      gamePages.some(page => path === `/game/${page}/index.html`)
        ? [{ tag: 'script', children: ask, injectTo: 'head-prepend' }]
        : [],
    resolveId: id => (id.startsWith(prefix) ? `\0${id}` : undefined),
    load(id) {
      if (!id.startsWith(`\0${prefix}`)) return undefined
      return `export default ${readFileSync(table(config.publicDir, id.slice(prefix.length + 1)), 'utf8')}`
    },
    writeBundle() {
      if (!config.build.copyPublicDir) return
      for (const page of gamePages) {
        const file = table(config.build.outDir, page)
        for (const plain of Object.keys(JSON.parse(readFileSync(file, 'utf8'))))
          rmSync(join(file, '..', plain))
      }
    },
  }
}
