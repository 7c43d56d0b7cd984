import type { Pixels } from './render.ts'

/** A colour in fewer pixels than this is that of an edge. */
const fewest = 4

/** Deals pictures out to so many groups that each has as few colours as can be: then 256 do for a group. */
export function byLikeColours<T extends { image: Pixels }>(pictures: T[], count: number): T[][] {
  if (count === 1) return [pictures]
  let groups = pictures.map(one => ({ members: [one], colours: coloursOf(one.image) }))
  while (groups.length > count) {
    let [first, second, least] = [groups[0], groups[1], Number.POSITIVE_INFINITY]
    for (const [i, a] of groups.entries()) {
      for (const b of groups.slice(i + 1)) {
        const together = a.colours.size + [...b.colours].filter(colour => !a.colours.has(colour)).length
        if (together < least) [first, second, least] = [a, b, together]
      }
    }
    const members = [...first.members, ...second.members]
    const colours = new Set([...first.colours, ...second.colours])
    groups = [...groups.filter(group => group !== first && group !== second), { members, colours }]
  }
  return groups.map(group => group.members)
}

/** The colours that fill a picture, in steps of eight. */
function coloursOf({ data }: Pixels): Set<number> {
  const pixels = new Map<number, number>()
  for (let i = 0; i < data.length; i += 4) {
    if (data[i + 3] === 0) continue
    const colour = [0, 1, 2, 3].reduce((sum, part) => sum * 32 + (data[i + part] >> 3), 0)
    pixels.set(colour, (pixels.get(colour) ?? 0) + 1)
  }
  return new Set([...pixels].filter(([, count]) => count >= fewest).map(([colour]) => colour))
}
