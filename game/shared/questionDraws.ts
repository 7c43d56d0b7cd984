import { log } from '#common/log'
import { randomInt } from '#common/numbers'
import { pick } from '#common/random'
import { exactSum } from './exactSum.ts'

/** A number of one of the wanted lengths; `isSame` repeats its first digit. */
export function generatorQuestionBead(lengths: readonly number[], isSame = false): string {
  const first = randomInt(1, 9)
  const others = Array.from({ length: pick(lengths) - 1 }, () => (isSame ? first : randomInt(9)))
  return [first, ...others].join('')
}

/** The answer to a drawing practice: the total after each item, joined by commas. */
export function runningTotals(items: readonly string[]): string {
  return items.map((_, k) => exactSum(items.slice(0, k + 1))).join()
}

/** The answer among others that look like it: as many digits before the point, and at most as many behind. */
export function generatorRandomOptions(answer: string, count = 3): string[] {
  const options = new Set<string>()
  let draws = 0
  for (; options.size < count - 1 && draws < 50; draws++) {
    const option = generatorRandomOptionsCore(answer)
    // 2.5 beside 2.50 would be right as well.
    if (Number(option) !== Number(answer)) options.add(option)
  }
  if (options.size < count - 1)
    log.warn('[generatorRandomOptions] too few options for', answer, 'after', draws, 'draws')
  const all = [...options]
  all.splice(randomInt(all.length), 0, answer)
  return all
}

export function generatorRandomOptionsCore(answer: string): string {
  const [whole, decimals = ''] = answer.split('.')
  const fraction = decimals && `.${randomInt(1, 10 ** decimals.length - 1)}`
  if (whole === '0' && fraction) return `0${fraction}`
  return `${randomInt(10 ** (whole.length - 1), 10 ** whole.length - 1)}${fraction}`
}
