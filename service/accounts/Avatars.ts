import { randomBytes } from 'node:crypto'
import type { StoredFile } from '../http/files.ts'
import { Refused } from '../refused.ts'

const side = 250
const kept = 100
const formats = ['jpeg', 'png', 'webp', 'gif']

/** Uploaded portraits, reduced and stored under names of their own. */
export class Avatars {
  private readonly pictures = new Map<string, StoredFile>()

  /** Takes a picture and tells its path. */
  async add(file: File): Promise<string> {
    const path = `avatar/upload/${randomBytes(8).toString('hex')}.jpg`
    this.pictures.set(path, { type: 'image/jpeg', bytes: await reduced(await file.arrayBuffer()) })
    for (const oldest of [...this.pictures.keys()].slice(0, -kept)) this.pictures.delete(oldest)
    return path
  }

  get(path: string): StoredFile | undefined {
    return this.pictures.get(path)
  }
}

async function reduced(picture: ArrayBuffer): Promise<Uint8Array> {
  // Loaded with the first portrait: the service starts faster without it.
  const { default: sharp } = await import('sharp')
  try {
    const image = sharp(picture, { limitInputPixels: 50_000_000 })
    const { format } = await image.metadata()
    if (!formats.includes(format)) throw new Error(format)
    return await image.rotate().resize(side, side).flatten({ background: '#fff' }).jpeg().toBuffer()
  } catch {
    throw new Refused('请选择图片文件（JPG、PNG、WebP 或 GIF）')
  }
}
