/*
 * Plays duel games from the teacher's side and checks how the panel replays a student's answer.
 * follow opens a running exam with two blocks of one question each, then pushes a ranking row with
 * one wrong answer; each test reads the panel and lets time pass with pass. The timing matters, as
 * the answer stands for a moment before the exam moves on.
 */
import { expect, test, vi } from 'vitest'
import { playRelay } from '../../../../workbench/classroom/duelStage.ts'
import { GameAction } from '../../Games/GameAction.ts'
import { useDuelStage } from '../../Games/testing.ts'
import { SApi } from '../../SApi/SApi.ts'
import { $_RANK } from '../../state/round.ts'

const { pass } = useDuelStage()

/** A teacher's panel, just after the student's first answer. */
async function follow(group: string, lastU: string, nextGroup = group) {
  Object.assign($_RANK, { viewPoint: 'teacher' })
  // The two questions have the answers 12 and 13; the second block may be of another group, so
  // that a change of game can be tested.
  const blocks = [group, nextGroup].map((id, k) => ({
    templates: { group: id, id, op1: [2] },
    questions: [{ t: 'plus', q: `${12 + k}`, a: `${12 + k}` }],
  }))
  const exam = await playRelay({ blocks, isRunning: true, classmates: 1 })
  await pass(1)
  const { gameAction: panel, selectedStudentId: userId } = exam
  if (!(panel instanceof GameAction)) throw new Error('The exam has no panel')
  exam.webSocketHandle('handleRankPush', [{ userId, qright: 0, qwrong: 1, lastU, i: 0, score: 0 }])
  return { exam, panel }
}

test('an answer is typed into the panel of a duel game, and is gone with its question', async () => {
  const { exam, panel } = await follow('watch', '1234')
  const field = panel.keyboardNode.keyboardReplyNode
  // After 1.1 seconds the whole answer stands in red, for the pushed row counts one wrong; a
  // second later the next question has cleared it.
  await pass(1100)
  expect([field.text, field.color, field.visible, exam.current]).toEqual(['1,234', '#FF0000', true, 0])
  await pass(1000)
  expect([field.text, exam.current]).toEqual(['', 1])
})

test('the board of a heard question shows for the answer, also when the speech is still to come', async () => {
  // This promise never settles, so the board has to appear without waiting for the speech.
  vi.spyOn(SApi, 'onlineTts').mockReturnValue(new Promise(() => {}))
  const { panel } = await follow('listenDrawBead', '17')
  expect(panel.abacusBox.visible).toBe(true)
})

test('the question that a teacher leaves does not run on under the notice of the next', async () => {
  const { exam, panel } = await follow('light', '1', 'watch')
  expect(panel.timeTimerCallback).toBeDefined()
  await pass(1300)
  expect([exam.current, exam.notice.visible, panel.timeTimerCallback]).toEqual([1, true, undefined])
})

test('a drawn answer is set on the panel’s abacus', async () => {
  const { exam, panel } = await follow('digitDrawBead', '17')
  const set = () =>
    [0, 1].map(column => panel.abacuses[0].findBeadsByColumn(column).filter(({ isDrew }) => isDrew).length)
  // Column 0 holds the units: 7 is one bead of five and two of one, so three beads. The 1 of the
  // tens is a single bead.
  expect(set()).toEqual([3, 1])
  await pass(1100)
  expect([set(), exam.current]).toEqual([[0, 0], 1])
})
