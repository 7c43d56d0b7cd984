import { build } from './build.ts'
import type { Checked, Kinds, LayoutRoot, Members, Timelines } from './description.ts'
import { Dialog, View } from './view.ts'

interface LayoutClass<D extends LayoutRoot> {
  new (): Kinds[D['type']][0] & Members<D> & Timelines<D>
  /** The description that each instance is built from. */
  readonly uiView: D
}

/**
 * Makes the class of a screen from its description. Every node with a `var` is a member of the instance,
 * typed, and there before the constructor of a subclass runs.
 */
export function layout<const D extends LayoutRoot>(description: D & Checked<D>): LayoutClass<D>
export function layout(description: LayoutRoot): LayoutClass<LayoutRoot> {
  const Base = description.type === 'Dialog' ? Dialog : View
  return class extends Base {
    static readonly uiView = description

    constructor() {
      super()
      build(this, description)
    }
  }
}
