import { persistentData } from '#common/storage'
import { loadScript } from './platform.ts'

/**
 * Keeps the settings for the next visit, which starts with them. If this one has begun with kept ones that no longer
 * hold, the page starts anew.
 */
export async function keepSettings(): Promise<void> {
  const atStart = JSON.stringify(globalThis.pageSettings)
  if (!document.querySelector('script[src$="settings.js"]')) await loadScript('./settings.js')
  const present = JSON.stringify(globalThis.pageSettings)
  persistentData.set(`settings ${new URL('.', window.location.href).pathname}`, present)
  if (present !== atStart) window.location.reload()
}
