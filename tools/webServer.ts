import { readFileSync, type Stats } from 'node:fs'
import type { ServerResponse } from 'node:http'
import { extname, join } from 'node:path'
import { gzipSync } from 'node:zlib'

/** Names that change with their content: the scripts', and those that end in eight digits of a hash. */
const versioned = /^\/code\/|^\/game\/.*[0-9a-f]{8}\.\w+$/

const packable = new Set(['.html', '.js', '.css', '.json', '.svg', '.ttf', '.atlas', '.ani'])

/** Packed files by path and age. */
const packed = new Map<string, Buffer>()

/**
 * Sends the files of a folder as `docs/release.md` asks of a web server, so that what is measured here is true
 * for a school.
 */
export const likeWebServer =
  (folder: string) =>
  (response: ServerResponse, path: string, { mtimeMs }: Stats): void => {
    if (versioned.test(path)) response.setHeader('cache-control', 'public, max-age=31536000, immutable')
    const file = join(folder, path.endsWith('/') ? `${path}index.html` : path)
    if (!packable.has(extname(file))) return
    response.setHeader('vary', 'accept-encoding')
    const { 'accept-encoding': accepted, range } = response.req.headers
    if (range || !String(accepted).includes('gzip')) return

    const key = `${file} ${mtimeMs}`
    const content = packed.get(key) ?? gzipSync(readFileSync(file))
    packed.set(key, content)
    response.setHeader('content-encoding', 'gzip')
    response.setHeader('content-length', content.length)
    // The packed content takes the place of the file that is about to be sent.
    response.once('pipe', source => {
      source.unpipe(response)
      response.end(content)
    })
  }
