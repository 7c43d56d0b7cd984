import { buildAll } from './freshness.ts'
import { serve } from './serve.ts'

buildAll()
await serve('built')
