/*
 * Runs a real build step in a temporary folder and checks when it is repeated: after a change of
 * its environment or a newer source, and not otherwise.
 */
import { mkdtempSync, readFileSync, rmSync, utimesSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, afterEach, expect, test, vi } from 'vitest'
import { build } from './freshness.ts'

const folder = mkdtempSync(join(tmpdir(), 'step-'))
const [result, stamp, source] = ['result', 'stamp', 'source'].map(name => join(folder, name))
afterEach(() => vi.unstubAllEnvs())
afterAll(() => rmSync(folder, { recursive: true }))

test('a step runs again when a source or its environment has changed, and only then', () => {
  // The script appends instead of overwriting, so the file shows how often it ran and with which
  // `HOST`.
  const script = ['-e', `require('fs').appendFileSync(${JSON.stringify(result)}, process.env.HOST + ' ')`]
  const run = (): string => {
    build({ what: 'test', result, stamp, sources: [source], environment: ['HOST'], script })
    return readFileSync(result, 'utf8')
  }
  writeFileSync(source, '')
  vi.stubEnv('HOST', 'one')
  expect(run()).toBe('one ')
  expect(run()).toBe('one ')
  vi.stubEnv('HOST', 'two')
  expect(run()).toBe('one two ')
  expect(run()).toBe('one two ')
  // A date five seconds ahead is certain to be later than the stamp, however quickly the test
  // runs.
  const later = new Date(Date.now() + 5000)
  utimesSync(source, later, later)
  expect(run()).toBe('one two two ')
})
