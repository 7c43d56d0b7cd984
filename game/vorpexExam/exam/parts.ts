type Class<Instance = object> = new () => Instance
type AllOf<Parts> = Parts extends readonly [Class<infer First>, ...infer Rest] ? First & AllOf<Rest> : unknown

/**
 * A class that is written in several files: each part brings its fields and operations, and all stand on one object.
 * A part's operations name the whole as their `this`. Its fields are plain start values; an arrow function among them
 * would keep the part as `this`.
 */
export function withParts<Base extends object, const Parts extends readonly Class[]>(
  Base: Class<Base>,
  parts: Parts,
): Class<Base & AllOf<Parts>>
export function withParts(Base: Class, parts: readonly Class[]): Class {
  class Whole extends Base {
    constructor() {
      super()
      for (const Part of parts) Object.assign(this, new Part())
    }
  }
  for (const { prototype } of parts) {
    const { constructor: _, ...operations } = Object.getOwnPropertyDescriptors(prototype)
    const taken = Object.keys(operations).find(name => name in Whole.prototype)
    if (taken) throw new Error(`Two parts have an operation "${taken}"`)
    Object.defineProperties(Whole.prototype, operations)
  }
  return Whole
}
