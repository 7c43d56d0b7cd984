/** Milliseconds before each new try: a school's line may be away for a moment, and what it costs would be missed for good. */
const pauses = [300, 1000, 3000]

/**
 * Reads a file of the page. The older request interface, since in an app package the pages
 * may lie on the device itself, where fetch refuses to read. With `patience` there is one try, of so many ms.
 */
export async function readBytes(
  address: string,
  patience = 0,
  [pause, ...later] = patience ? [] : pauses,
): Promise<ArrayBuffer> {
  const request = new XMLHttpRequest()
  request.open('GET', address)
  request.responseType = 'arraybuffer'
  request.timeout = patience
  request.send()
  try {
    return await answerOf(request)
  } catch (error) {
    if (request.status || !pause) throw new Error(`${address}: ${error}`)
  }
  await wait(pause)
  return readBytes(address, patience, later)
}

export const wait = (ms: number): Promise<void> => new Promise(resolve => setTimeout(resolve, ms))

/** What has been asked for as an array buffer, also when it has come or failed already. */
export async function answerOf(request: XMLHttpRequest): Promise<ArrayBuffer> {
  if (request.readyState !== XMLHttpRequest.DONE)
    await new Promise(done => request.addEventListener('loadend', done))
  const { response, status, statusText } = request
  // Files of the device come without a status, and without a content when they can't be read.
  if ((status === 0 || (status >= 200 && status < 300)) && response instanceof ArrayBuffer) return response
  throw new Error(status ? `${status} ${statusText}` : 'cannot be reached')
}

export async function readJson(address: string): Promise<unknown> {
  return parseJson(await readBytes(address))
}

export function parseJson(bytes: ArrayBuffer): unknown {
  return JSON.parse(new TextDecoder().decode(bytes))
}
