import { isRecord, parseJson } from '#common/read'
import type { ExamHost } from '../../model/contract.ts'
import { SApi } from '../../SApi/SApi.ts'

/** Kinds of sums for which a student types from the units up. */
export type InputOrder = ReadonlySet<'plusMinus' | 'multiply' | 'divide'>

const kinds = ['plusMinus', 'multiply', 'divide'] as const

export const orderOf = (names: Readonly<Record<string, unknown>>): InputOrder =>
  new Set(kinds.filter(kind => names[`${kind}Name`] === 'Enter from the low position'))

/** From the JSON text of the student's listening settings. */
export function readInputOrder(text: string | undefined): InputOrder {
  const settings = parseJson(text)
  return orderOf(isRecord(settings) && isRecord(settings.inputOrder) ? settings.inputOrder : {})
}

/** Whether the answer to a question of this type is typed from the units up. */
export function isFromLow(type: string, order: InputOrder): boolean {
  if (type.includes('divide')) return order.has('divide')
  if (type.includes('multiply')) return order.has('multiply')
  return /plus|minus/.test(type) && order.has('plusMinus')
}

const orders = new WeakMap<ExamHost, Promise<InputOrder>>()

/** The student's own, asked for once in an exam; without an answer everything is typed from the front. */
export function getUserSet(exam: ExamHost): Promise<InputOrder> {
  let order = orders.get(exam)
  if (!order) {
    order = SApi.get_shared_val({ key: 'user-listen-config' }).then(
      ({ val }) => readInputOrder(val),
      () => readInputOrder(undefined),
    )
    orders.set(exam, order)
  }
  return order
}
