import type { SeededRandom } from '../../Util/SeededRandom.ts'
import type { BlockItem } from '../booking.ts'

/** One of the two ways in which a number lies on the board. */
export interface Card {
  /** Counted from 0, row by row. */
  readonly place: number
  readonly number: string
  readonly isBeads: boolean
}

/** The board in progress of the game that pairs numbers with their beads. */
export class GameDataBead {
  private static instance: GameDataBead | undefined

  items: readonly BlockItem[] = []
  cards: readonly Card[] = []
  /** The exam's indexes of the solved items, and the places that are empty. */
  solved: number[] = []
  deletedBoxes: number[] = []

  static get inst(): GameDataBead {
    GameDataBead.instance ??= new GameDataBead()
    return GameDataBead.instance
  }

  /** The same draws deal the same board. */
  deal(items: readonly BlockItem[], random: SeededRandom): void {
    const pile = items.flatMap(({ q }) => [false, true].map(isBeads => ({ number: q, isBeads })))
    this.items = items
    this.solved = []
    this.deletedBoxes = []
    this.cards = [...pile.keys()].map(place => ({
      place,
      ...pile.splice(random.nextInt(0, pile.length), 1)[0],
    }))
  }

  /** The share of the pairs that is still there. */
  get left(): number {
    return 1 - this.solved.length / this.items.length || 0
  }

  /** Takes over stored progress, unless it is that of another board. */
  resume(solved: number[], deletedBoxes: number[]): void {
    const isOwn = solved.every(idx => this.items.some(item => item.idx === idx))
    if (!isOwn || deletedBoxes.length !== 2 * solved.length) return
    this.solved = solved
    this.deletedBoxes = deletedBoxes
  }

  /** Takes a matching pair away and gives the item that it solves; of equal numbers the first that is open. */
  take(one: Card, other: Card): BlockItem | undefined {
    if (one.isBeads === other.isBeads || one.number !== other.number) return undefined
    const item = this.items.find(({ idx, q }) => q === one.number && !this.solved.includes(idx))
    if (!item) return undefined
    this.solved.push(item.idx)
    this.deletedBoxes.push(one.place, other.place)
    return item
  }
}
