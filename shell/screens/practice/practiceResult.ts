import { log } from '#common/log'
import { isRecord, numberOf } from '#common/read'

export interface PracticeResult {
  title?: string
  name: string
  score: number
  /** Milliseconds. */
  usetime: number
}

/** Of the numbers in a list or a record; 0 for anything else. */
export const sumOf = (parts: unknown): number =>
  typeof parts === 'object' && parts
    ? Object.values(parts).reduce((sum: number, part) => sum + numberOf(part), 0)
    : 0

/** Takes each field only when it has the right type. */
export function readResult(payload: string | null): PracticeResult {
  const { title, name, score, usetime } = fieldsOf(payload)
  return {
    title: typeof title === 'string' ? title : undefined,
    name: typeof name === 'string' ? name : '',
    score: typeof score === 'number' ? score : 0,
    usetime: typeof usetime === 'number' ? usetime : 0,
  }
}

function fieldsOf(payload: string | null): Record<string, unknown> {
  try {
    const result: unknown = JSON.parse(payload || '{}')
    return isRecord(result) ? result : {}
  } catch (error) {
    log.warn('[DemonstrateSettle] parse demonstrateSettlePayload failed', error)
    return {}
  }
}

export const headingOf = ({ title }: PracticeResult): string => (title?.trim() ? `${title} · 结算` : '结算')

export function timeText(usetime: number): string {
  const seconds = usetime > 0 ? Math.floor(usetime / 1000) : 0
  const minutes = Math.floor(seconds / 60)
  return `${minutes ? `${minutes}分` : ''}${seconds % 60}秒`
}
