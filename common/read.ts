/** An answer of the service: `err` 0 is success, -1 means not logged in, any other value failed for the reason in `msg`. */
export interface ApiReply {
  err?: unknown
  msg?: unknown
  [member: string]: unknown
}

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Whatever is no record has no members. */
export const recordOf = (value: unknown): Record<string, unknown> => (isRecord(value) ? value : {})

export const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : ''

export const numberOf = (value: unknown): number => {
  const number = typeof value === 'string' && value.trim() !== '' ? Number(value) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : 0
}

/** Reads every record of a list; whatever else stands in it is left out. */
export const listOf = <Item>(value: unknown, read: (item: Record<string, unknown>) => Item): Item[] =>
  Array.isArray(value) ? value.filter(isRecord).map(read) : []

/** What a JSON text holds; nothing for a missing or unreadable one. */
export function parseJson(text: unknown): unknown {
  if (typeof text !== 'string' || !text) return undefined
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
