import type { Connect, Plugin } from 'vite'
import { localSettings } from '../common/settings.ts'

/** Answers `settings.js`, which every page loads before its own code, and leaves all else to the next. */
export function answerSettings(servicePort: number | string): Connect.NextHandleFunction {
  const script = `globalThis.pageSettings = ${JSON.stringify(localSettings(servicePort))}\n`
  return (request, response, next) => {
    if (request.url?.split('?')[0] !== '/settings.js') return next()
    response.setHeader('content-type', 'text/javascript')
    response.setHeader('cache-control', 'no-store')
    response.end(script)
  }
}

/** Makes the pages load their settings first. */
export function pageSettings(): Plugin {
  return {
    name: 'page-settings',
    transformIndexHtml: (_html, { path }) => {
      const toRoot = '../'.repeat(path.split('/').length - 2) || './'
      return [{ tag: 'script', attrs: { src: `${toRoot}settings.js` }, injectTo: 'head-prepend' }]
    },
    configureServer: server => void server.middlewares.use(answerSettings(process.env.SERVICE_PORT ?? 8090)),
  }
}
