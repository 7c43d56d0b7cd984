import { castle, type EnemyRow } from '#common/castle/catalogue'
import { pick, type Random } from '../random.ts'

const kinds = { small: [2, 5, 7, 9, 13], big: [4, 6, 8, 10, 14], runner: 1 }
/** Hit points that come each second for each player. */
const supply = 0.7
/** The least milliseconds between two monsters are these, shared among the players: else they walk inside each other. */
const spacing = 8000
const mostMonsters = 60

/** Decides when the cave lets out which monster. */
export class Waves {
  private count = 0
  private elapsed = 0
  private lastAt = -spacing
  /** Hit points that are due. */
  private credit = 0

  constructor(
    private readonly players: number,
    private readonly random: Random,
  ) {}

  /** Lets milliseconds pass with so many monsters on the field; gives the next one, if it comes now. */
  next(ms: number, onField: number): EnemyRow | undefined {
    this.elapsed += ms
    this.credit += (supply * this.players * ms) / 1000
    // A class that keeps the meadow empty would have nothing to aim at: it gets more, and more with every minute.
    const isThin = onField < this.players * (2 + this.elapsed / 60_000)
    if (
      this.elapsed - this.lastAt < spacing / this.players ||
      onField >= mostMonsters ||
      (this.credit < 0 && !isThin)
    )
      return undefined
    const kind = castle.enemy[this.draw() - 1]
    this.lastAt = this.elapsed
    this.credit = Math.max(this.credit, 0) - kind.hp
    return kind
  }

  private draw(): number {
    if (++this.count % 10 === 0) return pick(kinds.big, this.random)
    return this.random() < 0.03 ? kinds.runner : pick(kinds.small, this.random)
  }
}
