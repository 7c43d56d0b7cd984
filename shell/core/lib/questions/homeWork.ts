/*
 * Puts the parameters of a set of questions into one Chinese line. `qparamsInfo` passes them to
 * `describe`, which picks the wording by `from` and leaves self-made sets to `custom`, where
 * `type` decides. The small helpers return an empty text for what isn't set, so their results can
 * simply be joined. Pieces end in their own separator, and `qparamsInfo` takes a last ， or 、 off
 * again.
 */
import { numberOf, textOf } from '#common/read'
import { formatTime } from '../time.ts'
import { own, templateName } from './templateNames.ts'

/** What questions are made from. */
type Params = Readonly<Record<string, unknown>>

/** A count with the words around it; nothing for none. */
const counted = (count: unknown, after: string): string => (numberOf(count) > 0 ? `${count}${after}` : '')
const isGiven = (value: unknown): boolean => textOf(value) !== ''
/**
 * The first check is needed because `Number('')` is 0, so an empty field would pass for a zero.
 */
const isZeroOrMore = (value: unknown): boolean => isGiven(value) && Number(value) >= 0

/**
 * With `place1` 2 and `place3` 1 this gives "2个1位，1个3位，".
 */
const placesIn = (params: Params): string =>
  [1, 2, 3, 4, 5, 6, 7, 8].map(place => counted(params[`place${place}`], `个${place}位，`)).join('')

const range = (params: Params, n: 1 | 2): string => {
  const [least, most] = [params[`op${n}Min`], params[`op${n}Max`]]
  return isGiven(least) && isGiven(most) ? `${least}~${most},` : ''
}

/** Numbers below 1, by their negative `decimal`. */
const fractions = { '-1': '“0.x” 小数', '-2': '“0.0x” 小数；' }
/**
 * Here 9 means random decimals, not nine of them, so this table is asked before the value is taken
 * as a count.
 */
const factorFractions = { ...fractions, '-3': '“0.00x” 小数；', '-4': '“0.000x” 小数；', 9: '随机小数' }

/**
 * The number of digits goes before the range: `op1` 3 with `decimal1` 2 gives "3位，2位小数", whatever
 * the bounds are.
 */
function factor(params: Params, n: 1 | 2): string {
  const decimal = params[`decimal${n}`]
  const size = counted(params[`op${n}`], '位，') || range(params, n)
  return size + (own(factorFractions, decimal) ?? counted(decimal, '位小数'))
}

/** One number of a division: by its digits, else as `between`, else as a fraction. */
function operand(params: Params, n: 1 | 2, between = '', small = fractions): string {
  // Once digits are given, a negative `decimal` adds nothing, since `counted` takes only numbers
  // above 0.
  const decimal = params[`decimal${n}`]
  const digits = counted(params[`op${n}`], '位，')
  return digits ? digits + counted(decimal, '位小数') : between || (own(small, decimal) ?? '')
}

/**
 * Drops the label along with an empty text, so no heading is left without a value.
 */
const labelled = (label: string, text: string): string => text && label + text

const optTypeToName = (type: string): string =>
  own({ pow2: '平方', sqrt2: '开平方', pow3: '立方' }, type) ?? '开立方'

/**
 * Only types that begin with "pf" or "kf" get a text. A "kf" type with `kpfPlace` 3 and
 * `kpfNumber` 2 gives "3位开平方，"; with `kpfNumber` 5 it is "3位开5次方，".
 */
function powerOrRoot({ kpfNumber, kpfPlace }: Params, type: string): string {
  const prefix = own({ pf: '', kf: '开' }, type.slice(0, 2))
  const power = own({ 2: '平方', 3: '立方' }, kpfNumber) ?? counted(kpfNumber, '次方')
  return prefix !== undefined && power ? `${kpfPlace}位${prefix}${power}，` : ''
}

function custom(params: Params, type: string): string {
  const { place0, place00, decimal, minBit, maxBit, ncount } = params
  const start = powerOrRoot(params, type)
  // Matches anywhere in the type, so "continue_minus" and "plus,minus" are described here as well.
  if (/plus|minus/.test(type)) {
    const small = counted(place0, '个“0.”开头小数，') + counted(place00, '个“0.0”开头小数，')
    return start + placesIn(params) + small + counted(decimal, '位小数')
  }
  // Comes before the test for multiplication, so a multiply type with a largest place is described
  // by its places and its count of numbers.
  if (isZeroOrMore(maxBit)) {
    const decimals = numberOf(decimal) === 9 ? '1位或2位小数' : counted(decimal, '位小数')
    return `${start}最小位：${minBit}位，最大位：${maxBit}位，笔数：${ncount}笔${labelled('，', decimals)}`
  }
  if (type.includes('multiply'))
    return `${start}被乘数：${factor(params, 1)}${labelled('；乘数：', factor(params, 2))}`
  // The numbers swap roles between the two divisions: here the first is the divisor and the second
  // the quotient, while for "divide" they are the dividend and the divisor.
  if (type === 'divide2') {
    const quotient = labelled('；商：', operand(params, 2, range(params, 2)))
    return `除数：${operand(params, 1, range(params, 1))}${quotient}${params.divisible === '-2' ? '；有余数' : ''}`
  }
  if (type === 'divide') {
    const divisor = operand(params, 2, '', { ...fractions, '-1': '“0.x” 小数；' })
    return `被除数：${operand(params, 1)}${labelled('；除数：', divisor)}`
  }
  return /^(pow|sqrt)[23]$/.test(type) ? `${optTypeToName(type)}，${params.place}位数` : start
}

const levelTypes = {
  plus: '加、',
  minus: '加减、',
  multiply: '乘、',
  divide: '除、',
  decimal_plus: '（有小数）加、',
  decimal_minus: '（有小数）加减、',
  decimal_multiply: '（有小数）乘、',
  decimal_divide: '（有小数）除、',
}

function describe(params: Params, from: string): string {
  const { op1, op2, place1, sameNumber, ansDecimal, levelId } = params
  const type = textOf(params.type)
  // Has to come first, as a `from` with "custom" in it may also contain one of the words tested
  // below.
  if (from.includes('custom') || from === 'kfpf') return custom(params, type)
  if (from === 'round') return `四舍五入；保留小数位：${ansDecimal}位`
  if (/single|memory/.test(from)) return `数珠-${op1}位`
  if (from.includes('formula') || from === 'prone') {
    // A digit count above 0 decides for digits and number of terms; without one, the counts for
    // each place are listed if `place1` is given, even as 0.
    if (numberOf(op1) > 0) return `口诀-${op1}位${op2}笔,${sameNumber === 'T' ? '同位' : '错位'}`
    return `口诀-${isZeroOrMore(place1) ? placesIn(params) : ''}`
  }
  if (!from.includes('level')) return ''
  // Level 5 with "plus,divide" gives "级别-5加、除、", and the last 、 goes in `qparamsInfo`. Codes
  // without a name add nothing.
  return `级别-${levelId}${type
    .split(',')
    .map(code => own(levelTypes, code) ?? '')
    .join('')}`
}

/** Homework in words, always Chinese. */
export const homeWork = {
  getTemplates: (code: string): string => templateName('homework', code),
  optTypeToName,
  formatTime,

  /** One line that says what questions these parameters make. */
  qparamsInfo: (params: Params): string | undefined =>
    params.from ? describe(params, textOf(params.from)).replace(/，$/, '').replace(/、$/, '') : undefined,
}
