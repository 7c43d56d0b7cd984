/*
 * Mounts the live ranking panel and the end screen on a real stage in a browser and checks which
 * rows a viewer sees, in which order, and what a click or tap sets off. Every test builds its rows
 * with `people`, whose points fall by one per player, so that list order, id and rank agree at
 * first. The viewer's role and the round stand in shared state that is set again before each test;
 * teacher tests override the role before they build their screen. Rows move over several frames,
 * so many checks poll.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { stage, startStage, timers } from '#stage'
import { tap } from '#stage/testing'
import { GApi } from '../../GApi/GApi.ts'
import { nobody, ranked } from '../../state/ranking.ts'
import { $_RANK, $_USER, type RankRow } from '../../state/round.ts'
import { RankEnd } from '../endScreens/RankEnd.ts'
import { RankEndItem } from '../endScreens/RankEndItem.ts'
import { Rank01 } from './Rank01.ts'
import { RankItem } from './RankItem.ts'

beforeAll(async () => {
  // Relative picture paths resolve against this base, so it has to stand in the head before the
  // stage starts.
  document.head.append(Object.assign(document.createElement('base'), { href: '/game/vorpexExam/' }))
  await startStage({ background: '#0a1f34', renderScale: 0.1 })
})
beforeEach(() => {
  Object.assign($_RANK, { viewPoint: 'student', mode: 'pro', groupCount: 0, roomId: 5, roundId: 6, round: 2 })
  // Player 60 starts far below the 14 rows in sight, so the own row shows at the top only once it
  // has risen.
  $_USER.id = 60
})
afterEach(() => stage.destroyChildren())

/** Player 1 leads, and so on. */
const people = (count: number): RankRow[] =>
  Array.from({ length: count }, (_, i) => ({
    ...nobody,
    id: i + 1,
    rank: i + 1,
    name: `生${i + 1}`,
    score: 1000 - i,
    group: 1,
    right: 3,
    wrong: 1,
  }))

/** The names in sight, from the top. */
const shown = ({ vPanel }: Rank01) =>
  vPanel.children
    .filter(item => item instanceof RankItem)
    .filter(({ visible, alpha }) => visible && alpha === 1)
    .sort((a, b) => a.y - b.y)
    .map(({ nameLabel }) => nameLabel.text)

test('the live ranking follows a class of 200 with a handful of rows on the stage', async () => {
  const rows = people(200)
  const panel = stage.addChild(new Rank01(rows, 100))
  expect(shown(panel)).toEqual(rows.slice(0, 14).map(({ name }) => name))
  Object.assign(rows[59], { score: 5000 })
  // `renewData` takes no rows, so the new order goes into the same array that the panel was given.
  // With 5000 points against 1000, player 60 comes first.
  rows.splice(0, 200, ...ranked(rows))
  panel.renewData()
  expect(panel.myrankLabel.text).toBe('1')
  const names = ['生60(我)', ...Array.from({ length: 13 }, (_, i) => `生${i + 1}`)]
  await expect.poll(() => shown(panel)).toEqual(names)
  expect(panel.vPanel.children.length).toBeLessThan(25)
  // The others are kept up to date as well, and none changes its player.
  const texts = () => panel.rankItems.map(({ id, rank }) => [id, rank.text])
  // Players 1 to 59 each drop one place and 61 to 200 keep theirs: player 1 now shows '2', player
  // 61 still '61'.
  const ranks = new Map(rows.map(({ id, rank }) => [id, String(rank)]))
  await expect.poll(texts, { timeout: 9000 }).toEqual(people(200).map(({ id }) => [id, ranks.get(id)]))
})

test('a phone that gets news with every long frame still shows all rows', async () => {
  const rows = people(200)
  const panel = stage.addChild(new Rank01(rows, 100))
  Object.assign(rows[59], { score: 5000 })
  rows.splice(0, 200, ...ranked(rows))
  timers.everyTick(panel, () => {
    // Blocks each tick for 50 ms before the next news, so the panel must get on with its rows
    // between calls instead of starting over.
    for (const end = performance.now() + 50; performance.now() < end; );
    panel.renewData()
  })
  await expect.poll(() => shown(panel)[0]).toBe('生60(我)')
})

test('rows change places together, so that none stands in for two', async () => {
  const rows = people(12)
  const panel = stage.addChild(new Rank01(rows, 100))
  const items = panel.vPanel.children.filter(item => item instanceof RankItem && item.visible)
  const before = items.map(({ y }) => y)
  // Reverses the order: place n becomes 13 - n, which with twelve rows is never the same place, so
  // every row has to move.
  for (const row of rows) Object.assign(row, { score: row.id })
  rows.splice(0, 12, ...ranked(rows))
  panel.renewData()
  const moved = () => items.filter(({ y }, i) => y !== before[i]).length
  // Polls closely to catch the first movement; by then all twelve must have left their places.
  await expect.poll(moved, { interval: 5 }).toBeGreaterThan(0)
  expect(moved()).toBe(12)
})

test('a teacher scrolls to every player and chooses one by a tap', async () => {
  Object.assign($_RANK, { viewPoint: 'teacher' })
  const select = vi.fn()
  const panel = stage.addChild(new Rank01(people(200), 100, select))
  const { scroll } = panel.vPanel
  if (scroll) scroll.value = scroll.max
  await expect.poll(() => shown(panel)).toContain('生200')
  const last = panel.vPanel.children.find(item => item instanceof RankItem && item.id === 195)
  // The row must have arrived before its position is turned into stage coordinates, or the tap
  // could miss it.
  await expect.poll(() => last?.x).toBe(0)
  const { x = 0, y = 0 } = last?.toStage({ x: 100, y: 25 }) ?? {}
  tap(x, y)
  expect(select).toHaveBeenCalledExactlyOnceWith(195)
})

const rowsOf = ({ pList }: RankEnd) => pList.children.filter(item => item instanceof RankEndItem)

test('the end screen shows medals, then numbers, and marks the own row', () => {
  const screen = stage.addChild(new RankEnd(people(70), { backToReadyRoom() {} }))
  const looks = rowsOf(screen).map(({ rank, rankImg }) => [rank.visible && rank.text, rankImg.visible])
  expect(looks.slice(2, 4)).toEqual([
    [false, true],
    ['4', false],
  ])
  const own = rowsOf(screen).find(({ ownFrame }) => ownFrame.visible)
  // Place 60 has index 59, so the own row lies 59 * 84 = 4956 down the list.
  expect([own?.nameLabel.text, own?.y, screen.resultBtn.visible]).toEqual(['生60', 59 * 84, false])
})

test('a teacher can look the answers up, and everybody leaves by the same button', () => {
  Object.assign($_RANK, { viewPoint: 'teacher' })
  const post = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
  const leave = vi.fn()
  const { resultBtn, sureBtn } = stage.addChild(new RankEnd(people(2), { backToReadyRoom: leave }))
  resultBtn.event('click')
  expect(post).toHaveBeenCalledWith('showPkResult', { roomId: 5, roundId: 6, round: 2 })
  sureBtn.event('click')
  expect(leave).toHaveBeenCalledOnce()
})
