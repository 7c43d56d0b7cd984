import { once } from 'node:events'
import { type AddressInfo, connect, createServer, type Socket } from 'node:net'
import { Transform } from 'node:stream'
import { setTimeout as sleep } from 'node:timers/promises'

/** `delay`: ms more each way. `rate`: the bytes a second that all connections share. */
interface Pace {
  delay?: number
  rate?: number
}

/** A way to a port of this machine that can fail as a school's network does. */
export class BadLine {
  /** Bytes that have come from the port. */
  weight = 0
  private readonly server = createServer(caller => this.take(caller))
  private readonly ends = new Set<Socket>()
  private state: 'open' | 'silent' | 'cut' = 'open'
  private pace: Pace = {}
  /** When the bytes taken so far are through, by `performance.now`. */
  private busyUntil = 0

  static async to(port: number): Promise<BadLine> {
    const line = new BadLine(port)
    await once(line.server.listen(0, '127.0.0.1'), 'listening')
    return line
  }

  private constructor(private readonly target: number) {}

  get port(): number {
    return (this.server.address() as AddressInfo).port
  }

  /** Open connections stay open and never carry anything again; new ones hang. */
  goSilent(): void {
    this.state = 'silent'
    for (const end of this.ends) end.unpipe()
  }

  /** Open connections end at once, and so does every new one. */
  cut(): void {
    this.state = 'cut'
    this.endAll()
  }

  /** Holds for open connections too. */
  slowDown(pace: Pace): void {
    this.pace = pace
  }

  /** New connections work again, at full speed. */
  heal(): void {
    this.state = 'open'
    this.pace = {}
    this.busyUntil = 0
  }

  nextCall(): Promise<unknown> {
    return once(this.server, 'connection')
  }

  close(): void {
    this.server.close()
    this.endAll()
  }

  private endAll(): void {
    for (const end of this.ends) end.destroy()
  }

  private take(caller: Socket): void {
    this.keep(caller)
    if (this.state === 'cut') caller.destroy()
    if (this.state !== 'open') return
    const target = this.keep(connect(this.target, '127.0.0.1'))
    target.on('data', ({ length }) => {
      this.weight += length
    })
    caller.pipe(this.way()).pipe(target).pipe(this.way()).pipe(caller)
  }

  /** One direction of a connection: what is on its way keeps its order, whatever the pace becomes. */
  private way(): Transform {
    let last: Promise<unknown> = Promise.resolve()
    const way = new Transform({
      transform: async (chunk: Buffer, _encoding, done) => {
        const { delay, rate } = this.pace
        if (rate) {
          this.busyUntil = Math.max(this.busyUntil, performance.now()) + (chunk.length / rate) * 1000
          await sleep(this.busyUntil - performance.now())
        }
        last = Promise.all([last, delay && sleep(delay)]).then(() => way.push(chunk))
        done()
      },
      flush: done => void last.then(() => done()),
    })
    return way
  }

  private keep(end: Socket): Socket {
    this.ends.add(end)
    return end.on('error', () => {})
  }
}
