/*
 * Moves a running relay exam to question 5 while the verdict on an answer is still standing, then
 * lets 2500 pass: the verdict's end must not move the exam on again.
 */
import { expect, test } from 'vitest'
import { playRelay } from '../../../../workbench/classroom/duelStage.ts'
import { GameAction } from '../../Games/GameAction.ts'
import { useDuelStage } from '../../Games/testing.ts'

const { pass } = useDuelStage()

test('the verdict of an answer skips no question when the exam has gone on during it', async () => {
  const exam = await playRelay({ isRunning: true, classmates: 1 })
  await pass(1)
  if (!(exam.gameAction instanceof GameAction)) throw new Error('The exam has no panel')
  exam.gameAction.confirm('12')
  exam.go(5)
  await pass(2500)
  expect(exam.current).toBe(5)
})
