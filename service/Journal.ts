export interface JournalLine {
  time: number
  text: string
}

const kept = 200
const longest = 2000

/** The last lines that the control page shows. */
export class Journal {
  private readonly lines: JournalLine[] = []

  note(text: string): void {
    this.lines.unshift({ time: Date.now(), text: text.slice(0, longest) })
    this.lines.length = Math.min(this.lines.length, kept)
  }

  /** Newest first. */
  list(): readonly JournalLine[] {
    return this.lines
  }
}
