/** Runs once the phone's plugins can be called, be it now or later. */
export function onPhoneReady(run: () => void): void {
  if (globalThis.phone?.isReady) run()
  else document.addEventListener('deviceready', run, { once: true })
}

/** Turns the screen; a phone that can't leaves it as it is. */
export const lockOrientation = (orientation: string): void => globalThis.phone?.orientation?.lock(orientation)

export const isLandscape = (): boolean => globalThis.phone?.orientation?.type.startsWith('landscape') ?? true
