import { createServer } from 'node:net'
import { stop } from './stop.ts'

const lowestUnreserved = 1024
const highest = 65535

/** Whether nothing listens on the port, on any of this machine's own addresses. */
export async function isFree(port: number): Promise<boolean> {
  for (const host of ['127.0.0.1', '::1']) {
    if (!(await canListen(port, host))) return false
  }
  return true
}

export async function nextFree(port: number): Promise<number> {
  while (port > highest || !(await isFree(port))) port = port < highest ? port + 1 : lowestUnreserved
  return port
}

function canListen(port: number, host: string): Promise<boolean> {
  return new Promise(resolve => {
    const probe = createServer()
    // A machine without IPv6 has no ::1 to be taken.
    probe.once('error', (error: NodeJS.ErrnoException) => resolve(error.code === 'EADDRNOTAVAIL'))
    probe.listen(port, host, () => probe.close(() => resolve(true)))
  })
}

/** A port from the environment, or the default; a value that is no port ends the program with a sentence. */
export function portSetting(name: string, fallback: number): number {
  const text = process.env[name]
  if (!text) return fallback
  const port = Number(text)
  if (Number.isInteger(port) && port > 0 && port <= highest) return port
  stop(`${name} must be a port number from 1 to ${highest}, not "${text}".`)
}
