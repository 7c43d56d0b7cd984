/*
 * Checks the page lists as data, without rendering: each picture's SVG source has to be sound in
 * itself, and each animation has to fit the pictures of its own page.
 */
import { expect, test } from 'vitest'
import { pages } from './index.ts'
import { source } from './render.ts'

test.each(pages)('every picture of the page "$folder" is whole and has a name of its own', ({ pictures }) => {
  const seen = new Set<string>()
  for (const one of pictures) {
    expect(seen, one.path).not.toContain(one.path)
    seen.add(one.path)
    const text = source(one)
    expect(text, one.path).not.toMatch(/NaN|undefined|Infinity/)
    // Gradients, filters and clip paths all count, so a paint that `drawing` failed to define
    // shows up as a name left over.
    const defined = new Set([...text.matchAll(/ id="([^"]+)"/g)].map(match => match[1]))
    const named = [...text.matchAll(/url\(#([^)]+)\)/g)].map(match => match[1])
    expect(
      named.filter(name => !defined.has(name)),
      one.path,
    ).toEqual([])
  }
})

test.each(pages)(
  'every frame of the animations of "$folder" lies in the atlas that is loaded for it',
  page => {
    const places = new Map(page.pictures.map(one => [one.path, one.atlas && `res/atlas/${one.atlas}.atlas`]))
    for (const { path, atlas, keys, frames } of page.animations) {
      expect(
        keys.map(key => places.get(key.skin)),
        path,
      ).toEqual(keys.map(() => atlas))
      // Starts must rise strictly: 0, 5, 5 shrinks to 0, 5 and fails. An animation without keys
      // fails at the last check, having no final start.
      const starts = keys.map(key => key.at)
      expect(starts, path).toEqual([...new Set(starts)].sort((a, b) => a - b))
      expect(starts.at(-1), path).toBeLessThan(frames)
    }
  },
)
