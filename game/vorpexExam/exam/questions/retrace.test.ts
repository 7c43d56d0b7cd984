/*
 * The tests check that the order in which blocks and repeated questions entered a student's list
 * can be recovered from the answers alone. Short cases compare the result with an order worked out
 * by hand. A long round then runs on the room's own functions, and the list rebuilt from the
 * recovered order must agree with the room at each answered place.
 */
import { expect, test } from 'vitest'
import type { QuestionBlock } from '#common/wire/questions'
import type { Answer } from '#common/wire/room'
import { addBlock, askedAt, newRound, nextPlace, takeAnswer } from '../../../../service/rooms/round.ts'
import { addQuestions, askAgain, type Paper } from './paper.ts'
import { retraceOrder } from './retrace.ts'

const block = (answers: number[], group = 'watch'): QuestionBlock => ({
  questions: answers.map(a => ({ q: String(a), a: String(a) })),
  templates: { group, id: group, wQueRedoTime: 2 },
})
/**
 * No two questions share an answer, so a right answer tells which question stood at its place.
 */
const [one, two, three] = [block([1, 2]), block([3, 4]), block([5, 6])]

/** Answers from the first place on; "x" is wrong. */
const given = (texts: string): Answer[] =>
  texts.split(' ').map((u, i) => ({ i, u, a: u === 'x' ? 'F' : 'T', t: 0 }))

// The columns are the blocks, the answers, the remembered order and the expected number of copies
// before each block. In "x 2 1 3 x 4 5" the 1 at place 2 is the first mistake asked again, so the
// second block follows one copy; the 4 at place 5 is another copy, so the third block follows two.
// Fit counts before memory: a remembered 1 loses to a right 3 at place 2, but decides when that
// place was answered wrong.
test.each([
  ['all blocks were there from the start', [one, two, three], 'x 2 3 4 5 6 1', [0, 0, 0], [0, 0, 0]],
  ['each block came after a mistake', [one, two, three], 'x 2 1 3 x 4 5', [0, 0, 0], [0, 1, 2]],
  ['one came between two mistakes', [one, two], 'x x 1 3 4 2', [0, 0], [0, 1]],
  ['a copy answered wrong again', [one, two], 'x 2 x 3', [0, 0], [0, 1]],
  ['pairs', [one, block([3, 4], 'doubleCal')], 'x 2 1 3&&4', [0, 0], [0, 1]],
  [
    'numbers drawn on the page',
    [one, block([0, 0], 'beadToDigit'), three],
    'x 2 77 88 1 5',
    [0, 0, 0],
    [0, 0, 1],
  ],
  ['what this device remembers holds where no answer tells', [one, two], 'x 2 x', [0, 1], [0, 1]],
  ['but not against answers given on another', [one, two], 'x 2 3', [0, 1], [0, 0]],
  ['a block that it has not seen came last', [one, two], 'x x', [0], [0, 2]],
  ['an answer that fits nothing spoils nothing', [one, two], 'x 99 1 3', [0, 0], [0, 1]],
])('%s', (_, blocks, answers, likely, order) => {
  expect(retraceOrder(blocks, given(answers), likely)).toEqual(order)
})

test('after any right answer of a long round, every answered place has the question that the room has there', () => {
  const fresh = (k: number) => block(Array.from({ length: 6 }, (_, i) => 10 * k + i))
  const round = newRound(1, 1, [7], [fresh(0), fresh(1)])
  round.status = 'RUNNING'
  const [player] = round.players
  const expected = (place: number) => askedAt(round, player, place)?.question.a
  for (let i = 0; i < 80; i++) {
    // A fixed pattern keeps failures repeatable: in every seven answers, the third and the sixth
    // are wrong.
    const isRight = (i * i) % 7 < 3
    takeAnswer(round, player, { i, a: isRight ? 'T' : 'F', u: isRight ? `${expected(i)}` : 'x', t: 0 }, 0)
    // The second reason stands for a classmate who is ahead.
    if (player.list.length - nextPlace(round, player) < 5 || i % 17 === 9)
      addBlock(round, fresh(round.blocks.length))
    // A wrong answer doesn't show which question stood at its place, so the comparison waits for
    // the next right one.
    if (!isRight) continue

    // With zeros as the likely order, nothing but the answers can push a block behind a copy.
    const order = retraceOrder(
      round.blocks,
      player.answers,
      round.blocks.map(() => 0),
    )
    const paper: Paper = { questions: [], templateSettings: [], replies: [] }
    const mistakes = player.answers.filter(({ a }) => a === 'F')
    // The extra step after the last block adds the copies that are left; its slice is empty, so no
    // block comes with it.
    for (const k of [...order.keys(), order.length]) {
      // Blocks have six questions, so block 2 with three copies before it starts at 6 * 2 + 3 =
      // 15. The length is compared, not the number of mistakes used, because a mistake need not
      // add a copy.
      while (mistakes.length > 0 && paper.questions.length < 6 * k + (order[k] ?? 99))
        askAgain(paper, mistakes.splice(0, 1)[0].i)
      addQuestions(paper, round.blocks.slice(k, k + 1))
    }
    expect(player.answers.map(({ i }) => paper.questions[i].a)).toEqual(
      player.answers.map(({ i }) => expected(i)),
    )
  }
})
