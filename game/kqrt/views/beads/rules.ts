/** A board for one number has a rod for each of its characters. */
export const rodsFor = (operand: string): number => Math.max(operand.length, 3)

/** In a sum with decimals, a total that has no point gets a rod in its place. */
export const rodsForTotal = (firstOperand: string, total: string): number =>
  Math.max(total.length + (firstOperand.includes('.') && !total.includes('.') ? 1 : 0), 2)

/** Only a total of 0 may be left empty. */
export const areTotalsDrawn = (values: readonly number[], totals: readonly string[]): boolean =>
  values.every((value, k) => value > 0 || totals[k] === '0')

/** A rising column that needs `width` ends at `right`, in the room that is `free`. */
export const placeRising = (width: number, free: number): { scale: number; right: number } =>
  width > free ? { scale: free / width, right: free } : { scale: 1, right: (free + width) / 2 }

/** A standing column fills the height, but never reaches under the keypad. */
export function standingScale(
  column: { width: number; height: number },
  free: number,
  viewHeight: number,
): number {
  const margin = column.height + 150 < viewHeight ? 300 : 150
  return Math.min((viewHeight - margin) / column.height, free / column.width)
}
