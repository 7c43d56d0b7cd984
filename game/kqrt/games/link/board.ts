export const lastLevel = 10

const sizes = [
  [4, 3],
  [6, 3],
  [6, 4],
  [7, 4],
  [8, 4],
  [8, 5],
  [8, 6],
]

export interface Board {
  xNum: number
  yNum: number
  /** The side of a tile. */
  btnWidth: number
  startX: number
  startY: number
}

interface Screen {
  width: number
  height: number
  /** What stays free above the board. */
  top: number
  screenAdapt: number
}

/** The largest square tiles of a level that fit the screen; a long phone keeps its notch free. */
export function boardOf(level: number, { width, height, top, screenAdapt }: Screen): Board {
  const [xNum, yNum] = sizes[Math.min(level, sizes.length) - 1]
  const margin = screenAdapt === 1.34 ? 80 : 30
  const notch = screenAdapt >= 2 ? 80 : 0
  const btnWidth = Math.min((width - margin - notch) / xNum, (height - top - margin) / yNum)
  const free = width - btnWidth * xNum
  const startX = free / 2 < notch ? notch + (free - notch) / 2 : free / 2
  return { xNum, yNum, btnWidth, startX, startY: top + (height - top - btnWidth * yNum) / 2 }
}
