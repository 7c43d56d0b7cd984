import type { Point } from '#stage'

/** How an item moves while it is shown, from and to an offset from its place. */
export interface Motion {
  from: Point
  to: Point
  /** "inOut": each takes half the time. */
  fade: 'in' | 'out' | 'inOut'
  ease: 'linear' | 'cubicOut' | 'cubicInOut'
}

const place = { x: 0, y: 0 }

const directions = [-200, 0, 200]
  .flatMap(x => [-200, 0, 200].map(y => ({ x, y })))
  .filter(({ x, y }) => x || y)

/** The slide of "twinking", and the far ends from which "internal" and "external" draw one. */
const ways = {
  /** An abacus, up and down. */
  upright: {
    slide: [
      { x: 0, y: -80 },
      { x: 0, y: 80 },
    ],
    far: [
      { x: 0, y: -300 },
      { x: 0, y: 300 },
    ],
    isEased: false,
  },
  /** A number above a board, to the left. */
  sideways: { slide: [place, { x: -160, y: 0 }], far: [{ x: -300, y: 0 }], isEased: false },
  /** A number that has the screen to itself. */
  free: {
    slide: [
      { x: 100, y: 0 },
      { x: -100, y: 0 },
    ],
    far: directions,
    isEased: true,
  },
}

export type Way = keyof typeof ways

/** Nothing for a distraction that doesn't move its item. */
export function motionOf(disturb: string, way: Way, random = Math.random): Motion | undefined {
  const { slide, far, isEased } = ways[way]
  const end = far[Math.floor(random() * far.length)]
  if (disturb === 'twinking') return { from: slide[0], to: slide[1], fade: 'inOut', ease: 'linear' }
  if (disturb === 'internal')
    return { from: end, to: place, fade: 'in', ease: isEased ? 'cubicOut' : 'linear' }
  if (disturb === 'external')
    return { from: place, to: end, fade: 'out', ease: isEased ? 'cubicInOut' : 'linear' }
  return undefined
}
