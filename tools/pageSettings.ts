import type { Connect, Plugin } from 'vite'
import { localSettings } from '../shell/core/settings.ts'

/** Where the pages find the service; `npm start` knows the ports only when it runs. */
export function settingsScript(env: NodeJS.ProcessEnv): string {
  const settings = localSettings(env.SERVICE_PORT ?? '8090')
  return `globalThis.pageSettings = ${JSON.stringify(settings)}\n`
}

/** Serves `settings.js`, which every page loads before its own code. */
export function pageSettings(): Plugin {
  const answer: Connect.NextHandleFunction = (request, response, next) => {
    if (request.url?.split('?')[0] !== '/settings.js') return next()
    response.setHeader('content-type', 'text/javascript')
    response.setHeader('cache-control', 'no-store')
    response.end(settingsScript(process.env))
  }
  return {
    name: 'page-settings',
    transformIndexHtml: (_html, { path }) => {
      const toRoot = '../'.repeat(path.split('/').length - 2) || './'
      return [{ tag: 'script', attrs: { src: `${toRoot}settings.js` }, injectTo: 'head-prepend' }]
    },
    configureServer: server => void server.middlewares.use(answer),
    configurePreviewServer: server => void server.middlewares.use(answer),
  }
}
