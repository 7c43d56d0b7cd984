/*
 * Compares the built scripts and styles with the oldest supported browsers and stops with the
 * names of features that they lack and no exception covers. It reads the build's output, so the
 * pages must have been built before.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { stop } from '../stop.ts'
import { exceptions } from './exceptions.ts'
import { floor } from './floor.ts'
import { aboveFloorInScripts } from './scripts.ts'
import { aboveFloorInStyles } from './styles.ts'

const folder = 'build/pages/code'

const built = (ending: string): string[] =>
  readdirSync(folder)
    .filter(name => name.endsWith(ending))
    .map(name => readFileSync(join(folder, name), 'utf8'))

const allowed = Object.values(exceptions).flat()
const used = [...aboveFloorInScripts(built('.js')), ...aboveFloorInStyles(built('.css'))]
/**
 * Names are compared as whole strings, so an exception must be spelled as the finders write it,
 * such as `.at()`.
 */
const tooNew = used.filter(name => !allowed.includes(name))

if (tooNew.length > 0) {
  stop(`Chrome ${floor.chrome} or Safari ${floor.safari} lacks what the built pages use: ${tooNew.join('  ')}
Do without it, give it a fallback, or say in tools/floor/exceptions.ts why it does no harm.`)
}
