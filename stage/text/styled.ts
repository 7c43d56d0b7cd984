import type { Lettering } from './lettering.ts'
import type { TextStyle } from './style.ts'

type Names = Readonly<Record<string, keyof TextStyle>>
type Styled<N extends Names> = { -readonly [K in keyof N]: TextStyle[N[K]] }
type Class<Node> = abstract new () => Node

/** Gives the nodes of a class the properties of their text's style, each under the name listed for it. */
export function styled<const N extends Names, Node extends { readonly lettering: Lettering }>(
  nodes: Class<Node>,
  names: N,
): Class<Node & Styled<N>> {
  for (const [name, key] of Object.entries(names)) {
    Object.defineProperty(nodes.prototype, name, {
      get(this: Node) {
        return this.lettering.style[key]
      },
      set(this: Node, value: TextStyle[typeof key]) {
        this.lettering.restyle(key, value)
      },
    })
  }
  return nodes as Class<Node & Styled<N>>
}
