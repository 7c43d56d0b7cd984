/** Eases map the share of a tween's time that has passed to the share of its way. */
export type Ease = (t: number) => number

const overshoot = 1.70158

/**
 * Negative until t passes 1.70158 / 2.70158, about 0.63, so the tween first backs away: t = 0.5
 * gives about -0.088.
 */
const backIn: Ease = t => t * t * ((overshoot + 1) * t - overshoot)

const mirrored =
  (start: Ease): Ease =>
  t =>
    1 - start(1 - t)

export const ease = {
  linear: t => t,
  quadOut: t => t * (2 - t),
  cubicOut: t => 1 - (1 - t) ** 3,
  cubicInOut: t => (t < 0.5 ? 4 * t ** 3 : 1 - 4 * (1 - t) ** 3),
  quintIn: t => t ** 5,
  quintOut: t => 1 - (1 - t) ** 5,
  // The curve alone would end at 1 - 2 ** -10, about 0.999, so t = 1 is answered with exactly 1.
  expoOut: t => (t < 1 ? 1 - 2 ** (-10 * t) : 1),
  sineIn: t => 1 - Math.cos((t * Math.PI) / 2),
  sineOut: t => Math.sin((t * Math.PI) / 2),
  sineInOut: t => (1 - Math.cos(t * Math.PI)) / 2,
  backIn,
  backOut: mirrored(backIn),
  bounceOut: t => {
    // 7.5625 is 2.75 squared, so this arc reaches 1 just where the next one starts, also at 1.
    if (t < 1 / 2.75) return 7.5625 * t ** 2
    if (t < 2 / 2.75) return 7.5625 * (t - 1.5 / 2.75) ** 2 + 0.75
    if (t < 2.5 / 2.75) return 7.5625 * (t - 2.25 / 2.75) ** 2 + 0.9375
    return 7.5625 * (t - 2.625 / 2.75) ** 2 + 0.984375
  },
} satisfies Record<string, Ease>
