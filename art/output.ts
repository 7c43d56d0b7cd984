import {
  existsSync,
  linkSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmdirSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs'
import { dirname, join, relative, sep } from 'node:path'
import { hash } from './cache.ts'

/** The path with eight digits of its content's hash before the ending, by which browsers may keep it for ever. */
export function versioned(path: string, content: Uint8Array): string {
  const dot = path.lastIndexOf('.')
  return `${path.slice(0, dot)}${hash(content).slice(0, 8)}${path.slice(dot)}`
}

/** Writes a game page's files under their plain and their versioned names, and the map between the two. */
export function withVersions(files: Map<string, Uint8Array>, folder: string): Map<string, Uint8Array> {
  const all = new Map<string, Uint8Array>()
  const versions: Record<string, string> = {}
  for (const path of [...files.keys()].sort()) {
    const content = files.get(path) ?? new Uint8Array()
    versions[path] = versioned(path, content)
    all.set(folder + path, content)
    all.set(folder + versions[path], content)
  }
  return all.set(`${folder}version.json`, Buffer.from(JSON.stringify(versions)))
}

/** Makes a folder hold exactly these files; those with equal content share their room on the disk. */
export function writeAll(folder: string, files: Map<string, Uint8Array>): void {
  const first = new Map<string, string>()
  for (const [path, content] of files) {
    const file = join(folder, path)
    const key = hash(content)
    const same = first.get(key)
    first.set(key, same ?? file)
    if (existsSync(file) && statSync(file).size === content.length && readFileSync(file).equals(content))
      continue
    mkdirSync(dirname(file), { recursive: true })
    // Put in place in one step, so that a page that loads meanwhile never gets half a file.
    const aside = `${file}.${process.pid}`
    if (same) linkSync(same, aside)
    else writeFileSync(aside, content)
    renameSync(aside, file)
  }
  removeOthers(folder, path => files.has(relative(folder, path).split(sep).join('/')))
}

function removeOthers(folder: string, belongs: (path: string) => boolean): void {
  for (const entry of readdirSync(folder, { withFileTypes: true })) {
    const path = join(folder, entry.name)
    if (entry.isDirectory()) removeOthers(path, belongs)
    else if (!belongs(path)) rmSync(path, { force: true })
  }
  if (readdirSync(folder).length === 0) rmdirSync(folder)
}
