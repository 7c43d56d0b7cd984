import { shuffle } from '#common/random'
import { generateSeed } from '../model/seeds.ts'

/** The same number on every page for the same ids; one that is missing counts as 0. */
export function seedOf(...ids: readonly (number | string | undefined)[]): number {
  return generateSeed(ids.map(id => id || 0).join('_'))
}

/** Takes up to `count` items, each at most once, in the order drawn. */
export function drawFrom<Item>(items: readonly Item[], count: number, random: () => number): Item[] {
  const left = [...items]
  const take = () => left.splice(Math.floor(random() * left.length), 1)[0]
  return Array.from({ length: Math.min(count, items.length) }, take)
}

/** The numbers below `count`, shuffled. */
export function drawOrder(count: number, random: () => number): number[] {
  const order = Array.from({ length: count }, (_, i) => i)
  return shuffle(order, random)
}
