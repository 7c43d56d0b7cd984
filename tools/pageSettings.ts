import { readFileSync } from 'node:fs'
import type { Connect, Plugin } from 'vite'
import { localSettings } from './localSettings.ts'

/** Answers `settings.js`, which every page loads before its own code, and leaves all else to the next. */
export function answerSettings(servicePort: number | string): Connect.NextHandleFunction {
  const script = `globalThis.pageSettings = ${JSON.stringify(localSettings(servicePort))}\n`
  return (request, response, next) => {
    if (request.url?.split('?')[0] !== '/settings.js') return next()
    response.setHeader('content-type', 'text/javascript')
    response.setHeader('cache-control', 'no-cache')
    response.end(script)
  }
}

/**
 * A page starts with the settings that the shell has kept (`shell/core/start/keepSettings.ts`), without waiting for the
 * line. A first visit loads them before the page's code, and so does a reload, which is to bring what holds now.
 */
const settingsFirst = (toRoot: string): string => `
try {
  if (performance.getEntriesByType('navigation')[0].type !== 'reload')
    pageSettings = JSON.parse(localStorage.getItem('settings ' + new URL('${toRoot}', location).pathname))
} catch (_) {}
if (!window.pageSettings) document.write('<script src="${toRoot}settings.js"><\\/script>')
`

/** Gives the pages their settings, and a build an example of them. */
export function pageSettings(): Plugin {
  return {
    name: 'page-settings',
    transformIndexHtml: (_html, { path }) => {
      const toRoot = '../'.repeat(path.split('/').length - 2) || './'
      return [{ tag: 'script', children: settingsFirst(toRoot), injectTo: 'head-prepend' }]
    },
    generateBundle() {
      const fileName = 'settings.example.js'
      this.emitFile({ type: 'asset', fileName, source: readFileSync(`docs/${fileName}`) })
    },
    configureServer: server => void server.middlewares.use(answerSettings(process.env.SERVICE_PORT ?? 8090)),
  }
}
