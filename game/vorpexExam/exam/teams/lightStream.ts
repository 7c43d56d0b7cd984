/*
 * Draws the light of a right answer from plain discs and lines: `streamLight` for the flight and
 * `glow` for the arrival. Pieces are built by `disc` or `beam` and handed to `fade`, which moves
 * them to their end look and destroys them there. Nothing is kept between calls, so several lights
 * can run at once.
 */
import { ease, type Point, Sprite, timers, tweens } from '#stage'

const [white, yellow, gold] = ['#FFFFFF', '#FFFF00', '#FFD700']

interface Look {
  x?: number
  y?: number
  alpha?: number
  scaleX?: number
  scaleY?: number
}

const scaled = (scale: number): Look => ({ scaleX: scale, scaleY: scale })
const times = (count: number): number[] => Array.from({ length: count }, (_, k) => k)
/**
 * A share of 0 gives `from` and 1 gives `to`; a quarter of the way from x 100 to 300 is 150.
 */
const along = (from: Point, to: Point, share: number): Point => ({
  x: from.x + (to.x - from.x) * share,
  y: from.y + (to.y - from.y) * share,
})

/** Discs about one centre, the later on top. */
function disc(parent: Sprite, look: Look, ...rings: [radius: number, color: string][]): Sprite {
  // The circles lie about the node's own origin, so scaling it later leaves the centre in place.
  const node = parent.addChild(new Sprite().set(look))
  for (const [radius, color] of rings) node.draw.circle(0, 0, radius, color)
  return node
}

/** The piece is gone at the end of its way. */
function fade(piece: Sprite, ends: Look, time: number, delay = 0): void {
  tweens.to<Sprite>(piece, ends, time, { ease: ease.cubicOut, delay, done: () => piece.destroy() })
}

function beam(layer: Sprite, from: Point, to: Point): void {
  const line = layer.addChild(new Sprite().set({ alpha: 0.9 }))
  const grow = (step: number) => {
    // The tip moves on by 3% a step, from 0.03 to 0.99 of the way at step 33.
    const points = [from, along(from, to, 0.03 * step)]
    // Each step draws the whole beam again, so the last drawing has to be cleared first.
    line.draw.clear().lines(points, white, 16).lines(points, yellow, 2)
    if (step < 33) timers.once(1, line, grow, [step + 1])
  }
  grow(1)
  // Fading starts at once, while the beam is still growing.
  fade(line, { alpha: 0 }, 300)
}

/** Light that flies from one point of a layer to another: an arc of sparks, a beam, glowing balls and their trail. */
export function streamLight(layer: Sprite, from: Point, to: Point): void {
  for (const k of times(15)) {
    const { x, y } = along(from, to, k / 14)
    // The sine is 0 at both ends and 1 at k = 7, so the arc leaves the straight line by up to 300
    // in the middle.
    const end = { x, y: y + 300 * Math.sin((k / 14) * Math.PI), alpha: 0.5, ...scaled(0.2) }
    fade(disc(layer, from, [4 + 3 * Math.random(), white]), end, 300 + 30 * k)
  }
  beam(layer, from, to)

  const balls = layer.addChild(new Sprite())
  for (const k of times(3)) {
    const ball = disc(balls, { ...from, alpha: 0.6 - 0.15 * k }, [20 + 15 * k, white])
    // All three start together but take 300, 500 and 700 ms, so the larger, fainter balls fall
    // behind.
    fade(ball, { ...to, alpha: 0, ...scaled(2) }, 300 + 200 * k)
  }

  const trail = layer.addChild(new Sprite())
  for (const k of times(5)) {
    // A disc lasts 48 ms and the next comes after 60, so the trail shows one at a time, at 0, 0.2,
    // 0.4, 0.6 and 0.8 of the way.
    timers.once(60 * k, trail, () => {
      fade(
        disc(trail, { ...along(from, to, k / 5), alpha: 0.8 }, [15, white]),
        { alpha: 0, ...scaled(0.5) },
        48,
      )
    })
  }
}

/** Rings, a golden core and a burst of sparks about a point, where the light arrives. */
export function glow(parent: Sprite, centre: Point): void {
  const holder = parent.addChild(new Sprite().set({ ...centre, zOrder: 10 }))
  // The last ring ends after 400 + 1100 = 1500 ms, so the holder outlives its pieces.
  timers.once(2000, holder, holder.destroy)
  for (const k of times(5)) {
    const ring = disc(holder, { alpha: 0.8 - 0.15 * k, ...scaled(0.1) }, [20 + 15 * k, white])
    fade(ring, { alpha: 0, ...scaled(2.5) }, 300 + 200 * k, 100 * k)
  }
  fade(disc(holder, scaled(0.5), [15, white], [12, yellow], [9, gold]), { alpha: 0, ...scaled(3) }, 600)
  for (const k of times(8)) {
    const at = (distance: number) => ({
      x: distance * Math.cos((k * Math.PI) / 4),
      y: distance * Math.sin((k * Math.PI) / 4),
    })
    fade(disc(holder, at(10), [3, white], [2, yellow]), { ...at(60), alpha: 0, ...scaled(0.5) }, 600, 50 * k)
  }
}
