/** Times in milliseconds don't divide into frames exactly. */
const tolerance = 1e-6

/** Steps through numbered frames by the clock; knows nothing of what they show. */
export class Playback {
  count = 0
  playing = false
  loops = false
  private present = 0
  private frameTime = 1000 / 24
  /** Playing counts from this frame, or part of one, at this time. */
  private from = 0
  private since = 0

  constructor(private readonly clock: () => number) {}

  play(from: number, loops: boolean): void {
    this.loops = loops
    this.playing = true
    this.index = from
  }

  stop(): void {
    this.playing = false
  }

  get index(): number {
    return this.present
  }

  set index(value: number) {
    this.present = value
    this.countFrom(value)
  }

  /** Milliseconds that a frame shows. */
  get interval(): number {
    return this.frameTime
  }

  set interval(value: number) {
    if (value === this.frameTime) return
    this.countFrom(this.position())
    this.frameTime = value
  }

  /** Goes to the frame that is due; true when the last one of a single run has had its time. */
  advance(): boolean {
    if (!this.playing) return false
    const due = Math.floor(this.position() + tolerance)
    const ends = due >= this.count && !this.loops
    this.present = ends ? Math.max(this.count - 1, 0) : due % Math.max(this.count, 1)
    if (ends) this.playing = false
    return ends
  }

  /** When the next frame is due. */
  get nextAt(): number {
    const next = Math.floor(this.position() + tolerance) + 1
    return this.since + (next - tolerance - this.from) * this.frameTime
  }

  private position(): number {
    return this.from + (this.clock() - this.since) / this.frameTime
  }

  private countFrom(position: number): void {
    this.from = position
    this.since = this.clock()
  }
}
