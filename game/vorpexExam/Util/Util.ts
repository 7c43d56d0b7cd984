import { log } from '#common/log'
import { randomInt, thousandBitSeparator } from '#common/numbers'
import { isRecord, numberOf, textOf } from '#common/read'
import { GApi } from '../GApi/GApi.ts'
import { $_GET } from '../state/address.ts'

type Fields = Readonly<Record<string, unknown>>

const roundedTypes = ['a_clear_divide', 'divide2', 'divide', 'multiply', 'a_clear_multiply']

/** Whether a question made by these parameters has a rounded answer. */
function isApproximate({ from, type, decimal1, decimal2, decimal, ncount, divisible }: Fields): boolean {
  if (from === 'round') return true
  const kind = textOf(type)
  if (from !== 'custom' || !roundedTypes.includes(kind)) return false
  const size = (value: unknown) => Math.abs(numberOf(value))
  const places = size(decimal1) + size(decimal2)
  if (divisible === '-1') return true
  return kind.includes('multiply') ? places > 2 || size(ncount) * size(decimal) > 2 : places > 0
}

/** What a failure says: the message of an exception, or the value itself. */
const reason = (failure: unknown): unknown =>
  isRecord(failure) && failure.name && failure.message ? failure.message : failure

export const Util = {
  randomInt,
  thousandBitSeparator,

  /** Marks the question's text when its answer is rounded. */
  replaceEqualSign: (qparams: Fields, text: string): string => (isApproximate(qparams) ? `${text}≈` : text),

  /** Has the shell show a text in a box; the log may say more. */
  tipError(text: string, logText: string = text, ...more: unknown[]): void {
    log.error(logText, ...more)
    GApi.post('alert', text)
  },

  /** Has the shell show a failure in a box. */
  catchError(failure: unknown): void {
    log.error('[Util catchError]', failure)
    GApi.post('alert', reason(failure))
  },

  /** Has the shell show a failure as a toast. */
  catchErrorMessage(failure: unknown): void {
    log.error('[Util catchErrorMessage]', failure)
    const toast = { type: 'error', message: reason(failure), duration: 8000, showClose: true }
    GApi.post('message', JSON.stringify(toast))
  },

  /** As the shell tells it, or else as the browser looks. */
  getPlatform(): string {
    if ($_GET.platform !== undefined) return $_GET.platform
    if (navigator.userAgent.includes('Android')) return 'android'
    return /iPhone|iPad/.test(navigator.userAgent) ? 'ios' : 'browser'
  },

  Url: {
    /** A key of the page's address. */
    query(key: string): string | undefined {
      const text = $_GET[key]
      return text && decodeURIComponent(text.replaceAll('+', ' '))
    },
  },
}
