/*
 * Checks splitting and wrapping against a measure that counts 10 for each character, so a room of
 * 70 holds seven and the expected breaks can be counted by hand.
 */
import { expect, test } from 'vitest'
import { splitLines, wrapLines } from './lines.ts'

const measure = (text: string): number => [...text].length * 10
const wrap = (text: string, room: number): string[] =>
  wrapLines(splitLines(text, measure), room, measure).map(line => line.text)

test.each([
  [
    'a row breaks at the no-break spaces round its signs',
    '12\u00a0+\u00a0345\u00a0-\u00a06=',
    70,
    ['12\u00a0+', '345\u00a0-', '6='],
  ],
  ['a number stays whole, also one that is too long', '1,234,567+89', 50, ['1,234,567', '+89']],
  [
    'ideographs part anywhere, a full stop stays with its sentence',
    '请听题。写答案',
    30,
    ['请听', '题。写', '答案'],
  ],
  ['words stay whole', 'ready to start', 80, ['ready to', 'start']],
  ['a word longer than the line is cut', 'Alexandrovna', 50, ['Alexa', 'ndrov', 'na']],
  ['line feeds stay', 'ab\n\ncd', 30, ['ab', '', 'cd']],
])('%s', (_, text, room, lines) => {
  expect(wrap(text, room)).toEqual(lines)
})

test('spaces at the end of a line count', () => {
  // Two digits and two spaces make 4 × 10 = 40, because splitLines measures the line untrimmed;
  // spaces are cut only where wrapping breaks a line.
  expect(splitLines('12  \n12', measure).map(line => line.width)).toEqual([40, 20])
})
