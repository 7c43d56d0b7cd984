import { buildAll } from './freshness.ts'
import { servePages } from './pages.ts'
import { choosePorts, serve } from './serve.ts'

const ports = await choosePorts('npm start')
buildAll()
await serve(ports, servePages)
