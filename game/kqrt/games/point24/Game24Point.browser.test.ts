/*
 * Plays the game of 24 on a real stage with three items, hence six tiles. `start` replaces the
 * view of the moment by a new one with a fresh exam and lets the tiles land; as the storage is
 * emptied only after a test, a second `start` is a reload.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { stage } from '#stage'
import { GApi } from '../../GApi/GApi.ts'
import { examOf, prepareGames, seen, settingOf, tapOn } from '../testing.ts'
import { Game24Point } from './Game24Point.ts'
import { GameData24 } from './GameData24.ts'
import { Tile } from './Tile.ts'

let pass: (ms: number) => Promise<void>
let game: Game24Point | undefined
vi.spyOn(GApi, 'post').mockResolvedValue(undefined)

beforeAll(async () => {
  pass = await prepareGames()
})
afterEach(() => localStorage.clear())

/**
 * A sanction of 0.5 lies below the least delay, so a wrong pair blocks for 800 ms.
 */
const setting = settingOf({ totalNum: 3, errorSanctionTime: 0.5 })
/** Until six tiles have landed, on a device that draws only 20 frames a second. */
const falling = 2700

async function start(wait = falling) {
  const exam = examOf(['19,5', '12,12', '22,2'])
  game?.hide()
  game = stage.addChild(new Game24Point(exam))
  game.start(setting)
  await pass(wait)
  return { exam, game }
}

function tapPair(one: number, other: number): void {
  const first = seen(Tile).find(({ label }) => label === String(one))
  tapOn(first)
  // Leaves out the first tile, or 12 and 12 would be the same tile tapped twice.
  tapOn(seen(Tile).find(tile => tile !== first && tile.label === String(other)))
}

const board = () => seen(Tile).map(({ label, x }) => `${label} at ${x}`)

test('pairs book their items; after a reload the others fall into the same columns, and the last ends the block', async () => {
  const first = await start()
  tapPair(5, 19)
  const left = board()
  expect([first.exam.booked, first.exam.useTime]).toEqual([[{ idx: 0, ua: '24', r: 'T' }], falling])
  const { exam } = await start()
  expect(board()).toEqual(left)
  tapPair(12, 12)
  tapPair(2, 22)
  // The new exam gets only its own two items, and the end of the block is told once, with the 3
  // items it had.
  expect([exam.booked.map(({ idx }) => idx), exam.nextQuestion.mock.calls]).toEqual([[1, 2], [[3]]])
  expect({ ...localStorage }).toEqual({})
})

test('tiles of two items that make 24 go and solve nothing; a time-out leaves no progress', async () => {
  const { exam, game } = await start()
  // 12 times 2 makes 24, but no item consists of these two. Without `lastOver`, the next start
  // would show four tiles.
  tapPair(12, 2)
  expect([exam.booked, board().length]).toEqual([[], 4])
  game.lastOver()
  await start()
  expect(board()).toHaveLength(6)
})

test('a wrong pair blocks taps for 800 ms, but not those of the next block', async () => {
  const { exam, game } = await start()
  tapPair(19, 2)
  await pass(700)
  tapPair(19, 5)
  expect([exam.booked, game.tip.text]).toEqual([[], '延时中，0.1 秒后，继续游戏...'])
  // The wrong pair's 800 ms have 100 left here. `GameData24` is shared by all blocks, so the new
  // start must lift the delay.
  game.hide()
  game.start(setting)
  expect(GameData24.inst.bFalseDelaying).toBe(false)
})
