/** Draws the same numbers from the same seed, in every browser. */
export class SeededRandom {
  seed: number

  constructor(seed: number | string) {
    this.seed = Math.abs(typeof seed === 'string' ? this.hashString(seed) : seed) % (2 ** 32 - 1)
  }

  hashString(text: string): number {
    return text.split('').reduce((hash, unit) => (hash * 31 + unit.charCodeAt(0)) | 0, 0)
  }

  /** From 0 to below 1. */
  next(): number {
    this.seed = (1664525 * this.seed + 1013904223) % 2 ** 32
    return this.seed / 2 ** 32
  }

  /** A whole number from `from` to below `end`. */
  nextInt(from: number, end: number): number {
    return Math.floor(this.next() * (end - from)) + from
  }
}
