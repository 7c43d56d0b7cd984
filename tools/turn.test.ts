/*
 * Tests `inTurn` with real processes: three run the same script at once in a temporary folder, and
 * the log they share shows whether their work overlapped.
 */
import { execFile, spawnSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { afterAll, expect, test } from 'vitest'

const folder = mkdtempSync(join(tmpdir(), 'turn-'))
afterAll(() => rmSync(folder, { recursive: true }))

/**
 * The pause between the two words gives another process time to write in between, if turns were
 * not kept.
 */
const command = `
  import { appendFileSync } from 'node:fs'
  import { inTurn } from ${JSON.stringify(new URL('./turn.mjs', import.meta.url).href)}
  inTurn(() => {
    appendFileSync('log', 'begins ')
    Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 50)
    appendFileSync('log', 'ends ')
  })
`

test('commands that start at the same moment build one after the other, also after one that was broken off', async () => {
  mkdirSync(join(folder, 'build'))
  // This process has ended once `spawnSync` returns, so its number makes the note one that was
  // left behind.
  const { pid } = spawnSync(process.execPath, ['-e', ''])
  writeFileSync(join(folder, 'build/turn'), String(pid))
  const start = () =>
    promisify(execFile)(process.execPath, ['--input-type=module', '-e', command], { cwd: folder })
  await Promise.all([start(), start(), start()])
  // Overlapping work would put two `begins` in a row.
  expect(readFileSync(join(folder, 'log'), 'utf8')).toBe('begins ends '.repeat(3))
})
