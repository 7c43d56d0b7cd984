import { ImageSource, Texture, type TextureSource } from 'pixi.js'
import { type Atlas, cutFrame, isAtlas } from './atlas.ts'
import { takeBack, upload, uploadInPauses } from './picture/uploads.ts'
import { readBytes, readJson } from './request.ts'
import { dropSound, keepSound } from './sound/effects.ts'
import { mapped, useVersionMap } from './versionMap.ts'

export type AssetType = 'image' | 'atlas' | 'sound' | 'bytes'
/** A plain path or a web address; the ending tells the type unless it is given. */
export type Asset = string | { url: string; type: AssetType }

/** Milliseconds that a page waits for a sound: it can go on without, and hears it once it has come. */
const soundPatience = 8000

/** Loads each file once and hands it out under its plain path or web address. */
class Loader {
  readonly useVersionMap = useVersionMap
  readonly mapped = mapped
  private readonly textures = new Map<string, Texture>()
  private readonly files = new Map<string, ArrayBuffer>()
  /** The sheets of each atlas that is complete. */
  private readonly atlases = new Map<string, readonly string[]>()
  private readonly loading = new Map<string, Promise<void>>()

  /** Resolves when every entry has arrived or failed for good; a sound is not waited for long. Never rejects. */
  async load(list: Asset | readonly Asset[], progress?: (share: number) => void): Promise<void> {
    const assets: readonly Asset[] = Array.isArray(list) ? list : [list]
    let settled = 0
    await Promise.all(
      assets.map(async asset => {
        await this.settle(asset)
        for (const source of this.sourcesOf(asset)) upload(source)
        progress?.(++settled / assets.length)
      }),
    )
  }

  /** As `load`, but the pictures reach the graphics card in the page's next pauses. A moving scene would stutter. */
  async loadAhead(list: readonly Asset[]): Promise<void> {
    await Promise.all(
      list.map(async asset => {
        await this.settle(asset)
        uploadInPauses(this.sourcesOf(asset))
      }),
    )
  }

  /** The picture, when it has arrived. */
  texture(path: string): Texture | undefined {
    return this.textures.get(path)
  }

  /** The picture, loaded if need be; none when there is no such file. */
  async picture(path: string): Promise<Texture | undefined> {
    if (!this.textures.has(path)) await this.settle({ url: path, type: 'image' })
    return this.textures.get(path)
  }

  /** The content of a file that was loaded as bytes. */
  bytes(path: string): ArrayBuffer | undefined {
    return this.files.get(path)
  }

  /** From now on the frames of an atlas whose sheets have arrived answer to their paths. */
  useFrames(url: string, atlas: Atlas): void {
    const sheets = sheetPaths(url, atlas).map(path => this.textures.get(path))
    for (const [path, frame] of Object.entries(atlas.frames)) {
      const sheet = sheets[frame[0]]
      if (sheet) this.textures.set(path, cutFrame(sheet, frame))
    }
  }

  /** Frees the picture, sound or bytes loaded under the address. A picture still shown stays. */
  drop(path: string): void {
    dropSound(path)
    this.files.delete(path)
    const picture = this.textures.get(path)
    if (picture) takeBack(picture.source)
    this.textures.delete(path)
  }

  private sourcesOf(asset: Asset): TextureSource[] {
    const path = typeof asset === 'string' ? asset : asset.url
    return (this.atlases.get(path) ?? [path]).flatMap(one => this.textures.get(one)?.source ?? [])
  }

  private settle(asset: Asset): Promise<void> {
    const { url, type } = typeof asset === 'string' ? { url: asset, type: typeOf(asset) } : asset
    const done = this.arrival(url, type)
    if (type !== 'sound') return done
    return Promise.race([done, new Promise<void>(resolve => setTimeout(resolve, soundPatience))])
  }

  private arrival(url: string, type: AssetType): Promise<void> {
    const key = `${type} ${url}`
    const running = this.loading.get(key)
    if (running) return running
    const done = this.fetch(url, type)
      .catch(error => console.warn('[loader] left out:', url, error))
      .finally(() => this.loading.delete(key))
    this.loading.set(key, done)
    return done
  }

  private async fetch(url: string, type: AssetType): Promise<void> {
    if (type === 'sound') await keepSound(url)
    else if (type === 'atlas') await this.fetchAtlas(url)
    else if (type === 'bytes') this.files.set(url, this.files.get(url) ?? (await readBytes(mapped(url))))
    else if (!this.textures.has(url)) this.textures.set(url, await readPicture(mapped(url)))
  }

  private async fetchAtlas(url: string): Promise<void> {
    if (this.atlases.has(url)) return
    const atlas = await readJson(mapped(url))
    if (!isAtlas(atlas)) throw new Error(`${url} is no atlas`)
    const paths = sheetPaths(url, atlas)
    const sheets = await Promise.all(paths.map(path => this.picture(path)))
    this.useFrames(url, atlas)
    if (sheets.every(sheet => sheet)) this.atlases.set(url, paths)
  }
}

/** The sheets lie beside their atlas. */
function sheetPaths(url: string, { sheets }: Atlas): string[] {
  return sheets.map(sheet => url.slice(0, url.lastIndexOf('/') + 1) + sheet)
}

/** Decoded beside the page's own work, and so at hand when it is first shown. */
async function readPicture(address: string): Promise<Texture> {
  const resource = await createImageBitmap(new Blob([await readBytes(address)]))
  return new Texture({ source: new ImageSource({ resource }) })
}

function typeOf(path: string): AssetType {
  if (path.endsWith('.atlas')) return 'atlas'
  return /\.(mp3|wav|ogg)$/.test(path) ? 'sound' : 'image'
}

export const loader = new Loader()
