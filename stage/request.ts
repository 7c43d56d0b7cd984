import { isOwnOrigin } from '#common/http'

/** `pause`: milliseconds before it. `patience`: seconds in which nothing arrives, until it is broken off. */
interface Try {
  pause: number
  patience: number
}

/** A school's line may be away for a moment, and it swallows some requests after a silence. */
const tries: readonly Try[] = [
  { pause: 0, patience: 5 },
  { pause: 300, patience: 5 },
  { pause: 1000, patience: 10 },
  { pause: 3000, patience: 10 },
]
/** For a file from elsewhere, as a student's picture or a clip of speech. On a dead line a few of them would block all calls. */
const guestTries: readonly Try[] = [{ pause: 0, patience: 6 }]

/** What `readBytes` fails with when it has been broken off. */
export const silence = 'no answer'

/**
 * Reads a file: the one way of the stage to all that it shows and plays. The older request interface, since in an app
 * package the pages may lie on the device itself, where fetch refuses to read.
 */
export async function readBytes(address: string): Promise<ArrayBuffer> {
  let failure: unknown
  for (const [k, { pause, patience }] of (isOwnOrigin(address) ? tries : guestTries).entries()) {
    if (pause) await wait(pause)
    const request = new XMLHttpRequest()
    request.open('GET', address)
    request.responseType = 'arraybuffer'
    request.send()
    const question = watch(request, patience)
    try {
      return await answerOf(request)
    } catch (error) {
      failure = question.silence < patience ? error : silence
      // A server that says twice that there is no such file is believed.
      if (request.status && k > 0) break
    }
  }
  throw new Error(`${address}: ${failure}`, { cause: failure })
}

interface Question {
  request: XMLHttpRequest
  patience: number
  /** Seconds since anything has arrived. */
  silence: number
}

/** The files on their way, in the order in which they were asked for. */
const underWay: Question[] = []
let clock: ReturnType<typeof setInterval> | undefined

/**
 * Breaks a request off when nothing comes any more. A browser asks for a few files at a time, and a slow line brings one
 * after the other: for as long as an earlier one arrives, this one only waits for its turn.
 */
function watch(request: XMLHttpRequest, patience: number): Question {
  const question: Question = { request, patience, silence: 0 }
  underWay.push(question)
  clock ??= setInterval(countSilence, 1000)
  request.onprogress = () => {
    for (const later of underWay.slice(underWay.indexOf(question))) later.silence = 0
  }
  request.onloadend = () => {
    underWay.splice(underWay.indexOf(question), 1)
    if (underWay.length > 0) return
    clearInterval(clock)
    clock = undefined
  }
  return question
}

/** Counted, not measured: a page that was asleep or busy hasn't listened. */
function countSilence(): void {
  for (const question of [...underWay]) if (++question.silence >= question.patience) question.request.abort()
}

const wait = (ms: number): Promise<void> => new Promise(resolve => setTimeout(resolve, ms))

/** What has been asked for as an array buffer, also when it has come or failed already. */
export async function answerOf(request: XMLHttpRequest): Promise<ArrayBuffer> {
  if (request.readyState !== XMLHttpRequest.DONE)
    await new Promise(done => request.addEventListener('loadend', done))
  const { response, status, statusText } = request
  if (response instanceof ArrayBuffer) {
    // Files of the device come without a status; so does a failure, in Firefox with an empty content.
    if (status ? status >= 200 && status < 300 : response.byteLength > 0) return response
  }
  throw new Error(status ? `${status} ${statusText}` : 'cannot be reached')
}

export async function readJson(address: string): Promise<unknown> {
  return parseJson(await readBytes(address))
}

export function parseJson(bytes: ArrayBuffer): unknown {
  return JSON.parse(new TextDecoder().decode(bytes))
}
