// A new thread knows no TypeScript until it is told.
import { register } from 'tsx/esm/api'

register()
await import('./engine.ts')
