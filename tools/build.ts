import { buildPages } from './freshness.ts'

buildPages()
