import { buildAssets } from './freshness.ts'
import { serve } from './serve.ts'

buildAssets()
await serve('hot reload')
