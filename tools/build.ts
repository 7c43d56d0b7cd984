import { buildAll } from './freshness.ts'

buildAll()
