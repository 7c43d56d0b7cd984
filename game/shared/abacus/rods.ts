/** A rod's beads are known by their lines: 0 is the upper one, worth five; 1 to 4 are worth one, from the beam down. */
export const allLines: readonly number[] = [0, 1, 2, 3, 4]

/** The beads that lie at the beam for a digit; none for anything else. */
export function linesOf(digit: string): readonly number[] {
  if (!/^\d$/.test(digit)) return []
  const value = Number(digit)
  return allLines.filter(line => (line === 0 ? value >= 5 : line <= value % 5))
}

export const digitOf = (lines: readonly number[]): number =>
  lines.reduce((sum, line) => sum + (line === 0 ? 5 : 1), 0)

/** What a rod shows after a tap on one of its beads: a lower bead takes along those between it and its new place. */
export function digitAfterTap(digit: number, line: number): number {
  if (line === 0) return (digit + 5) % 10
  const lower = digit % 5
  return digit - lower + (line <= lower ? line - 1 : line)
}

/** The number that the digits of all rods make, from the left, without needless zeros. */
export function boardValue(digits: readonly number[], decimals: number): string {
  const text = digits.join('').padStart(decimals + 1, '0')
  const whole = text.slice(0, text.length - decimals).replace(/^0+(?=.)/, '')
  const fraction = text.slice(text.length - decimals).replace(/0+$/, '')
  return fraction ? `${whole}.${fraction}` : whole
}

export const decimalsOf = (text = ''): number => text.split('.')[1]?.length ?? 0

/** Powers of the rods that a dot marks, like the commas in a written number; the first is that of the units. */
export function markedRods(count: number, decimals: number): number[] {
  const dots = Math.max(1, Math.ceil((count - decimals) / 3))
  return Array.from({ length: dots }, (_, k) => decimals + 3 * k)
}
