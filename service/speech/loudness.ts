import { filtered, highPass, highShelf } from './filters.ts'

const window = 0.2
const ceiling = 0.85

/**
 * How loud the ear finds a sound, in decibels: the loudest fifth of a second, high tones counting more and deep
 * ones less. Shorter sounds seem softer than their peak, and so they come out here.
 */
export function loudness(samples: Float32Array, rate: number): number {
  const heard = filtered(samples, highShelf(rate, 1500, 4), highPass(rate, 38, 0.5))
  const length = Math.round(window * rate)
  let energy = 0
  let loudest = 0
  for (let i = 0; i < heard.length; i++) {
    energy += heard[i] ** 2
    if (i >= length) energy -= heard[i - length] ** 2
    loudest = Math.max(loudest, energy)
  }
  return 10 * Math.log10(loudest / length + 1e-12)
}

/** Brings a sound to the given loudness; peaks that would not fit are rounded off, never cut. */
export function levelled(samples: Float32Array, rate: number, decibels: number): Float32Array {
  const gain = 10 ** ((decibels - loudness(samples, rate)) / 20)
  return samples.map(sample => rounded(sample * gain))
}

const knee = 0.6

function rounded(sample: number): number {
  const size = Math.abs(sample)
  if (size <= knee) return sample
  const room = ceiling - knee
  return Math.sign(sample) * (knee + room * Math.tanh((size - knee) / room))
}

/**
 * Cuts the silence before and after a sound, and softens both cuts so that they do not click.
 * @param floor what counts as silence, as a part of the loudest moment
 */
export function trimmed(samples: Float32Array, rate: number, floor = 0.012): Float32Array {
  const peak = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)
  const audible = (sample: number) => Math.abs(sample) > peak * floor
  const first = samples.findIndex(audible)
  if (first < 0) return new Float32Array()
  const start = Math.max(0, first - Math.round(0.004 * rate))
  const end = samples.findLastIndex(audible) + Math.round(0.015 * rate)
  return faded(samples.slice(start, end), rate, 0.003, 0.012)
}

export function faded(samples: Float32Array, rate: number, fadeIn: number, fadeOut: number): Float32Array {
  const rise = Math.max(1, fadeIn * rate)
  const fall = Math.max(1, fadeOut * rate)
  const last = samples.length - 1
  return samples.map((sample, i) => sample * Math.min(1, i / rise, (last - i) / fall))
}
