import { createServer, type RequestListener, type Server } from 'node:http'
import sirv from 'sirv'
import { answerSettings } from './pageSettings.ts'
import { likeWebServer } from './webServer.ts'

/** Answers with the pages that lie in `folder`, and the workbench beside them. */
export function answerPages(servicePort: number, folder = 'build/pages'): RequestListener {
  const settings = answerSettings(servicePort)
  const files = sirv(folder, { dev: true, etag: true, setHeaders: likeWebServer(folder) })
  const [workbench, assets] = ['build/workbench', 'build/assets'].map(folder =>
    sirv(folder, { dev: true, etag: true }),
  )
  // The workbench's scenes have no table of names, and ask for the plain ones.
  const others: typeof workbench = (request, response) =>
    workbench(request, response, () => {
      if (request.headers.referer?.includes('/workbench/')) assets(request, response)
      else response.writeHead(404).end()
    })
  return (request, response) => {
    if (!isUsableRange(request.headers.range)) delete request.headers.range
    try {
      settings(request, response, () => files(request, response, () => others(request, response)))
    } catch {
      // One bad request must not end the pages and the service with them.
      response.destroy()
    }
  }
}

/** Any other range asks for the whole file, as HTTP has it. */
function isUsableRange(range = ''): boolean {
  const [, first, last] = /^bytes=(\d{1,15})-(\d{0,15})$/.exec(range) ?? []
  return first !== undefined && (last === '' || Number(first) <= Number(last))
}

/** Listens to this machine alone; port 0 takes a free one. */
export function listenLocally(port: number, server = createServer()): Promise<Server> {
  return new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, '127.0.0.1', () => resolve(server))
  })
}

export const servePages = (port: number, servicePort: number): Promise<Server> =>
  listenLocally(port, createServer(answerPages(servicePort)))
