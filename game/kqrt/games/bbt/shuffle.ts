import { pick } from '#common/random'
import type { Point } from '#stage'
import { CommonUtils } from '../utils/CommonUtils.ts'

export const boxSide = 250
const gap = 120
const margin = 150

/** The scale at which a grid fits a view, and the boxes' middles column by column, in the units of that scale. */
export function gridOf(
  columns: number,
  rows: number,
  view: { width: number; height: number },
): { scale: number; places: Point[] } {
  const gapAcross = columns === 5 && rows === 1 ? 100 : gap
  const width = boxSide * columns + gapAcross * (columns - 1)
  const height = boxSide * rows + gap * (rows - 1)
  const scaleFor = (length: number, room: number) =>
    Math.min(1, Math.floor((100 * (room - margin)) / length) / 100)
  const scale = Math.min(scaleFor(width, view.width), scaleFor(height, view.height))
  const left = (view.width / scale - width + boxSide) / 2
  const top = (view.height / scale - height + boxSide) / 2 + (rows === 3 ? 30 : 0)
  const places = Array.from({ length: columns * rows }, (_, i) => ({
    x: left + Math.floor(i / rows) * (boxSide + gapAcross),
    y: top + (i % rows) * (boxSide + gap),
  }))
  return { scale, places }
}

/** The numbers from 0 in a random order; the box with the 0 holds the prize. */
export function drawLabels(count: number): number[] {
  const labels: number[] = []
  for (let label = 0; label < count; label++) {
    if (Math.random() < 0.5) labels.unshift(label)
    else labels.push(label)
  }
  CommonUtils.randomArray(labels)
  return labels
}

/** The labels of two boxes that trade places. */
export type Swap = readonly [number, number]
/** For each line its swap in each step, if it makes one. */
export type SwapLists = (Swap | undefined)[][]

/** Cells are counted column by column. The partner is the other cell of the line's latest swap. */
interface Line {
  active?: number
  partner?: number
}

/** Swaps on several lines at once. The first follows the prize for half of the steps; no two lines touch a cell together. */
export function planSwaps(
  labels: readonly number[],
  rows: number,
  steps: number,
  lineCount: number,
): SwapLists {
  const standing = [...labels]
  const cells = [...labels.keys()]
  const lines = Array.from(
    { length: lineCount },
    (_, i): Line => (i === 0 ? { active: labels.indexOf(0) } : {}),
  )
  const lists: SwapLists = lines.map(() => [])

  const neighbours = (of: number): number[] =>
    cells.filter(cell => {
      const across = Math.abs(Math.floor(cell / rows) - Math.floor(of / rows))
      return Math.max(across, Math.abs((cell % rows) - (of % rows))) === 1
    })

  function swap(
    line: Line,
    active: number,
    candidates: readonly number[],
    follows: () => boolean,
  ): Swap | undefined {
    const chosen = pick(candidates)
    if (chosen === undefined) return undefined
    const pair = [standing[chosen], standing[active]] as const
    ;[standing[active], standing[chosen]] = pair
    ;[line.active, line.partner] = follows() ? [chosen, active] : [active, chosen]
    return pair
  }

  function prizeSwap(line: Line, step: number): Swap | undefined {
    const { active = 0, partner } = line
    const near = lineCount === 1 && rows === 1 ? cells.filter(cell => cell !== active) : neighbours(active)
    const candidates = near.length > 1 ? near.filter(cell => cell !== partner) : near
    return swap(line, active, candidates, () => step < steps / 2 || Math.random() < 0.5)
  }

  function decoySwap(line: Line, before: readonly Line[]): Swap | undefined {
    const isFree = (cell: number) =>
      !before.some(({ active, partner }) => cell === active || cell === partner)
    if (line.active === undefined || !isFree(line.active)) {
      const free = cells.filter(isFree)
      CommonUtils.randomArray(free)
      line.active = pick(free)
    }
    if (line.active === undefined) return undefined
    return swap(line, line.active, neighbours(line.active).filter(isFree), () => Math.random() <= 0.8)
  }

  for (let step = 0; step < steps; step++) {
    for (const [i, line] of lines.entries())
      lists[i].push(i === 0 ? prizeSwap(line, step) : decoySwap(line, lines.slice(0, i)))
  }
  return lists
}
