import type { Texture } from 'pixi.js'
import { loader } from '../loader.ts'

/** A node's picture by plain path or web address. The path set last wins, whichever load ends first. */
export class Skin {
  texture: Texture | undefined
  private wanted = ''

  constructor(private readonly changed: () => void) {}

  get path(): string {
    return this.wanted
  }

  set path(value: string) {
    if (value === this.wanted) return
    this.wanted = value
    this.texture = value === '' ? undefined : loader.texture(value)
    this.changed()
    if (value !== '' && !this.texture) void this.fetch(value)
  }

  private async fetch(path: string): Promise<void> {
    const texture = await loader.picture(path)
    if (path !== this.wanted || !texture) return
    this.texture = texture
    this.changed()
  }
}
