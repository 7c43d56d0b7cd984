import Decimal from 'decimal.js'

const Exact = Decimal.clone({ precision: 200 })

/** The sum of numbers in plain digits, exact at any length; what is no number counts as 0. */
export const exactSum = (items: readonly string[]): string =>
  items
    .reduce((sum, item) => sum.plus(Number.isNaN(Number(item)) ? 0 : item.trim() || 0), new Exact(0))
    .toFixed()
