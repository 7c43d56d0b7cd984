/*
 * Writes the same page twice with different content into a real temporary folder and reads the
 * results back from the disk, finding the versioned name through the written version map.
 */
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { withVersions, writeAll } from './output.ts'

const folder = mkdtempSync(join(tmpdir(), 'assets-'))
afterAll(() => rmSync(folder, { recursive: true }))

const page = (text: string): Map<string, Uint8Array> =>
  withVersions(new Map([['img/up.png', Buffer.from(text)]]), 'game/')
/**
 * Read anew at each call, so it tells the state after the latest `writeAll`.
 */
const versions = (): Record<string, string> =>
  JSON.parse(readFileSync(join(folder, 'game/version.json'), 'utf8'))

test('a changed file gets a new versioned name, and the old one goes', () => {
  writeAll(folder, page('first'))
  const before = versions()['img/up.png']
  expect(before).toMatch(/^img\/up[0-9a-f]{8}\.png$/)
  expect(readFileSync(join(folder, 'game', before), 'utf8')).toBe('first')

  // Belongs to no page, so the next write has to remove it.
  writeFileSync(join(folder, 'game/stray.png'), '')
  writeAll(folder, page('second'))
  const after = versions()['img/up.png']
  expect(after).not.toBe(before)
  expect(readFileSync(join(folder, 'game/img/up.png'), 'utf8')).toBe('second')
  // The slice drops "img/", as the folder lists bare names.
  expect(readdirSync(join(folder, 'game/img')).sort()).toEqual([after.slice(4), 'up.png'].sort())
  expect(readdirSync(join(folder, 'game'))).not.toContain('stray.png')
})
