import { createServer, preview } from 'vite'
import { startService } from '../service/main.ts'
import { isFree, nextFree, portSetting } from './ports.ts'

/** Starts the local service and serves the pages beside it until Ctrl+C. */
export async function serve(pages: 'built' | 'hot reload'): Promise<void> {
  const port = portSetting('PORT', 8080)
  if (!(await isFree(port))) stop(`Port ${port} is taken. Choose another one: PORT=${port + 1} npm start`)

  const wanted = portSetting('SERVICE_PORT', 0)
  if (wanted && !(await isFree(wanted)))
    stop(`SERVICE_PORT ${wanted} is taken; leave it out to take a free one.`)
  const servicePort = wanted || (await nextFree(port + 10))

  const demoPassword = process.env.DEMO_PASSWORD || 'abacus'
  await startService({
    port: servicePort,
    pageOrigins: ['localhost', '127.0.0.1', '[::1]'].map(host => `http://${host}:${port}`),
    demoPassword,
  })

  // The page settings read the port from here.
  process.env.SERVICE_PORT = String(servicePort)
  const place = { port, strictPort: true, host: 'localhost' }
  if (pages === 'built') await preview({ preview: place, logLevel: 'warn' })
  else await (await createServer({ server: place, logLevel: 'info' })).listen()

  console.log(`
  The pages:     http://localhost:${port}/
  Sign in as:    demo, password ${demoPassword}
  Codes, rooms:  http://127.0.0.1:${servicePort}/demo/
  To stop:       Ctrl+C
`)
}

function stop(sentence: string): never {
  console.error(sentence)
  process.exit(1)
}
