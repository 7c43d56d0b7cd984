import { createServer } from 'vite'
import { buildAssets } from './freshness.ts'
import { choosePorts, serve } from './serve.ts'

const ports = await choosePorts('npm run dev')
buildAssets()
await serve(ports, async (port, servicePort) => {
  // The page settings read the port from here.
  process.env.SERVICE_PORT = String(servicePort)
  const server = await createServer({ server: { port, strictPort: true, host: '127.0.0.1' } })
  await server.listen()
})
