/** Fetches what no contest makes. A host that does finds its classes on the page. */

import { log } from '#common/log'

type Script = () => Promise<unknown>

const missing: Script[] = []

/** To be called only while no question is on the screen: their code would hold up a slow phone's frames. */
export async function loadHosted(scripts: readonly Script[]): Promise<void> {
  const load = async (script: Script) => {
    try {
      await script()
    } catch (failure) {
      missing.push(script)
      log.warn('[loadHosted]', failure)
    }
  }
  await Promise.all(scripts.map(load))
}

/** In a rest, after a bad line at the start. */
export function retryHosted(): void {
  loadHosted(missing.splice(0))
}
