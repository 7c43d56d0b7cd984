/** What can go wrong on purpose: a refusal, "not signed in", a slow reply, speech without sound. */
export const faultKinds = ['fail', 'signedOut', 'slow', 'silent'] as const
export type FaultKind = (typeof faultKinds)[number]

export interface Fault {
  kind: FaultKind
  /** The beginning of the path it hits; empty hits every call. */
  path: string
  /** How many calls it still hits. */
  times: number
  /** Milliseconds that a slow reply takes. */
  delay: number
}

/** The names by which the pages reach the service, and the part that each plays. */
export const hosts: Record<string, string> = {
  '127.0.0.1': 'main',
  localhost: 'overseas',
  '[::1]': 'third',
}

/** Paths of the control page, which stays in reach whatever has been ordered on it. */
export const isControl = (path: string): boolean => path.startsWith('demo/')

/** Trouble ordered on the control page or by a test. */
export class Faults {
  readonly down = new Set<string>()
  private faults: Fault[] = []

  order(fault: Fault): void {
    this.faults.push(fault)
  }

  /** The troubles that hit this call; each counts one time down. */
  strike(path: string): Fault[] {
    if (isControl(path)) return []
    const hits = this.faults.filter(fault => path.startsWith(fault.path))
    for (const fault of hits) fault.times--
    this.faults = this.faults.filter(({ times }) => times > 0)
    return hits
  }

  clear(): void {
    this.faults = []
    this.down.clear()
  }

  list(): readonly Fault[] {
    return this.faults
  }
}
