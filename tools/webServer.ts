import { readFileSync, type Stats } from 'node:fs'
import type { ServerResponse } from 'node:http'
import { extname, join } from 'node:path'
import { brotliCompressSync, constants, gzipSync } from 'node:zlib'

/** Names that change with their content: the scripts', and those that end in eight digits of a hash. */
const versioned = /^\/code\/|^\/game\/.*[0-9a-f]{8}\.\w+$/

const packable = new Set(['.html', '.js', '.css', '.json', '.svg', '.ttf', '.atlas'])

/** As hard as a server works that packs on the way. */
const effort = { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } }
const packers = {
  br: (file: Buffer) => brotliCompressSync(file, effort),
  gzip: (file: Buffer) => gzipSync(file),
}

/** Packed files by packer, path and age. */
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
    const encoding = (['br', 'gzip'] as const).find(name => String(accepted).includes(name))
    if (range || !encoding) return

    const key = `${encoding} ${file} ${mtimeMs}`
    const content = packed.get(key) ?? packers[encoding](readFileSync(file))
    packed.set(key, content)
    response.setHeader('content-encoding', encoding)
    response.setHeader('content-length', content.length)
    // The packed content takes the place of the file that is about to be sent.
    response.once('pipe', source => {
      source.unpipe(response)
      response.end(content)
    })
  }
