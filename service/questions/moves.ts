import { between, pick, type Random } from '../random.ts'
import { widths } from './sums.ts'
import type { Question, QuestionParams } from './types.ts'

const direct = 'direct'

/** The abacus move that adds a digit, or takes it away, on the units rod. */
export function moveOf(total: number, term: number): string {
  const [rod, n] = [total % 10, Math.abs(term)]
  const [sign, back] = term > 0 ? '+-' : '-+'
  const after = rod + term
  const changesFive = rod >= 5 !== (after + 10) % 10 >= 5
  if (after >= 0 && after < 10) return n < 5 && changesFive ? `${sign}${n}=${sign}5${back}${5 - n}` : direct
  return n > 5 && changesFive ? `6-9:${sign}${n}` : `${sign}${n}=${sign}10${back}${10 - n}`
}

/** Which steps a sum for a move may have, and which one it must have. */
interface Lesson {
  /** Where a first number of several digits lies. */
  start?: readonly [number, number]
  allows(total: number, term: number): boolean
  needs(total: number, term: number): boolean
}

const isDirect = (total: number, term: number): boolean => moveOf(total, term) === direct

const directLessons: Readonly<Record<string, Lesson>> = {
  '+-:0-4': {
    allows: (total, term) => isDirect(total, term) && (total % 10) + term < 5,
    needs: () => true,
  },
  '+-:1-5': {
    allows: (total, term) => isDirect(total, term) && Math.abs(term) <= 5,
    needs: (_, term) => term === 5,
  },
  '+-:6-9': { allows: isDirect, needs: (_, term) => Math.abs(term) > 5 },
  '+': { allows: (total, term) => term > 0 && isDirect(total, term), needs: () => true },
  '-': { allows: isDirect, needs: (_, term) => term < 0 },
}

function lessonOf(type: string): Lesson {
  if (Object.hasOwn(directLessons, type)) return directLessons[type]
  const [, from, to, mixed] = /^(\d{2,3})-(\d{2,3}):(6-9)?/.exec(type) ?? []
  if (!from) {
    const needs = (total: number, term: number) => moveOf(total, term) === type
    // A ten must have been made before it can be broken.
    const breaksTen = /=-10|:-/.test(type)
    return {
      allows: (total, term) => isDirect(total, term) || needs(total, term) || (breaksTen && term > 0),
      needs,
    }
  }
  // Across 50 or 100.
  const ten = (total: number) => total - (total % 10)
  const border = Math.max(Number(from), Number(to))
  return {
    start: [border - 10, Math.min(border + 9, 99)],
    allows: () => true,
    needs: (total, term) =>
      ten(total) === Number(from) &&
      ten(total + term) === Number(to) &&
      moveOf(total, term).startsWith('6-9') === Boolean(mixed),
  }
}

const steps = [1, 2, 3, 4, 5, 6, 7, 8, 9].flatMap(n => [n, -n])

/** One try, which may miss the move or run into a dead end. */
function walk(lesson: Lesson, count: number, isWide: boolean, random: Random): number[] | undefined {
  const [least, most] = lesson.start ?? [10, 39]
  const terms = isWide ? [between(least, most, random)] : []
  let total = terms[0] ?? 0
  let isUsed = false
  while (terms.length < count) {
    const possible = steps.filter(term => total + term >= 0 && lesson.allows(total, term))
    if (possible.length === 0) return undefined
    const term = pick(possible, random)
    isUsed ||= lesson.needs(total, term)
    terms.push(term)
    total += term
  }
  return isUsed ? terms : undefined
}

/** A small sum that needs an abacus move, such as "-3=-5+2"; nothing when the numbers asked for allow none. */
export function sumWithMove(type: string, params: QuestionParams, random: Random): Question | undefined {
  const all = widths(params, random)
  const wide = all.filter(width => width > 1)
  if (wide.length > 1 || wide[0] > 2) return undefined
  const lesson = lessonOf(type)
  for (let tries = 0; tries < 2000; tries++) {
    const terms = walk(lesson, all.length, wide.length > 0, random)
    if (!terms) continue
    const t = terms.some(term => term < 0) ? 'minus' : 'plus'
    return { t, q: terms.join(), a: String(terms.reduce((total, term) => total + term)) }
  }
  return undefined
}
