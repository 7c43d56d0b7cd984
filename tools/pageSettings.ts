import { readFileSync } from 'node:fs'
import type { Connect, Plugin } from 'vite'
import { localSettings } from './localSettings.ts'

/** Answers `settings.js`, which every page loads before its own code, and leaves all else to the next. */
export function answerSettings(servicePort: number | string): Connect.NextHandleFunction {
  const script = `globalThis.pageSettings = ${JSON.stringify(localSettings(servicePort))}\n`
  return (request, response, next) => {
    if (request.url?.split('?')[0] !== '/settings.js') return next()
    response.setHeader('content-type', 'text/javascript')
    // A game page asks for them again a few seconds after the shell.
    response.setHeader('cache-control', 'max-age=10')
    response.end(script)
  }
}

/** Makes the pages load their settings first, and gives a build an example of them. */
export function pageSettings(): Plugin {
  return {
    name: 'page-settings',
    transformIndexHtml: (_html, { path }) => {
      const toRoot = '../'.repeat(path.split('/').length - 2) || './'
      return [{ tag: 'script', attrs: { src: `${toRoot}settings.js` }, injectTo: 'head-prepend' }]
    },
    generateBundle() {
      const fileName = 'settings.example.js'
      this.emitFile({ type: 'asset', fileName, source: readFileSync(`docs/${fileName}`) })
    },
    configureServer: server => void server.middlewares.use(answerSettings(process.env.SERVICE_PORT ?? 8090)),
  }
}
