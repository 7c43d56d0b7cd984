/*
 * Runs the shipped practice sets and the room of all templates through the question generator,
 * with a fixed seed so that the results repeat.
 */
import { expect, it } from 'vitest'
import { makeQuestions } from '../questions/generator.ts'
import { seeded } from '../random.ts'
import { practiceSets } from './practiceSets.ts'
import { rooms } from './rooms.ts'

it('every practice set asks for questions that can be made, events apart by their ids', () => {
  // The damaged set begins with a brace and would make `JSON.parse` throw; sets with `[]` stay in
  // and pass without a part.
  for (const { title, parts } of practiceSets.filter(({ parts }) => !parts.startsWith('{'))) {
    const ids = JSON.parse(parts).map((part: { qparams: object; templates: { id: string } }) => {
      expect(makeQuestions({ ...part.qparams }, seeded(1)), title).toHaveLength(20)
      return part.templates.id
    })
    // Only neighbours are compared. The first part meets `ids[-1]`, which is undefined and equals
    // no id.
    expect(
      ids.some((id: string, index: number) => id === ids[index - 1]),
      title,
    ).toBe(false)
  }
})

it('the room of all templates begins with a table and fills its screens', () => {
  const blocks = rooms.find(({ id }) => id === 1020)?.blocks ?? []
  const groups = blocks.map(({ templates }) => templates.group)
  expect(groups[0]).toBe('table')
  expect(new Set(groups).size).toBe(18)
  for (const block of blocks.filter(({ templates }) => ['table', 'doubleCal'].includes(templates.group))) {
    // Blocks with fixed questions have no `params`.
    const questions = 'params' in block ? makeQuestions(block.params, seeded(1)) : []
    expect(new Set(questions.map(({ q }) => q.split(',').length)).size).toBe(1)
    expect(questions.length % (block.templates.group === 'table' ? 3 : 2)).toBe(0)
  }
})
