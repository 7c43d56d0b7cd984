type Fields = Readonly<Record<string, unknown>>

/**
 * Form-encoded fields in their order, without those that have no value.
 * `double` encodes every name and value twice, as the login service reads them.
 */
export function encoded(fields: Fields, double = false): string {
  const once = (value: unknown): string => encodeURIComponent(String(value))
  const encode = double ? (value: unknown) => encodeURIComponent(once(value)) : once
  return Object.entries(fields)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${encode(name)}=${encode(value)}`)
    .join('&')
}

export function stringify(path: string, fields?: Fields): string {
  return fields ? `${path}?${encoded(fields)}` : path
}

/** The query of the page address, or the one inside its fragment when the address itself has none. */
function queryText(): string {
  const { search, hash } = window.location
  if (search) return search
  const start = hash.indexOf('?')
  return start < 0 ? '' : hash.slice(start)
}

export function query(): Record<string, string>
export function query(name: string): string | undefined
export function query(name?: string): Record<string, string> | string | undefined {
  const fields = Object.fromEntries(new URLSearchParams(queryText()))
  return name === undefined ? fields : fields[name]
}
