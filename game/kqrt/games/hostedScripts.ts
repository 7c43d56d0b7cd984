/** Fetches the games and views that no contest makes. A host that does finds their classes on the page. */

import { log } from '#common/log'

let hasFailed = false

/** To be called only while no question is on the screen: their code would hold up a slow phone's frames. */
export async function loadHosted(): Promise<void> {
  hasFailed = false
  try {
    await Promise.all([import('./hosted.ts'), import('../views/guests.ts')])
  } catch (failure) {
    hasFailed = true
    log.warn('[loadHosted]', failure)
  }
}

/** In a rest, after a bad line at the start. */
export function retryHosted(): void {
  if (hasFailed) loadHosted()
}
