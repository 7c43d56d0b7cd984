import { log } from '#common/log'
import type { Answer, SaveAnswerPayload } from '#common/wire/room'

interface Line {
  readonly isConnected: boolean
  /** Done when the room has replied. */
  saveAnswer(report: SaveAnswerPayload): Promise<unknown>
}

/**
 * Brings every answer to the room, once and in the order given, however often the connection is lost. What had no
 * reply before a loss may have arrived or not: the room is asked before anything more is sent.
 */
export class AnswerReports {
  /** Sent without a reply, or not sent yet; oldest first. */
  private open: SaveAnswerPayload[] = []
  /** Number of the last look at the room's books; an earlier one that ends late says nothing any more. */
  private look = 0
  private isLooking = false
  private retry: ReturnType<typeof setTimeout> | undefined

  constructor(
    private readonly line: Line,
    /** What the room has booked of this student. */
    private readonly booked: () => Promise<readonly Answer[]>,
    private readonly retryDelay = 3000,
  ) {}

  add(report: SaveAnswerPayload): void {
    this.open.push(report)
    if (this.line.isConnected && !this.isLooking) this.send(report)
  }

  /** The connection stands again. */
  async reconnected(): Promise<void> {
    clearTimeout(this.retry)
    this.isLooking = true
    const look = ++this.look
    const answers = await this.booked().catch(() => undefined)
    if (look !== this.look) return
    if (answers) this.resume(answers)
    else this.retry = setTimeout(() => this.reconnected(), this.retryDelay)
  }

  /** The round is left. */
  stop(): void {
    clearTimeout(this.retry)
    this.look++
  }

  private resume(answers: readonly Answer[]): void {
    // Lost again: the next connection brings the next look.
    if (!this.line.isConnected) return
    this.isLooking = false
    this.open = this.open.filter(({ i }) => !answers.some(answer => answer.i === i))
    for (const report of this.open) this.send(report)
  }

  private send(report: SaveAnswerPayload): void {
    this.line.saveAnswer(report).then(
      () => {
        this.open = this.open.filter(other => other !== report)
      },
      reason => log.warn('[Exam] 答案未确认:', report.i, reason),
    )
  }
}
