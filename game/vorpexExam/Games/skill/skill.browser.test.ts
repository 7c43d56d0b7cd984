/*
 * Checks on a running stage that the skill bar keeps its counts in storage and shows its info
 * panel, and that bolts can be repeated.
 */
import { expect, test } from 'vitest'
import { stage } from '#stage'
import { thrower } from '../Roles/sheets/machines.ts'
import { useDuelStage } from '../testing.ts'
import { SkillBox } from './SkillBox.ts'
import { Thunder } from './Thunder.ts'

useDuelStage()

test('a skill bar goes on from the counts of the one before, whatever else is stored', () => {
  const bar = () => new SkillBox(thrower.skills)
  const shown = ({ skillItemArr }: SkillBox) =>
    skillItemArr.map(({ maskLabel, countDown }) => maskLabel.visible && countDown.text)
  // The JSON is cut short, so the buttons start from their full counts.
  localStorage.setItem('castle_skill_cd_7', '[0,')
  const first = bar()
  expect(shown(first)).toEqual([false, '3', '5', '8'])
  for (let i = 0; i < 3; i++) first.handleAnswer(true)
  // Three right answers bring 3, 5 and 8 down to 0, 2 and 5, and a new bar reads these from
  // storage.
  expect(shown(bar())).toEqual([false, false, '2', '5'])

  first.skillItemArr[2].event('mousedown')
  // The button at index 2 stands at (100 + 30) * 2 = 260.
  expect([first.introTitle.text, first.skillInfo.visible, first.skillInfo.x]).toEqual([
    '【三重打击】',
    true,
    260,
  ])
  first.skillItemArr[2].event('mouseout')
  expect(first.skillInfo.visible).toBe(false)
})

test("a bolt's strands follow from its seed alone", () => {
  const bolt = (seed: number, branchCount: number) =>
    new Thunder(stage, 0, 100, 100, 400, 0, 0, { seed, branchCount }).branchSprites.map(
      sprite => sprite.removeSelf().draw.bounds,
    )
  const [first, second] = bolt(5, 2)
  expect(first).not.toEqual(second)
  // The second strand was seeded with 5 + 10000 * 1, hence the match.
  expect([bolt(10_005, 1), bolt(5, 0)]).toEqual([[second], []])
})
