/** A second-order filter, its coefficients divided by a0. */
export interface Filter {
  /**
   * Weights of the present input and the two inputs before it; a weighs the two outputs before,
   * and a0 is left out because it has become 1.
   */
  b: [number, number, number]
  a: [number, number]
}

/**
 * Runs the filters one after another over a copy, so the caller's samples stay as they were.
 */
export function filtered(samples: Float32Array, ...filters: Filter[]): Float32Array {
  const out = Float32Array.from(samples)
  for (const { b, a } of filters) {
    let x1 = 0
    let x2 = 0
    let y1 = 0
    let y2 = 0
    for (let i = 0; i < out.length; i++) {
      const x = out[i]
      const y = b[0] * x + b[1] * x1 + b[2] * x2 - a[0] * y1 - a[1] * y2
      // The older value moves on before the newer one overwrites it. Input and output share one
      // array, so the input must be kept here before out[i] is replaced.
      x2 = x1
      x1 = x
      y2 = y1
      y1 = y
      out[i] = y
    }
  }
  return out
}

export function lowPass(rate: number, frequency: number, q = Math.SQRT1_2): Filter {
  const { cos, alpha } = angle(rate, frequency, q)
  const b = (1 - cos) / 2
  return normal([b, 2 * b, b], [1 + alpha, -2 * cos, 1 - alpha])
}

export function highPass(rate: number, frequency: number, q = Math.SQRT1_2): Filter {
  const { cos, alpha } = angle(rate, frequency, q)
  const b = (1 + cos) / 2
  // These weights add up to zero, so a constant offset in the sound dies away.
  return normal([b, -2 * b, b], [1 + alpha, -2 * cos, 1 - alpha])
}

export function bandPass(rate: number, frequency: number, q: number): Filter {
  const { cos, alpha } = angle(rate, frequency, q)
  return normal([alpha, 0, -alpha], [1 + alpha, -2 * cos, 1 - alpha])
}

/** Raises or lowers all that lies above the frequency by so many decibels. */
export function highShelf(rate: number, frequency: number, decibels: number): Filter {
  const { cos, alpha } = angle(rate, frequency, Math.SQRT1_2)
  // Divided by 40, not 20, because the top of the shelf is raised by gain squared: 4 dB gives
  // 1.259 here and 1.585 there.
  const gain = 10 ** (decibels / 40)
  const slope = 2 * Math.sqrt(gain) * alpha
  return normal(
    [
      gain * (gain + 1 + (gain - 1) * cos + slope),
      -2 * gain * (gain - 1 + (gain + 1) * cos),
      gain * (gain + 1 + (gain - 1) * cos - slope),
    ],
    [
      gain + 1 - (gain - 1) * cos + slope,
      2 * (gain - 1 - (gain + 1) * cos),
      gain + 1 - (gain - 1) * cos - slope,
    ],
  )
}

/**
 * The frequency must lie between 0 and half the rate. A larger q makes alpha smaller and the bend
 * at the frequency sharper.
 */
function angle(rate: number, frequency: number, q: number) {
  const w = (2 * Math.PI * frequency) / rate
  return { cos: Math.cos(w), alpha: Math.sin(w) / (2 * q) }
}

function normal(b: [number, number, number], [a0, a1, a2]: [number, number, number]): Filter {
  return { b: [b[0] / a0, b[1] / a0, b[2] / a0], a: [a1 / a0, a2 / a0] }
}
