import { createServer } from 'vite'
import { buildAssets } from './freshness.ts'
import { serve } from './serve.ts'

await serve('npm run dev', buildAssets, async (port, servicePort) => {
  // The page settings read the port from here.
  process.env.SERVICE_PORT = String(servicePort)
  const server = await createServer({ server: { port, strictPort: true, host: '127.0.0.1' } })
  await server.listen()
})
