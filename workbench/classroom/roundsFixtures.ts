/*
 * Makes blocks of questions for the scenes with levels. A block pairs a template with questions
 * from the service's generator, and twoLevels holds the room settings that go with levelBlocks.
 */
import type { QuestionBlock, TemplateSetting } from '#common/wire/questions'
import { template } from '../../service/data/templates.ts'
import { makeQuestions } from '../../service/questions/generator.ts'
import type { QuestionParams } from '../../service/questions/types.ts'
import { seeded } from '../../service/random.ts'
import { levels } from '../../service/rooms/kinds.ts'

/**
 * Each call starts a new generator with the same seed, so equal parameters give equal questions,
 * in every run and in every block.
 */
export const block = (
  group: string,
  params: QuestionParams,
  setting?: Partial<TemplateSetting>,
): QuestionBlock => ({
  templates: template(group, setting),
  questions: makeQuestions(params, seeded(1)),
})

export const sums = (qcount: number, setting?: Partial<TemplateSetting>): QuestionBlock =>
  block('watch', { type: 'plus,minus', qcount, place1: 2, place2: 2 }, setting)

export const products = (qcount: number, setting?: Partial<TemplateSetting>): QuestionBlock =>
  block('verticalMultiply', { type: 'multiply', qcount, op1: 3, op2: 1 }, setting)

/** Two lists of the same length, as a host hands them over. */
export const asLists = (blocks: readonly QuestionBlock[]): [questions: string, templates: string] => [
  JSON.stringify(blocks.flatMap(({ questions }) => questions)),
  JSON.stringify(blocks.flatMap(({ questions, templates }) => questions.map(() => templates))),
]

export const twoLevels = levels(30, 10, ['看心算', '乘法小能手']).game
/**
 * The blocks stand in the order of the level names above, and levelIndex counts from 1.
 */
export const levelBlocks = [sums(30, { levelIndex: 1 }), products(30, { levelIndex: 2 })]
