import { decimalsOf } from '#shared/abacus/rods'

/** A board for one number has a rod for each of its characters. */
export const rodsFor = (operand: string): number => Math.max(operand.length, 3)

/**
 * The boards of a sum, one for each total so far. In a sum with decimals, a total that has no point gets a rod in its
 * place. Every board can say its total: decimals that come in later have rods from there on.
 */
export function totalBoards(
  firstOperand: string,
  totals: readonly string[],
): { rods: number; decimals: number }[] {
  let decimals = decimalsOf(firstOperand)
  return totals.map(total => {
    const whole = total.split('.')[0].length
    decimals = Math.max(decimals, decimalsOf(total))
    const spare = firstOperand.includes('.') && !total.includes('.') ? 1 : 0
    return { rods: Math.max(total.length + spare, whole + decimals, 2), decimals }
  })
}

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
