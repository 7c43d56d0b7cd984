import { readBytes } from '../request.ts'

/** Where the loaded files lie in memory, by their addresses. */
const files = new Map<string, { place: Promise<string>; users: number }>()

export interface SoundFile {
  readonly place: Promise<string>
  /** To be called once. */
  letGo(): void
}

/** Loads the file of a sound. All who take it share it, until the last has let it go. */
export function takeFile(address: string): SoundFile {
  const file = files.get(address) ?? {
    place: readBytes(address).then(bytes => URL.createObjectURL(new Blob([bytes]))),
    users: 0,
  }
  files.set(address, file)
  file.users++
  return {
    place: file.place,
    letGo() {
      if (--file.users > 0) return
      files.delete(address)
      file.place.then(URL.revokeObjectURL, () => {})
    },
  }
}
