import Decimal from 'decimal.js'
import { log } from '#shell/lib/log'
import { randomInt } from '#shell/lib/numbers'
import { getLang } from '../lang.ts'
import type { ExamQuestion, TemplateSetting } from './contract.ts'

/** Their numbers are drawn on this page. */
const drawnHere = ['beadToDigit', 'digitDrawBead', 'listenDrawBead', 'listenPluckBead']

const draw = <Item>(items: readonly Item[]): Item => items[randomInt(items.length - 1)]

/** A number of one of the wanted lengths; `isSame` repeats its first digit. */
export function drawBeadNumber(lengths: readonly number[], isSame = false): string {
  const first = randomInt(1, 9)
  const others = Array.from({ length: draw(lengths) - 1 }, () => (isSame ? first : randomInt(9)))
  return [first, ...others].join('')
}

/** Gives bead questions fresh numbers, never the same twice in a row. */
export function drawBeadQuestions(questions: ExamQuestion[], settings: readonly TemplateSetting[]): void {
  for (const [i, { group, op1, isSame }] of settings.entries()) {
    if (!drawnHere.includes(group)) continue
    if (!op1?.length) {
      log.error(getLang('题目位数参数未设置，请稍后重试或联系管理员'))
      continue
    }
    const before = questions[i - 1]?.qa?.join()
    let number: string
    do number = drawBeadNumber(op1, isSame)
    while (number === before)
    questions[i] = { t: 'plus', q: number, qa: [number], a: number }
  }
}

/** The answer to a drawing practice: the total after each item, joined by commas. */
export function runningTotals(items: readonly string[]): string {
  let total = new Decimal(0)
  return items
    .map(item => {
      total = total.plus(Number.isNaN(Number(item)) ? 0 : item || 0)
      return total.toFixed()
    })
    .join()
}

export function fillRunningTotals(
  questions: readonly ExamQuestion[],
  settings: readonly TemplateSetting[],
): void {
  for (const [i, question] of questions.entries()) {
    if (settings[i].group === 'formsDrawBead') question.a = runningTotals(question.qa ?? [])
  }
}

/** The answer among others that look like it: as many digits before the point, and at most as many behind. */
export function drawOptions(answer: string, count: number): string[] {
  const options = new Set<string>()
  for (let draws = 0; options.size < count - 1 && draws < 50; draws++) {
    const option = drawOption(answer)
    if (option !== answer) options.add(option)
  }
  const all = [...options]
  all.splice(randomInt(all.length), 0, answer)
  return all
}

function drawOption(answer: string): string {
  const [whole, decimals = ''] = answer.split('.')
  const fraction = decimals && `.${randomInt(1, 10 ** decimals.length - 1)}`
  if (whole === '0' && fraction) return `0${fraction}`
  return `${randomInt(10 ** (whole.length - 1), 10 ** whole.length - 1)}${fraction}`
}

export function fillOptions(questions: readonly ExamQuestion[], settings: readonly TemplateSetting[]): void {
  for (const [i, question] of questions.entries()) {
    if (settings[i].type === 'choice') question.oa = drawOptions(question.a ?? '', randomInt(3, 4))
  }
}
