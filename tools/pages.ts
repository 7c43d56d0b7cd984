import { createServer, type Server } from 'node:http'
import sirv from 'sirv'
import { answerSettings } from './pageSettings.ts'

/** Serves the built pages to this machine alone. */
export async function servePages(port: number, servicePort: number): Promise<Server> {
  const settings = answerSettings(servicePort)
  const files = sirv('dist', { dev: true, etag: true })
  const server = createServer((request, response) => {
    settings(request, response, () => files(request, response))
  })
  return new Promise((resolve, reject) => {
    server.once('error', reject)
    server.listen(port, '127.0.0.1', () => resolve(server))
  })
}
