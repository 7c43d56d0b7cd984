import { Animation, type Point } from '#stage'

/** An animation that plays once round a point, and is unseen otherwise. */
export class Burst extends Animation {
  constructor(source: string) {
    super()
    this.set<Burst>({ source, visible: false })
    this.on('complete', this, this.end)
  }

  playAt({ x, y }: Point): void {
    this.set({ x, y, visible: true })
    this.play(0, false)
  }

  end(): void {
    this.stop()
    this.visible = false
  }
}
