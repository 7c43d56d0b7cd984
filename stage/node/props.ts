type Same<A, B> = (<T>() => T extends A ? 1 : 2) extends <T>() => T extends B ? 1 : 2 ? true : false

type Writable<Node, Name extends keyof Node> = Node[Name] extends (...args: never) => unknown
  ? never
  : Same<Pick<Node, Name>, Readonly<Pick<Node, Name>>> extends true
    ? never
    : Name

/** What can be written on a node: neither its methods nor what it only tells. */
export type Props<Node> = { [Name in keyof Node as Writable<Node, Name>]?: Node[Name] }

/** `Reflect.set` and `Object.assign` take the engine's slow road to a setter, each time. */
export function writeProp(target: object, name: string, value: unknown): void {
  const fields = target as Record<string, unknown>
  fields[name] = value
}
