import type { ExamQuestion } from '#common/wire/questions'

const places: Readonly<Record<number, string>> = { [-1]: '全部', 4: '四位', 3: '三位', 1: '一位' }

/** What the keypad says of the answer's decimals, and whether it is worth saying. */
export function decimalsNote({ t = '', a = '' }: ExamQuestion, group: string, ansDecimal = 2) {
  const text = `答案保留${places[ansDecimal] ?? '两位'}小数`
  if (group === 'listenBeadToDigit' || /plus|minus/.test(t)) return { text, visible: false }
  if (t === 'divide3') return { text: '估首商', visible: true }
  return { text, visible: /\.\d{2}/.test(a) || t.includes('round') }
}
