import { isRecord, parseJson } from '#common/read'
import { getLang } from '../../lang.ts'
import type { AnswerEntry, ExamQuestion, Verdict } from '../../model/contract.ts'

/** An answer's verdict, with what is kept of it: one entry for each question that it answers. */
export interface Judgement {
  reply: AnswerEntry
  entries: AnswerEntry[]
}

/** Handed in for a student who has typed nothing in time. */
export const timeout = 'timeout'

const verdict = (isRight: boolean): Verdict => (isRight ? 'T' : 'F')

/** Texts that no number says in full: a closing zero, more digits than a number holds, a remainder. */
const needsExact = (expected: string, given: string): boolean =>
  (expected.includes('.') && expected.endsWith('0')) || given.length > 15 || expected.includes('......')

/** Whether a division goes in is answered by a letter. */
const isLetterAnswer = ({ t }: ExamQuestion): boolean => t === 'divide4_e' || t === 'divide4_n'

export function isRight(question: ExamQuestion, given: string, exact: boolean): boolean {
  const { a: expected = '' } = question
  if (given === expected && (exact || isLetterAnswer(question))) return true
  return !exact && Number.parseFloat(given) === Number.parseFloat(expected)
}

/** Judges what the view of a kind hands over; `questions` begins with the one on screen. */
export function judge(
  group: string,
  questions: readonly ExamQuestion[],
  value: string,
  time: number,
  exact = false,
  forced?: Verdict,
): Judgement {
  const one = (reply: AnswerEntry): Judgement => ({ reply, entries: [reply] })
  if (group === 'doubleCal' && value.includes('&&')) return judgePair(questions, value, time)
  if (group === 'table') return one({ u: value, r: verdict(isTableRight(value)), m: time, tb: 'table' })
  if (group === 'formulaOpt') return one({ ...judgeChoice(value), m: time })
  const [question] = questions
  const isExact = exact || needsExact(question.a ?? '', value)
  return one({ u: value, r: forced ?? verdict(isRight(question, value, isExact)), m: time })
}

/** Both halves must be right. A half compared exactly has the next one compared so too. */
function judgePair(questions: readonly ExamQuestion[], value: string, time: number): Judgement {
  let exact = false
  const halves = value.split('&&').map((text, k) => {
    const question = questions[k] ?? {}
    const given = isLetterAnswer(question) ? letterFor(text) : text
    exact ||= needsExact(question.a ?? '', given)
    return { u: given, d: verdict(isRight(question, given, exact)) }
  })
  const r = verdict(halves.filter(({ d }) => d === 'T').length > 1)
  return { reply: { u: value, r, m: time }, entries: halves.map(half => ({ ...half, r, m: time })) }
}

function letterFor(text: string): string {
  if (['够除', getLang('够除')].includes(text)) return 'E'
  return ['不够除', getLang('不够除')].includes(text) ? 'N' : text
}

/** Every expected cell holds just its value; other cells don't count. */
function isTableRight(value: string): boolean {
  const answer = parseJson(value)
  if (!isRecord(answer) || !isRecord(answer.a) || !isRecord(answer.ua)) return false
  const { a, ua } = answer
  return Object.keys(a).every(cell => a[cell] === ua[cell])
}

function judgeChoice(value: string): Pick<AnswerEntry, 'u' | 'r'> {
  const answer = parseJson(value)
  if (!isRecord(answer)) return { u: value, r: 'F' }
  return { u: Array.isArray(answer.ua) ? answer.ua.join(',') : '', r: verdict(answer.isRight === true) }
}
