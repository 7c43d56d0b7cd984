import type { Sprite } from '../node/sprite.ts'
import { Component, Controller, Transition } from './component.ts'
import { itemAddress } from './format.ts'
import { packages } from './packages.ts'

/** The members that the code counts on, each with its class. */
type Members = Readonly<Record<string, abstract new (...args: never) => Sprite | Controller | Transition>>

interface Binding<M extends Members> {
  new (): Component & { readonly [Name in keyof M]: InstanceType<M[Name]> }
  /** The item's address. */
  readonly URL: string
  createInstance<Bound>(this: new () => Bound): Bound
}

/** The class of a package's item, with typed members. A package that lacks one of them fails at once. */
export function binding<const M extends Members>(packageName: string, item: string, members: M): Binding<M>
export function binding(packageName: string, item: string, members: Members): Binding<Members> | object {
  const address = itemAddress(packageName, item)
  return class extends Component {
    static readonly URL = address

    static createInstance(): Sprite {
      return packages.create(packageName, item)
    }

    constructor() {
      super(packages.describe(packageName, item))
      for (const [name, kind] of Object.entries(members)) {
        if (!(Reflect.get(this, name) instanceof kind)) throw new Error(`${address} has no proper "${name}"`)
      }
    }
  }
}

/** Members of one class. */
export const each = <const Name extends string, Kind>(kind: Kind, ...names: Name[]): Record<Name, Kind> =>
  Object.fromEntries(names.map(name => [name, kind])) as Record<Name, Kind>

export const controllers = <const Name extends string>(...names: Name[]) => each(Controller, ...names)
export const transitions = <const Name extends string>(...names: Name[]) => each(Transition, ...names)

/** `bindAll` runs after the package is added and before its first component is made. */
export const binder = (...classes: Parameters<typeof packages.bind>[0][]) => ({
  bindAll(): void {
    for (const component of classes) packages.bind(component)
  },
})
