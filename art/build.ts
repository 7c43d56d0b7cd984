/*
 * Turns the pages into files on disk. Each page's pictures, atlases and other files are made
 * through one shared cache, side by side with the sounds, and gathered in maps from path to bytes.
 * The sounds are then shared out among the pages, and everything is written in one go. Cache keys
 * are made of source text, so a change in a drawing or in the tools listed here leads to a new
 * entry.
 */
import { readdirSync, readFileSync, statSync } from 'node:fs'
import { join, posix } from 'node:path'
import { atlasPath, pack } from './atlas.ts'
import { Cache } from './cache.ts'
import { type Page, pages } from './index.ts'
import { withVersions, writeAll } from './output.ts'
import type { Animation, Picture } from './picture.ts'
import { render, source } from './render.ts'
import { makeSounds } from './soundMakers.ts'

interface Folders {
  output: string
  cache: string
}

type Files = Map<string, Uint8Array>

/** Builds every page's pictures, atlases, animations and sounds; returns how many files there are. */
export async function buildAssets({ output, cache: kept }: Folders): Promise<number> {
  const cache = new Cache(kept)
  // Sounds are made in processes of their own, and pictures beside them.
  const [sounds, ...built] = await Promise.all([
    makeSounds(cache, fingerprint('art/sounds', 'service/speech')),
    ...pages.map(page => buildPage(page, cache)),
  ])
  const files: Files = new Map()
  for (const [k, page] of pages.entries()) {
    const own = built[k]
    for (const [path, content] of sounds) {
      // A page's own paths are relative to its folder, so the prefix is cut off here; an empty
      // folder cuts nothing.
      if (belongs(path, page)) own.set(path.slice(page.folder.length), content)
    }
    const all = page.folder ? withVersions(own, page.folder) : own
    for (const [path, content] of all) files.set(path, content)
  }
  writeAll(output, files)
  // Comes after the building, since the cache knows an entry as used only once this run has asked
  // for it.
  cache.prune()
  return files.size
}

/** The shell's files lie at the top, each game page's in its own folder. */
const belongs = (path: string, { folder }: Page): boolean =>
  folder ? path.startsWith(folder) : !pages.some(other => other.folder && path.startsWith(other.folder))

async function buildPage(
  { pictures, animations, files, components = {} }: Page,
  cache: Cache,
): Promise<Files> {
  const tools = fingerprint('art/render.ts', 'art/atlas.ts', 'art/likeColours.ts')
  // The files below are known by path alone, so their keys take in the drawing sources to notice a
  // change.
  const drawn = fingerprint('art/draw', 'art/shared')
  const single = pictures.filter(one => !one.atlas)
  const atlases = new Map<string, Picture[]>()
  for (const one of pictures) {
    if (one.atlas) atlases.set(one.atlas, [...(atlases.get(one.atlas) ?? []), one])
  }
  const built = await Promise.all([
    ...single.map(async one => {
      const content = await cache.file(tools + one.path + source(one), () => render(one))
      return new Map([[one.path, content]])
    }),
    ...[...atlases].map(([name, members]) => atlas(name, members, cache, tools)),
    ...files.map(async one => {
      const content = await cache.file(drawn + one.path, () => one.make())
      return new Map([[one.path, content]])
    }),
  ])
  const all: Files = new Map(built.flatMap(part => [...part]))
  for (const one of animations) all.set(one.path, describe(one))
  // A package's description is its atlas together with its components.
  for (const [name, own] of Object.entries(components)) {
    // Each name here needs an atlas among this page's pictures: without one the decoded text is
    // empty and parsing throws.
    const frames = JSON.parse(new TextDecoder().decode(all.get(atlasPath(name))))
    all.set(atlasPath(name), Buffer.from(JSON.stringify({ ...frames, components: own })))
  }
  return all
}

/**
 * `pack` returns bare file names. For 'img/game/castle' it gives 'castle.atlas', which is joined
 * to the folder 'res/atlas/img/game', the very path that `atlasPath` names.
 */
async function atlas(name: string, members: Picture[], cache: Cache, tools: string): Promise<Files> {
  // `trim` is part of the key because it changes how the same drawing is cut.
  const drawings = members.map(one => one.path + (one.trim ?? '') + source(one))
  const packed = await cache.files(tools + name + drawings.join(), () => pack(name, members))
  return new Map(
    [...packed].map(([file, content]) => [posix.join(posix.dirname(atlasPath(name)), file), content]),
  )
}

const describe = ({ path, ...rest }: Animation): Uint8Array => Buffer.from(JSON.stringify(rest))

/** The text of all sources in these files and folders; tests don't change what is built. */
function fingerprint(...paths: string[]): string {
  return paths
    .map(path => {
      // A path that doesn't exist counts as empty text and stops nothing.
      if (!statSync(path, { throwIfNoEntry: false })?.isDirectory()) return read(path)
      return fingerprint(
        ...readdirSync(path)
          .filter(name => !name.includes('.test.'))
          .sort()
          .map(name => join(path, name)),
      )
    })
    .join()
}

const read = (path: string): string =>
  statSync(path, { throwIfNoEntry: false }) ? readFileSync(path, 'utf8') : ''
