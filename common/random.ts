/** A draw from 0 up to, but not including, 1. */
export type Random = () => number

/** Any one of the items; of none, `undefined`. */
export const pick = <Item>(items: readonly Item[], random: Random = Math.random): Item =>
  items[Math.floor(random() * items.length)]

/** In place; every order is as likely as any other. */
export function shuffle<Item>(items: Item[], random: Random = Math.random): Item[] {
  for (let last = items.length - 1; last > 0; last--) {
    const other = Math.floor(random() * (last + 1))
    ;[items[last], items[other]] = [items[other], items[last]]
  }
  return items
}
