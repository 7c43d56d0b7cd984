/*
 * Maps a request's path to bytes and a content type, from disk, from the agreements, from speech
 * or from the stored avatars. Undefined means that there is no such file, and the server then
 * treats the path as a call.
 */
import { readFile } from 'node:fs/promises'
import type { Avatars } from './accounts/Avatars.ts'
import { legalPage, legalTexts } from './data/legal.ts'
import type { StoredFile } from './http/files.ts'
import { clip } from './speech/index.ts'

const html = 'text/html; charset=utf-8'

/** Finds what the service has under a path; the robots' portraits are built with the pages' pictures. */
export async function findFile(path: string, avatars: Avatars): Promise<StoredFile | undefined> {
  if (path === 'demo/') return fromDisk('control/page.html', html)
  // `Object.hasOwn` keeps inherited names such as "constructor" from counting as agreements.
  if (Object.hasOwn(legalTexts, path)) return { bytes: Buffer.from(legalPage(legalTexts[path])), type: html }
  if (/^avatar\/robot\/avatar_[1-7]\.png$/.test(path)) return fromDisk(`../build/assets/${path}`, 'image/png')
  if (path.startsWith('speech/')) return sound(await clip(path))
  return avatars.get(path)
}

async function fromDisk(path: string, type: string): Promise<StoredFile | undefined> {
  try {
    return { bytes: await readFile(new URL(path, import.meta.url)), type }
  } catch {
    // A portrait that has not been built counts as not found.
    return undefined
  }
}

const sound = (bytes: Uint8Array | undefined): StoredFile | undefined => bytes && { bytes, type: 'audio/wav' }
