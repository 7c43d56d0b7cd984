import type { Bench } from './frame/Bench.ts'

/** One thing that opens alone. */
export interface Entry {
  title: string
  /** Done when it is there to be looked at. */
  open(bench: Bench): Promise<void>
  /** Code that runs inside the frame, in place of a page. */
  scene?: { base: string; play(): Promise<unknown> }
  /** Milliseconds from `open` to the moment that is worth a picture. */
  settle?: number
}

/** What a file `*.entries.ts` exports by default. It imports no page's code but in a scene, since the list loads it. */
export interface Group {
  title: string
  entries: Readonly<Record<string, Entry>>
}

export const group = (title: string, entries: Group['entries']): Group => ({ title, entries })

/** The same entry, pictured at another moment. */
export const after = (settle: number, entry: Entry): Entry => ({ ...entry, settle })

/** The keys of a page address. */
export type Query = Readonly<Record<string, string | number | undefined>>

declare global {
  interface Window {
    /** Of a frame that plays a scene. */
    sceneShown?: Promise<void>
  }
}
