import type { JSHandle, Page } from '@playwright/test'

/** As much of the contest page's nodes as playing its games takes. */
interface Node {
  readonly parent?: Node
  readonly children: readonly Node[]
  readonly visible: boolean
  readonly name: string
  readonly width: number
  readonly height: number
  readonly label?: string
  toStage(point: { x: number; y: number }): { x: number; y: number }
  /** Of a game. */
  readonly templateId?: string
  readonly locked?: boolean
  readonly nums?: readonly unknown[]
  readonly exam?: { current: number; questions: { a: string }[] }
  readonly data?: { cells?: number[] }
  readonly sudoku?: Node
  /** Of a honeycomb's cell, and of a tile with digits or beads. */
  readonly info?: { text: string }
  readonly status?: { page: number }
  readonly card?: { number: string; isBeads: boolean }
}

export type GameId = 'gameSchulte' | '24point' | 'findLollipop' | 'beadDigitConnect' | 'sudoku'

/** Runs in the page: where to tap next, in its pixels; nothing while the game isn't shown. */
function nextTaps(anyNode: unknown, id: GameId): { x: number; y: number }[] | undefined {
  let stage = anyNode as Node
  while (stage.parent) stage = stage.parent
  const below = (node: Node): Node[] =>
    node.children.filter(({ visible }) => visible).flatMap(child => [child, ...below(child)])
  const shown = below(stage)
  const game = shown.find(node => (id === 'gameSchulte' ? node.info : node.templateId === id))
  const canvas = document.querySelector('canvas')?.getBoundingClientRect()
  if (!game || !canvas) return undefined
  const own = below(game)

  const moves: Record<GameId, () => (Node | undefined)[]> = {
    gameSchulte: () =>
      shown
        .filter(({ info, status }) => info && status?.page === 0)
        .sort((a, b) => Number(a.info?.text) - Number(b.info?.text)),
    '24point'() {
      const tiles = game.nums?.length ? [] : own.filter(({ label }) => label).reverse()
      const [first] = tiles
      return [first, tiles.find(tile => tile !== first && Number(tile.label) + Number(first.label) === 24)]
    },
    findLollipop: () => (game.locked ? [] : [own.find(({ name }) => name === 'c0')]),
    beadDigitConnect() {
      const tiles = (isBeads: boolean) =>
        own
          .filter(({ card }) => card?.isBeads === isBeads)
          .sort((a, b) => Number(a.card?.number) - Number(b.card?.number))
      return tiles(false).flatMap((tile, i) => [tile, tiles(true)[i]])
    },
    sudoku() {
      const solution = game.exam?.questions[game.exam.current].a.split(',') ?? []
      const isOpen = (cell: number) => String(game.data?.cells?.[cell]) !== solution[cell]
      return solution.flatMap((digit, cell) =>
        isOpen(cell) ? [game.sudoku?.children[cell], own.find(({ label }) => label === digit)] : [],
      )
    },
  }
  return moves[id]()
    .filter(node => node !== undefined)
    .map(node => node.toStage({ x: node.width / 2, y: node.height / 2 }))
    .map(({ x, y }) => ({
      x: canvas.left + (x / stage.width) * canvas.width,
      y: canvas.top + (y / stage.height) * canvas.height,
    }))
}

export interface Table {
  /** With touch; the contest page fills it. */
  page: Page
  /** Any node on the contest page's stage, such as the exam. */
  node: JSHandle
  /** Lets so much of the page's time go by. */
  pass(ms: number): Promise<unknown>
  /** Asked before each move; by default it plays until the game has left the screen. */
  isOver?(): Promise<boolean>
  /** Asks after every tap too. */
  isCareful?: boolean
}

const longestWait = 60_000
const step = 250

/**
 * Waits for a game and plays all its boards by taps, without a fault: the honeycomb upwards, 24 points by sums.
 * It taps only what stands still.
 */
export async function playGame(id: GameId, { page, node, pass, isOver, isCareful }: Table): Promise<void> {
  let last: string | undefined
  for (let waited = 0; waited < longestWait; waited += step) {
    if (await isOver?.()) return
    const taps = await node.evaluate(nextTaps, id)
    if (!taps && last !== undefined) return
    if (taps?.length && JSON.stringify(taps) === last) {
      for (const { x, y } of taps) {
        await page.touchscreen.tap(x, y)
        if (isCareful && (await isOver?.())) return
      }
      waited = 0
    }
    last = JSON.stringify(taps)
    await pass(step)
  }
  throw new Error(`The game ${id} offers nothing to tap`)
}
