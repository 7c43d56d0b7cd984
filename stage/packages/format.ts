import type { Atlas } from '../atlas.ts'
import type { LayoutRoot } from '../layout/description.ts'
import type { TimelineData } from '../timeline.ts'

/** What a controller's page writes on the component's children, by their `var`. */
export type PageData = Readonly<Record<string, Readonly<Record<string, string | number | boolean>>>>

export interface TransitionData {
  /** Plain path of the sound that goes with it. */
  sound?: string
  /** Key frames of the children, by their `var`; 24 frames a second. */
  moves: Readonly<Record<string, TimelineData['nodes'][number]['keyframes']>>
}

/** A layout; a child whose `runtime` is the address of an item is that component. */
export interface ComponentData extends LayoutRoot {
  controllers?: Readonly<Record<string, readonly PageData[]>>
  transitions?: Readonly<Record<string, TransitionData>>
}

/** A package's description: the atlas of its pictures, and its components by name. */
export interface PackageFile extends Atlas {
  components: Readonly<Record<string, ComponentData>>
}

export const itemAddress = (packageName: string, item: string): string => `ui://${packageName}/${item}`
