import { usualDemoPassword } from '../service/data/people.ts'
import { startService } from '../service/main.ts'
import { isFree, nextFree, portSetting } from './ports.ts'
import { stop } from './stop.ts'

interface Ports {
  pages: number
  service: number
}

/** The ports that the environment names, else free ones; `command` is what to type for another try. */
async function choosePorts(command: string): Promise<Ports> {
  const pages = portSetting('PORT', 8080)
  if (!(await isFree(pages))) {
    stop(`Port ${pages} is taken. Choose another one: PORT=${await nextFree(pages + 1)} ${command}`)
  }
  const service = portSetting('SERVICE_PORT', 0) || (await nextFree(pages + 10))
  if (service === pages || !(await isFree(service))) {
    stop(`SERVICE_PORT ${service} is taken; leave it out to take a free one.`)
  }
  return { pages, service }
}

/** Builds, then starts the local service and the pages beside it, until Ctrl+C. */
export async function serve(
  command: string,
  build: () => void,
  servePages: (port: number, servicePort: number) => Promise<unknown>,
): Promise<void> {
  // A taken port is told before the build, and afterwards if another command has been faster.
  await choosePorts(command)
  build()
  const { pages, service } = await choosePorts(command)
  const demoPassword = process.env.DEMO_PASSWORD || usualDemoPassword
  const pageOrigins = ['localhost', '127.0.0.1'].map(host => `http://${host}:${pages}`)
  try {
    await startService({ port: service, pageOrigins, demoPassword })
    await servePages(pages, service)
  } catch (error) {
    // Two commands that have waited for the same build go on at the same moment.
    const { code, port } = error as { code?: string; port?: number }
    if (code === 'EADDRINUSE') stop(`Port ${port} has just been taken; try again: ${command}`)
    throw error
  }
  console.log(`
  The pages:     http://localhost:${pages}/
  Sign in as:    demo, password ${demoPassword}
  Every screen:  http://localhost:${pages}/workbench/
  Codes, rooms:  http://127.0.0.1:${service}/demo/
  To stop:       Ctrl+C
`)
}
