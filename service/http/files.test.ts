/*
 * Pins down how `byteRange` reads a range header: undefined stands for the whole file, and ends
 * beyond the size are cut to byte 99.
 */
import { expect, it } from 'vitest'
import { byteRange } from './files.ts'

it.each([
  [undefined, undefined],
  ['bytes=0-9', { first: 0, last: 9 }],
  ['bytes=90-', { first: 90, last: 99 }],
  ['bytes=-10', { first: 90, last: 99 }],
  ['bytes=-500', { first: 0, last: 99 }],
  ['bytes=50-500', { first: 50, last: 99 }],
  ['bytes=100-', 'unsatisfiable'],
  ['bytes=0-1,5-6', undefined],
  ['lines=0-9', undefined],
])('of 100 bytes, %s gives %o', (header, range) => {
  expect(byteRange(header, 100)).toEqual(range)
})
