/*
 * Pins down what a heard question asks of the speech service and which recorded clips spell out a
 * number, plus which numbers count as speakable. The cases are plain tables, run without an exam.
 */
import { expect, test } from 'vitest'
import type { TemplateSetting } from '#common/wire/questions'
import { canSpeakBeads } from '../../model/speech.ts'
import { beadClips, speechRequest } from './wording.ts'

// Row three shows that a `shift` mode forces 'T', although 'T' for reading units would give 'F'.
test.each<[Partial<TemplateSetting>, string | undefined, object]>([
  [{ isReadUnit: 'T', speed: 'slow' }, undefined, { notUnit: 'F', spd: 'slow' }],
  [{ isReadUnit: 'F', speed: 'slow' }, 'fast', { notUnit: 'T', spd: 'fast' }],
  [{ isReadUnit: 'T', expMode: 'shiftBefore' }, undefined, { notUnit: 'T' }],
  [{}, undefined, {}],
])('the request for %j with the gear %s', (setting, gear, fields) => {
  // Strict equality also fails on keys that hold undefined, so absent settings must leave their
  // fields out.
  const request = speechRequest({ q: '1,-2' }, { group: 'listen', id: 'listen', ...setting }, gear)
  expect(request).toStrictEqual({ text_put: '1,-2', ver: '2.0', ...fields })
})

// In 305 the zero gets no clips, and 5 needs only the upper bead. An unknown pace such as 'brisk'
// falls back to suffix 1.
test.each([
  ['305', 'medium', 1, 'column_3_2 down_3_2 column_1_2 up_5_2'],
  ['305', 'x-fast', 2, 'column_1_4 up_5_4 column_3_4 down_3_4'],
  ['90', 'brisk', 1, 'column_2_1 up_5_1 down_4_1'],
])('the beads of %s, %s, in order %i', (number, pace, order, files) => {
  const urls = beadClips(number, pace, order, () => {}).map(({ url }) => url)
  expect(urls).toEqual(files.split(' ').map(file => `sounds/listen/${file}.mp3`))
})

test('the voice can tell no number of twelve digits, and none of zeros only', () => {
  // A leading zero doesn't count: the second entry has twelve characters but passes.
  const numbers = ['12345678901', '012345678901', '123456789012', '000', '']
  expect(numbers.map(q => canSpeakBeads({ q }))).toEqual([true, true, false, false, false])
})
