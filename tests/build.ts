import { buildAll } from '../tools/freshness.ts'

/** A single test sees the present pages too. */
export default buildAll
