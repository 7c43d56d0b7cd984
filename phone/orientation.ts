import type { PhoneBridge } from './contract.ts'

interface Lockable {
  lock?(orientation: string): Promise<void>
}

/** Browsers turn the screen only for a page that fills it; otherwise it stays as it is held. */
export const orientation: PhoneBridge['orientation'] = {
  get type() {
    return innerWidth >= innerHeight ? 'landscape-primary' : 'portrait-primary'
  },
  lock(wanted) {
    const { orientation: own } = screen as { orientation?: Lockable }
    own?.lock?.(wanted).catch(() => {})
  },
}
