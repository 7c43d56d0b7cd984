import { settings } from '#common/settings'
import { encoded, isExposed } from '#common/url'

/** How long any question to the service waits for its answer. */
export const patience = 20000

/** Nobody else can guess under which name an answer is taken. */
const secretName = (): string => `jsonp${crypto.getRandomValues(new Uint32Array(4)).join('_')}`

/**
 * Asks by loading a script that calls back with the answer. Such a script may do anything on the page and
 * the question carries passwords, so it comes from the login host alone, over HTTPS unless that is this machine.
 */
export function loadJsonp(address: string, fields: Readonly<Record<string, unknown>> = {}): Promise<unknown> {
  const url = new URL(address)
  const isSafe = !isExposed(url)
  if (url.origin !== new URL(settings.service.login).origin || !isSafe) {
    return Promise.reject(new Error(`${url.origin} may not answer with a script`))
  }
  const name = secretName()
  const query = [encoded(fields, true), `jsoncallback=${name}`].filter(Boolean).join('&')
  return new Promise((resolve, reject) => {
    const script = document.createElement('script')
    const end = (settle: () => void) => {
      clearTimeout(timer)
      script.remove()
      Reflect.deleteProperty(window, name)
      settle()
    }
    const fail = () => end(() => reject(new Error('No answer')))
    const timer = setTimeout(fail, patience)
    Reflect.set(window, name, (answer: unknown) => end(() => resolve(answer)))
    script.onerror = fail
    // The script ran without calling back: an error page, say.
    script.onload = fail
    script.src = `${address}?${query}`
    document.head.append(script)
  })
}
