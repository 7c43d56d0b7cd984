import { isRecord } from '#common/read'
import { readJson } from './request.ts'

/** Plain path → path of the file as it was built last, so that browsers may keep files for good. */
const versions = new Map<string, string>()

/** A missing map leaves all paths plain. */
export async function useVersionMap(address: string): Promise<void> {
  try {
    const map = await readJson(address)
    if (!isRecord(map)) throw new Error('not a record')
    for (const [plain, versioned] of Object.entries(map)) {
      if (typeof versioned === 'string') versions.set(plain, versioned)
    }
  } catch (error) {
    console.warn('[useVersionMap] files load under their plain names', error)
  }
}

export function mapped(path: string): string {
  return versions.get(path) ?? path
}
