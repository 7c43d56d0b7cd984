import { resolve } from 'node:path'
import { build, type Plugin } from 'vite'
import { browserFloor } from './floor/floor.ts'

const addresses = ['android', 'ios'].map(platform => `phone/${platform}/1.0.0/bridge.js`)

/** The browser's stand-in for a phone, as one plain script. */
async function standIn(): Promise<string> {
  const entry = resolve(import.meta.dirname, '../phone/index.ts')
  const built = await build({
    configFile: false,
    logLevel: 'warn',
    publicDir: false,
    plugins: [browserFloor()],
    build: { write: false, lib: { entry, formats: ['iife'], name: 'phoneStandIn' } },
  })
  const [bundle] = [built].flat()
  if (!('output' in bundle)) throw new Error('The stand-in for the phone was not built')
  return bundle.output[0].code
}

/** A tablet's browser asks for the same bridge as the app does: it gets the stand-in, where an app answers with its own. */
export function phoneBridge(): Plugin {
  return {
    name: 'phone-bridge',
    async generateBundle() {
      const source = await standIn()
      for (const fileName of addresses) this.emitFile({ type: 'asset', fileName, source })
    },
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        if (!addresses.includes(request.url?.slice(1) ?? '')) return next()
        standIn().then(source => response.setHeader('content-type', 'text/javascript').end(source), next)
      })
    },
  }
}
