/*
 * Builds the pictures and sounds and prints their count and the seconds taken.
 */
import { buildAssets } from '../art/build.ts'

const started = Date.now()
const count = await buildAssets({ output: 'build/assets', cache: 'build/art' })
console.log(`${count} pictures and sounds are ready (${((Date.now() - started) / 1000).toFixed(1)} s).`)
