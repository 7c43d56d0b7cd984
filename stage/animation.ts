import { Bounds, Sprite as Picture, Texture } from 'pixi.js'
import { arrivedStrip, type Frame, loadStrip, type Strip } from './animationFile.ts'
import type { Rect } from './node/geometry.ts'
import { Sprite } from './node/sprite.ts'
import { Playback } from './playback.ts'
import { timers } from './timers.ts'

/**
 * Pictures switching by the clock, from an animation file. The node's own place is the pictures' anchor.
 * A single run rests on its last frame and reports 'complete' once; a stopped one reports nothing.
 */
export class Animation extends Sprite {
  private readonly picture = new Picture(Texture.EMPTY)
  /** Owns the frame handler, so that clearing the node's timers doesn't halt the pictures. */
  private readonly playback = new Playback(() => timers.time)
  private path = ''
  private strip: Strip | undefined
  private shown: Frame | undefined
  private ownPace = false

  /** Fetches a file ahead, so that a node made of it later shows from its first frame. */
  static async preload(path: string): Promise<void> {
    if (!arrivedStrip(path)) await loadStrip(path)
  }

  constructor() {
    super()
    this.lay(this.picture, 'content')
  }

  /** Plain path of the animation file. It shows its first frame and waits for `play`. */
  get source(): string {
    return this.path
  }

  set source(path: string) {
    if (path === this.path) return
    this.path = path
    this.use(arrivedStrip(path))
    if (path && !this.strip) loadStrip(path).then(strip => this.arrive(path, strip))
  }

  /** Whether the frames are there. */
  get arrived(): boolean {
    return this.strip !== undefined
  }

  get count(): number {
    return this.playback.count
  }

  get index(): number {
    return this.playback.index
  }

  set index(value: number) {
    this.playback.index = value
    this.show()
  }

  /** Milliseconds that a frame shows; the file's own pace unless set. */
  get interval(): number {
    return this.playback.interval
  }

  set interval(value: number) {
    this.ownPace = true
    this.playback.interval = value
  }

  get isPlaying(): boolean {
    return this.playback.playing
  }

  /** Starts at once, or as soon as the frames have arrived. */
  play(from = 0, loop = true): void {
    if (this.destroyed) return
    this.playback.play(from, loop)
    this.show()
    if (this.strip) timers.everyTick(this.playback, this.advance)
  }

  stop(): void {
    this.playback.stop()
    timers.clearAll(this.playback)
  }

  override destroy(): void {
    this.stop()
    super.destroy()
  }

  override contentBounds(): Rect | undefined {
    if (!this.shown?.texture) return undefined
    const { picture } = this
    const { width, height } = picture.texture.orig
    picture.updateLocalTransform()
    const { x, y } = picture.anchor
    const bounds = new Bounds()
    bounds.addFrame(-x * width, -y * height, (1 - x) * width, (1 - y) * height, picture.localTransform)
    return { x: bounds.x, y: bounds.y, width: bounds.width, height: bounds.height }
  }

  protected override ownWidth(): number {
    return this.contentBounds()?.width ?? 0
  }

  protected override ownHeight(): number {
    return this.contentBounds()?.height ?? 0
  }

  private arrive(path: string, strip: Strip | undefined): void {
    if (path !== this.path || this.destroyed) return
    this.use(strip)
    const { playing, loops, index } = this.playback
    if (!playing) return
    if (strip) this.play(index, loops)
    else this.finish()
  }

  private use(strip: Strip | undefined): void {
    this.strip = strip
    this.playback.count = strip?.frames.length ?? 0
    if (strip && !this.ownPace) this.playback.interval = strip.interval
    this.show()
  }

  private readonly advance = (): void => {
    const finished = this.playback.advance()
    this.show()
    if (finished) this.finish()
  }

  /** Also without a file, so that nobody waits for the end in vain. */
  private finish(): void {
    this.stop()
    if (!this.playback.loops) this.event('complete')
  }

  private show(): void {
    const frame = this.strip?.frames[this.index]
    if (frame === this.shown) return
    const before = this.shown
    this.shown = frame
    const { picture } = this
    picture.texture = frame?.texture ?? Texture.EMPTY
    if (frame) {
      picture.anchor.set(frame.anchorX, frame.anchorY)
      picture.scale.set(frame.scaleX, frame.scaleY)
      picture.position.set(frame.x ?? 0, frame.y ?? 0)
      picture.angle = frame.rotation ?? 0
      picture.alpha = frame.alpha
    }
    if (!frame || !before || !coversSame(frame, before)) this.contentChanged()
  }
}

/** Most frames only bring another picture for the same place, and nothing around them needs measuring anew. */
const coversSame = (a: Frame, b: Frame): boolean =>
  a.texture?.width === b.texture?.width &&
  a.texture?.height === b.texture?.height &&
  a.scaleX === b.scaleX &&
  a.scaleY === b.scaleY &&
  a.rotation === b.rotation
