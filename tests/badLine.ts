import { once } from 'node:events'
import { type AddressInfo, connect, createServer, type Socket } from 'node:net'

/** A way to a port of this machine that can fail as a school's network does: without a word. */
export class BadLine {
  private readonly server = createServer(caller => this.take(caller))
  private readonly ends = new Set<Socket>()
  private isSilent = false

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
    this.isSilent = true
    for (const end of this.ends) end.unpipe()
  }

  /** New connections work again. */
  heal(): void {
    this.isSilent = false
  }

  nextCall(): Promise<unknown> {
    return once(this.server, 'connection')
  }

  close(): void {
    this.server.close()
    for (const end of this.ends) end.destroy()
  }

  private take(caller: Socket): void {
    this.keep(caller)
    if (!this.isSilent) caller.pipe(this.keep(connect(this.target, '127.0.0.1'))).pipe(caller)
  }

  private keep(end: Socket): Socket {
    this.ends.add(end)
    return end.on('error', () => {})
  }
}
