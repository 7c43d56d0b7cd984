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

/** A text that isn't validly encoded stays as it is. */
export function decoded(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Nothing for a text that isn't a whole address. */
export function parsed(address: string): URL | undefined {
  try {
    return new URL(address)
  } catch {
    return undefined
  }
}

export const isThisMachine = ({ hostname }: URL): boolean =>
  ['localhost', '127.0.0.1', '[::1]'].includes(hostname)

/** Whether others on the way can read what goes there, passwords and tokens included. */
export const isExposed = (url: URL): boolean => url.protocol !== 'https:' && !isThisMachine(url)
