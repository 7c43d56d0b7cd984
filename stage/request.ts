/**
 * Reads a file of the page. The older request interface, since in an app package the pages
 * may lie on the device itself, where fetch refuses to read. It fails after `patience` ms, if given.
 */
export function readBytes(address: string, patience = 0): Promise<ArrayBuffer> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    request.open('GET', address)
    request.responseType = 'arraybuffer'
    request.onload = () => {
      const bytes: unknown = request.response
      // Files of the device come without a status.
      const found = request.status === 0 || (request.status >= 200 && request.status < 300)
      if (found && bytes instanceof ArrayBuffer) resolve(bytes)
      else reject(new Error(`${address}: ${request.status} ${request.statusText}`))
    }
    request.onerror = request.ontimeout = () => reject(new Error(`${address} cannot be reached`))
    request.timeout = patience
    request.send()
  })
}

export async function readJson(address: string): Promise<unknown> {
  return parseJson(await readBytes(address))
}

export function parseJson(bytes: ArrayBuffer): unknown {
  return JSON.parse(new TextDecoder().decode(bytes))
}
