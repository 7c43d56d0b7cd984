/*
 * Puts a panel of 200 ranked players on a real stage, changes the ranking under it, and compares
 * the rows that hang in the list with those that should be in sight. The held clock decides when
 * frames pass, so a reshuffle can strike while rows are still gliding from the one before.
 */
import { beforeAll, expect, test } from 'vitest'
import { stage, startStage } from '#stage'
import { holdTime } from '#stage/testing'
import type { RankRow } from '../model/ranking.ts'
import { yOfPlace } from './RankItem.ts'
import { RankPanel } from './RankPanel.ts'

beforeAll(() => startStage({ background: '#000000' }))

const count = 200

test('of 200 rows just those in sight are shown, up to date, after quick reshuffles and a scroll', async () => {
  const pass = holdTime()
  const rows = Array.from(
    { length: count },
    (_, id): RankRow => ({
      id,
      rank: id + 1,
      right: 0,
      wrong: 0,
      score: 0,
      group: 0,
      avatar: '',
      name: `P${id}`,
      groupName: '',
      action: [],
      isSelf: id === 0,
    }),
  )
  const panel = stage.addChild(new RankPanel(rows)).set({ visible: false })
  const { vPanel } = panel
  panel.hLabel.height = 72 * count
  const reshuffle = (step: number) => {
    // The steps 7, 33 and 91 share no factor with 200, so each gives out every place exactly once:
    // with 7, id 0 gets rank 8 and id 199 rank 1.
    for (const row of rows) Object.assign(row, { rank: ((row.id * step + step) % count) + 1, score: step })
    panel.renewData()
  }
  const shown = () =>
    panel.rankItems.filter(row => row.parent).map(row => [row.studentInfo.id, row.y, row.score.text])
  const due = () =>
    rows
      .filter(({ rank }) => yOfPlace(rank) + 50 > vPanel.scrolled)
      .filter(({ rank }) => yOfPlace(rank) < vPanel.scrolled + vPanel.height)
      .map(({ id, rank, score }) => [id, yOfPlace(rank), String(score)])

  reshuffle(7)
  await pass(100)
  reshuffle(33)
  await pass(1500)
  expect(shown()).toEqual(due())

  reshuffle(91)
  await pass(100)
  if (vPanel.scroll) vPanel.scroll.value = 6000
  await pass(5000)
  expect([vPanel.scrolled, shown()]).toEqual([6000, due()])
  panel.destroy()
})
