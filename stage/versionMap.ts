import { isRecord } from '#common/read'
import { answerOf, parseJson, readJson } from './request.ts'

/** Plain path → path of the file as it was built last, so that browsers may keep files for good. */
const versions = new Map<string, string>()

/**
 * Takes the map from its address, or from a request that is on its way. In place of a missing map the spare one is
 * used; without one all paths stay plain.
 */
export async function useVersionMap(
  source: string | XMLHttpRequest,
  spare?: () => Promise<unknown>,
): Promise<void> {
  try {
    take(typeof source === 'string' ? await readJson(source) : parseJson(await answerOf(source)))
  } catch (error) {
    console.warn('[useVersionMap]', error)
    await spare?.().then(take, reason => console.warn('[useVersionMap] no spare map', reason))
  }
}

function take(map: unknown): void {
  if (!isRecord(map)) throw new Error('The version map is no record')
  for (const [plain, versioned] of Object.entries(map)) {
    if (typeof versioned === 'string') versions.set(plain, versioned)
  }
}

export function mapped(path: string): string {
  return versions.get(path) ?? path
}
