import type { Clock } from '../clock.ts'

export interface RoomEvent {
  event: string
  data?: unknown
  /** The service's clock; the pages set theirs by it. */
  times: number
}

/** A page connected to a room. */
export interface Line {
  readonly userId: number
  readonly role: 'student' | 'teacher'
  send(event: RoomEvent): void
}

/** The pages connected to one room. */
export class Lines {
  private readonly open = new Set<Line>()

  constructor(private readonly clock: Clock) {}

  add(line: Line): void {
    this.open.add(line)
  }

  remove(line: Line): boolean {
    return this.open.delete(line)
  }

  get isEmpty(): boolean {
    return this.open.size === 0
  }

  get hasTeacher(): boolean {
    return [...this.open].some(({ role }) => role === 'teacher')
  }

  /** The connected students' ids. */
  get students(): number[] {
    return [...this.open].filter(({ role }) => role === 'student').map(({ userId }) => userId)
  }

  tell(event: string, data?: unknown, times = this.clock.now()): void {
    for (const line of this.open) line.send({ event, data, times })
  }
}
