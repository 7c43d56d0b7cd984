/*
 * Hands `serve` the build and the page server, which it runs in that order.
 */
import { buildAll } from './freshness.ts'
import { servePages } from './pages.ts'
import { serve } from './serve.ts'

await serve('npm start', buildAll, servePages)
