import { Box } from '../box.ts'
import type { Sprite } from '../node/sprite.ts'

export type NodeClass = new () => Sprite

const components = new Map<string, NodeClass>()

/** The base of screens and of what they're made of. */
export class View extends Box {
  /** Nodes of a description that name this `runtime` become instances of the class, from the next one built on. */
  static regComponent(runtime: string, component: NodeClass): void {
    components.set(runtime, component)
  }

  static component(runtime: string): NodeClass | undefined {
    return components.get(runtime)
  }
}

export class Dialog extends View {}
