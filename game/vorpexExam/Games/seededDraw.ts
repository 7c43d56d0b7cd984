/** The same number on every page for the same ids; one that is missing counts as 0. */
export function seedOf(...ids: readonly (number | string | undefined)[]): number {
  const text = ids.map(id => id || 0).join('_')
  let hash = 0
  for (let i = 0; i < text.length; i++) hash = (hash * 31 + text.charCodeAt(i)) | 0
  return Math.abs(hash)
}

/** Draws from 0 up to 1 that follow from the seed alone. */
export function seededRandom(seed: number): () => number {
  let state = seed
  return () => {
    state = (9301 * state + 49297) % 233280
    return state / 233280
  }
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
  for (let last = count - 1; last > 0; last--) {
    const other = Math.floor(random() * (last + 1))
    ;[order[last], order[other]] = [order[other], order[last]]
  }
  return order
}
