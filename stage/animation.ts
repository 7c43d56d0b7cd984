import type { Container } from 'pixi.js'
import { arrivedStrip, type Frame, loadStrip, type Strip } from './animationFile.ts'
import type { Rect } from './node/geometry.ts'
import { Sprite } from './node/sprite.ts'
import { Patches } from './picture/patches.ts'
import { Playback } from './playback.ts'
import { timers } from './timers.ts'

/**
 * Pictures switching by the clock, from an animation file. The node's own place is the pictures' anchor.
 * A single run rests on its last frame and reports 'complete' once; a stopped one reports nothing.
 */
export class Animation extends Sprite {
  private inner: Patches | undefined = undefined
  /** Owns the frame handler, so that clearing the node's timers doesn't halt the pictures. */
  private readonly playback = new Playback(() => timers.time)
  private path = ''
  private strip: Strip | undefined = undefined
  private shown: Frame | undefined = undefined
  private ownPace = false
  /** The path whose file is on its way. */
  private awaited = ''

  /** Fetches a file ahead, so that a node made of it later shows from its first frame. */
  static async preload(path: string): Promise<void> {
    if (!arrivedStrip(path)) await loadStrip(path)
  }

  /** Plain path of the animation file. It shows its first frame and waits for `play`. */
  get source(): string {
    return this.path
  }

  set source(path: string) {
    if (path === this.path) return
    this.path = path
    this.use(arrivedStrip(path))
    this.fetch()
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
    timers.wake(this.playback, this.advance)
  }

  /** Milliseconds that a frame shows; the file's own pace unless set. */
  get interval(): number {
    return this.playback.interval
  }

  set interval(value: number) {
    this.ownPace = true
    this.playback.interval = value
    timers.wake(this.playback, this.advance)
  }

  get isPlaying(): boolean {
    return this.playback.playing
  }

  override get bgColor(): string {
    return super.bgColor
  }

  override set bgColor(value: string) {
    super.bgColor = value
    this.redraw()
  }

  /** Starts at once, or as soon as the frames have arrived; asks again for a file or pictures that have failed. */
  play(from = 0, loop = true): void {
    if (this.destroyed) return
    this.start(from, loop)
    this.fetch()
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
    return this.shown?.bounds
  }

  protected override createDisplay(): Container {
    return new Patches()
  }

  protected override ownWidth(): number {
    return this.contentBounds()?.width ?? 0
  }

  protected override ownHeight(): number {
    return this.contentBounds()?.height ?? 0
  }

  private start(from: number, loop: boolean): void {
    this.playback.play(from, loop)
    this.show()
    this.keepTime()
  }

  private fetch(): void {
    const { path } = this
    const strip = arrivedStrip(path)
    if (strip) {
      if (strip !== this.strip) this.arrive(path, strip)
    } else if (path && path !== this.awaited) {
      this.awaited = path
      loadStrip(path).then(loaded => this.arrive(path, loaded))
    }
  }

  private arrive(path: string, strip: Strip | undefined): void {
    if (path !== this.path || this.destroyed) return
    this.awaited = ''
    const isWaiting = !this.strip
    if (strip) this.use(strip)
    const { playing, loops, index } = this.playback
    // One that runs already has only got its pictures.
    if (!playing || !isWaiting) return
    if (strip) this.start(index, loops)
    else this.finish()
  }

  private use(strip: Strip | undefined): void {
    this.strip = strip
    this.playback.count = strip?.frames.length ?? 0
    if (strip && !this.ownPace) this.playback.interval = strip.interval
    this.show()
    this.keepTime()
  }

  /** A run's time passes only while its frames are there. */
  private keepTime(): void {
    if (this.strip && this.isPlaying) timers.everyTick(this.playback, this.advance)
    else timers.clearAll(this.playback)
  }

  private readonly advance = (): void => {
    const before = this.playback.index
    const finished = this.playback.advance()
    timers.doze(this.playback.nextAt)
    if (this.playback.index !== before) this.show()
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
    this.redraw()
    // Most frames only bring another picture for the same place, and nothing around them needs measuring anew.
    if (frame?.bounds?.width !== before?.bounds?.width || frame?.bounds?.height !== before?.bounds?.height)
      this.contentChanged()
  }

  /** The node is its own drawable until a frame is faded or has a colour behind it. */
  private redraw(): void {
    const { display, shown: { surface, alpha = 1 } = {} } = this
    if (!(display instanceof Patches)) return
    if (!this.inner && (alpha !== 1 || this.bgColor !== '')) {
      this.inner = new Patches()
      this.lay(this.inner, 'content')
      display.show(undefined)
    }
    if (this.inner) this.inner.alpha = alpha
    const picture = this.inner ?? display
    picture.show(surface)
  }
}
