import type { TemplateSetting } from '#common/wire/questions'
import { between, type Random } from '../random.ts'
import { type Asked, askedAt } from './round.ts'
import type { Player, Round } from './types.ts'

/** How well and how fast a simulated classmate works in one round. */
export interface Manner {
  accuracy: number
  /** Milliseconds that every answer takes at least. */
  pace: number
}

export const drawManner = (thinking: number, random: Random): Manner => ({
  accuracy: 0.6 + 0.4 * random(),
  pace: thinking * (1 + random()),
})

/** From the moment a question appears to the classmate's answer. */
export const answerTime = (manner: Manner, asked: Asked, thinking: number, random: Random): number =>
  Math.round(manner.pace + thinking * random() + showingTime(asked))

const spokenNumber = 900

/** Milliseconds by group, from the number of items; what stands still takes no time of its own. */
const showingTimes: Record<string, (items: number, setting: TemplateSetting) => number> = {
  light: (items, { time = 0, interval = 0 }) => items * (time + 1000 * interval),
  memory: (items, { time = 0 }) => items * time,
  doubleCal: (items, { time = 0 }) => items * time,
  listen: (items, { time = 0 }) => items * (spokenNumber + time),
  listenBead: (items, { time = 0 }) => items * (spokenNumber + time),
  listenBeadToDigit: items => items * 3 * spokenNumber,
  listenDrawBead: () => spokenNumber,
  listenPluckBead: () => spokenNumber,
  beadToDigit: (_, { time = 0 }) => time,
  digitDrawBead: (_, { time = 0 }) => time,
}

export function showingTime({ question, setting }: Asked): number {
  const items = (question.q ?? '').split(',').length
  const own = showingTimes[setting.group]
  if (own) return own(items, setting)
  return setting.speed === -1 ? 0 : (setting.time ?? 0)
}

/** What a page reports for a right answer at this place of the player's list. */
export function rightAnswer(round: Round, player: Player, place: number): string {
  const { question, setting } = askedAt(round, player, place) ?? {}
  if (setting?.group === 'doubleCal')
    return `${question?.a}&&${askedAt(round, player, place + 1)?.question.a}`
  if (setting?.group === 'formulaOpt')
    return (JSON.parse(decodeURIComponent(question?.a ?? '[]')) as string[]).join(',')
  return question?.a ?? ''
}

/** Something of the same length that is not the answer. */
export function wrongAnswer(answer: string, random: Random): string {
  if (answer === 'E' || answer === 'N') return answer === 'E' ? 'N' : 'E'
  const digits = answer.match(/\d/g) ?? []
  let changed = between(0, digits.length - 1, random)
  return answer.replace(/\d/g, digit => {
    // Another digit from 1 to 9, so that the number keeps its length.
    return changed-- === 0 ? String(((Number(digit) + between(0, 7, random)) % 9) + 1) : digit
  })
}
