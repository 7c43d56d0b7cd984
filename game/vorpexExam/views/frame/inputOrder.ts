import { parseJson, recordOf } from '#common/read'
import type { ExamHost } from '../../model/contract.ts'
import { SApi } from '../../SApi/SApi.ts'

/** For each kind of sum, the end from which a student types its answer. */
export type InputOrder = Readonly<Record<'plusMinusName' | 'multiplyName' | 'divideName', string>>

const fromHigh = 'Enter from the high position'
const fromLow = 'Enter from the low position'

/** From the JSON text of the student's listening settings. */
export function readInputOrder(text: string | undefined): InputOrder {
  const stored = recordOf(recordOf(parseJson(text)).inputOrder)
  const end = (name: keyof InputOrder) => (stored[name] === fromLow ? fromLow : fromHigh)
  return {
    plusMinusName: end('plusMinusName'),
    multiplyName: end('multiplyName'),
    divideName: end('divideName'),
  }
}

/** Whether the answer to a question of this type is typed from the units up. */
export function isFromLow(type: string, order: InputOrder): boolean {
  if (type.includes('divide')) return order.divideName === fromLow
  if (type.includes('multiply')) return order.multiplyName === fromLow
  return /plus|minus/.test(type) && order.plusMinusName === fromLow
}

const orders = new WeakMap<ExamHost, Promise<InputOrder>>()

/** The student's own, asked for once in an exam; without an answer everything is typed from the front. */
export function getUserSet(exam: ExamHost): Promise<InputOrder> {
  let order = orders.get(exam)
  if (!order) {
    order = SApi.get_shared_val({ key: 'user-listen-config' }, { isQuiet: true }).then(
      ({ val }) => readInputOrder(val),
      () => readInputOrder(undefined),
    )
    orders.set(exam, order)
  }
  return order
}
