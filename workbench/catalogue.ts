import type { Entry, Group } from './entry.ts'

const files = import.meta.glob<Group>('./**/*.entries.ts', { eager: true, import: 'default' })

/** An entry's id is its file's path and its key: "classroom/rooms/timed". */
export const groups = Object.entries(files).map(([path, { title, entries }]) => ({
  title,
  entries: Object.entries(entries).map(([key, entry]) => ({
    ...entry,
    id: `${path.slice('./'.length, -'.entries.ts'.length)}/${key}`,
  })),
}))

export const findEntry = (id: string): Entry | undefined =>
  groups.flatMap(({ entries }) => entries).find(entry => entry.id === id)
