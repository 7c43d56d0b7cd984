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

/** The shell starts with the settings that it has kept (`shell/core/start/keepSettings.ts`), without waiting for the line. */
const keptSettings = `JSON.parse(localStorage.getItem('settings ' + new URL('.', location).pathname))`

/**
 * A page in a frame has those of the page around it. Whoever has none yet loads them before the page's code, and so
 * does a reload (type 1), which is to bring what holds now; if there are none, it goes on with those it has. Meanwhile
 * the page shows its opening.
 */
const settingsFirst = (path: string): string => `
try {
  pageSettings = ${path === '/index.html' ? keptSettings : 'parent.pageSettings'}
} catch (_) {}
if (!window.pageSettings || performance.navigation.type === 1)
  document.write('<script defer src="${'../'.repeat(path.split('/').length - 2)}settings.js"><\\/script>')
`

/** Gives the pages their settings, and a build an example of them. */
export function pageSettings(): Plugin {
  return {
    name: 'page-settings',
    transformIndexHtml: (_html, { path }) => [
      { tag: 'script', children: settingsFirst(path), injectTo: 'head-prepend' },
    ],
    generateBundle() {
      const fileName = 'settings.example.js'
      this.emitFile({ type: 'asset', fileName, source: readFileSync(`docs/${fileName}`) })
    },
    configureServer: server => void server.middlewares.use(answerSettings(process.env.SERVICE_PORT ?? 8090)),
  }
}
