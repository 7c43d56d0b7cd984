import { randomInt } from 'node:crypto'

export const codeTypes = [
  'register-login',
  'update-user',
  'update-mobile',
  'check-mobile',
  'account-cancellation',
]

export interface SentCode {
  mobile: string
  type: string
  code: string
}

const kept = 200

/** The text messages that would have been sent: the last code for each telephone and purpose. */
export class Codes {
  private sent: SentCode[] = []

  send(mobile: string, type: string): string {
    const code = String(randomInt(1_000_000)).padStart(6, '0')
    this.drop(mobile, type)
    this.sent = [{ mobile, type, code }, ...this.sent].slice(0, kept)
    return code
  }

  fits(mobile: string, type: string, code: string): boolean {
    return this.sent.some(other => other.mobile === mobile && other.type === type && other.code === code)
  }

  /** A code that has done its work is worth nothing any more. */
  drop(mobile: string, type: string): void {
    this.sent = this.sent.filter(other => other.mobile !== mobile || other.type !== type)
  }

  /** Newest first. */
  list(): readonly SentCode[] {
    return this.sent
  }
}
