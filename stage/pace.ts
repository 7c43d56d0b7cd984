const period = 1000 / 60
/** Displays tick a little unevenly: a frame this much early still counts as in time. */
const earliness = 2

/** Lets at most 60 display frames a second through; rules of the games count them. */
export class Pace {
  private next: number | undefined

  due(now: number): boolean {
    const next = this.next ?? now
    if (now < next - earliness) return false
    // After a pause the rhythm starts anew instead of catching up.
    this.next = now - next > period ? now + period : next + period
    return true
  }
}
