/** The colours of the whole product; pictures take theirs from here or shade them. */
export const palette = {
  ink: '#3b2a20',
  cream: '#fff8ea',
  paper: '#ffffff',
  sand: '#f1ebd8',
  sun: '#ffb52e',
  orange: '#f5822a',
  leaf: '#3fae5a',
  sky: '#4cb4e7',
  berry: '#e2504d',
  wood: '#c98b4a',
  darkWood: '#8a5a2b',
  night: '#0a1f34',
  cyan: '#00eaff',
  gold: '#ffcf4a',
} as const

/** Mixes two colours; `share` is the part of the second. */
export function mix(first: string, second: string, share: number): string {
  const [a, b] = [channels(first), channels(second)]
  const mixed = a.map((value, i) => Math.round(value + (b[i] - value) * share))
  return `#${mixed.map(value => value.toString(16).padStart(2, '0')).join('')}`
}

export const lighter = (colour: string, share: number): string => mix(colour, '#ffffff', share)

/** Darker and a little warmer than plain black would make it. */
export const darker = (colour: string, share: number): string => mix(colour, '#1c1020', share)

/** The colour with an opacity from 0 to 1. */
export function clear(colour: string, opacity: number): string {
  return `${colour}${Math.round(opacity * 255)
    .toString(16)
    .padStart(2, '0')}`
}

function channels(colour: string): number[] {
  return [1, 3, 5].map(at => Number.parseInt(colour.slice(at, at + 2), 16))
}
