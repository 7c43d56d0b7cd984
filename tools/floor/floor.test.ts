/*
 * Feeds small scripts and style sheets to the two finders and compares the names they return,
 * including their order. The rows pair features above the floor with look-alikes and fallbacks
 * that must not be reported.
 */
import { expect, test } from 'vitest'
import { aboveFloorInScripts } from './scripts.ts'
import { aboveFloorInStyles } from './styles.ts'

// Methods come after everything else, so `.toSorted()` stands last though it is called first.
// `union` is defined by the script itself and is left out.
test.each<[script: string, found: string[]]>([
  ['list.flatMap(f); Object.entries(o); new ResizeObserver(f)', []],
  ['text.replace(/(?<=a)b/, "")', ['look-behind']],
  ['RegExp(`(?<!a)b`)', ['look-behind']],
  ['class A { static {} }', ['static block']],
  [
    'list.toSorted(); Object.groupBy(list, f); structuredClone(o)',
    ['Object.groupBy', 'structuredClone', '.toSorted()'],
  ],
  ['class Own { union() {} }; own.union()', []],
])('the script %s uses %j above the floor', (script, found) => {
  expect(aboveFloorInScripts([script])).toEqual(found)
})

// `clip` counts as a value of `overflow`, but not in a custom property or a file name.
test.each<[sheet: string, found: string[]]>([
  ['a:hover { inset: 0; width: min(1px, 2vw) }', []],
  ['a { translate: 1px; --size: 4cqw }', ['translate', 'cqw']],
  ['a:has(b) { color: color-mix(in srgb, red, blue) }', [':has', 'color-mix()']],
  ['a { height: 100vh; height: 100dvh }', []],
  ['a { overflow: clip; --overflow: clip; background: url(clip.png) }', ['overflow: clip']],
  ['a { overflow-wrap: break-word; overflow-wrap: anywhere }', []],
  ['@supports (height: 1dvh) { a { height: 100dvh } } @container (width > 1px) {}', ['@container']],
])('the style %s uses %j above the floor', (sheet, found) => {
  expect(aboveFloorInStyles([sheet])).toEqual(found)
})
