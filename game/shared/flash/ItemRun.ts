import { timers } from '#stage/timers'

/** What a view tells of the items that it shows one after the other. Times are milliseconds. */
export interface Items {
  count(): number
  /** The screen stays empty this long before an item. */
  gapBefore?(index: number): number
  /** Shows an item and tells for how long; with nothing, or -1, it stays. */
  rendering(index: number): number | undefined
  /** Takes the item before off the screen. */
  clear?(): void
  complete(): void
  /** The last item stays, to be answered beside it. Those before it then make way for it after the usual time. */
  stays?(): void
}

const usualTime = 3000

/** Runs through the items by their due times, so that a long run ends in time at any frame rate. */
export class ItemRun {
  /** The item on screen, or about to come; -1 before the first. */
  current = -1

  constructor(private readonly items: Items) {}

  restart(): void {
    this.stop()
    this.current = -1
    this.renderingAutoNext()
  }

  stop(): void {
    timers.clearAll(this)
  }

  renderingAutoNext(): void {
    const { items } = this
    items.clear?.()
    if (this.current + 1 >= items.count()) {
      items.complete()
      return
    }
    this.current++
    timers.chain(items.gapBefore?.(this.current), this, this.renderNextListener)
  }

  renderNextListener(): void {
    const { items, current } = this
    const time = items.rendering(current)
    const isStaying = time === undefined || time === -1
    if (!isStaying) timers.chain(time, this, this.renderingAutoNext)
    else if (items.stays && current + 1 < items.count()) timers.chain(usualTime, this, this.renderingAutoNext)
    else items.stays?.()
  }
}
