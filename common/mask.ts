/** What a secret's name ends with, and secrets' whole names. */
const endings = 'password|pwd|captcha|token|secret|authorization'
const names = 'appid|code|mobileCode|location|coords|latitude|longitude|altitude'
const secret = new RegExp(`(${endings})$|^(${names})$`, 'i')
const inQuery = /((?:password|pwd|captcha|token|secret|code|appid)=)[^&\s]+/gi
/** Most texts name none of these and needn't be taken apart; behind a backslash any name may hide. */
const mayHoldSecret = new RegExp(`${endings}|${names}|\\\\`, 'i')
const hidden = '***'

/** A copy of a value fit for a log line: passwords, codes, tokens, secrets and positions are hidden, also inside texts. */
export function masked(value: unknown): unknown {
  return copy(value, [])
}

function copy(value: unknown, above: readonly object[]): unknown {
  if (typeof value === 'string') return maskedText(value, above)
  if (typeof value !== 'object' || value === null) return value
  if (above.includes(value)) return '(again)'
  const within = [...above, value]
  if (Array.isArray(value)) return value.map(item => copy(item, within))
  const fields = value instanceof FormData ? [...value] : isPlain(value) ? Object.entries(value) : undefined
  if (!fields) return value
  return Object.fromEntries(
    fields.map(([name, member]) => [name, isSecret(name, member) ? hidden : copy(member, within)]),
  )
}

function maskedText(text: string, above: readonly object[]): string {
  if (!mayHoldSecret.test(text)) return text
  if (!/^\s*[{[]/.test(text)) return text.replace(inQuery, `$1${hidden}`)
  try {
    return JSON.stringify(copy(JSON.parse(text), above))
  } catch {
    return text.replace(inQuery, `$1${hidden}`)
  }
}

const isPlain = (value: object): boolean => {
  const prototype = Object.getPrototypeOf(value)
  return prototype === Object.prototype || prototype === null
}

/** A number under `code` tells what went wrong; a text is the code that a user received. */
const isSecret = (name: string, value: unknown): boolean =>
  secret.test(name) && Boolean(value) && !(/^code$/i.test(name) && typeof value === 'number')
