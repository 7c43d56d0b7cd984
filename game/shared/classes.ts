/** How a class is written in several files: of parts that stand side by side, or as mixins that build on each other. */

export type Class<Made, Args extends unknown[] = []> = abstract new (...args: Args) => Made

/** What is left where a name is taken: no argument can be it, and no class can extend it. */
type Refusal<Name> = `"${Name & string}" is taken`

type MembersOf<Part> = Part extends Class<infer Members> ? Members : Part
type Joined<Whole, Parts> = Parts extends readonly [infer First, ...infer Rest]
  ? Joined<Whole & MembersOf<First>, Rest>
  : Whole
/** The names in parts that something before them has. */
type Taken<Whole, Parts> = Parts extends readonly [infer First, ...infer Rest]
  ? (keyof Whole & keyof MembersOf<First>) | Taken<Whole & MembersOf<First>, Rest>
  : never

/**
 * A class with these parts: classes, or modules of functions where no fields are needed. All members stand on one
 * object, and an operation's `this` names what it needs of it. Fields are plain start values; an arrow function among
 * them would keep the part as `this`.
 */
export function withParts<Base, const Parts extends readonly object[]>(
  Base: Class<Base>,
  parts: Parts & ([Taken<Base, Parts>] extends [never] ? unknown : Refusal<Taken<Base, Parts>>),
): new () => Joined<Base, Parts>
export function withParts(Base: Class<object>, parts: readonly object[]): new () => object {
  const classes = parts.filter((part): part is new () => object => typeof part === 'function')
  class Whole extends Base {
    constructor() {
      super()
      for (const Part of classes) Object.assign(this, new Part())
    }
  }
  for (const part of parts) {
    // A module may offer its functions through getters, which nothing could replace.
    const source = typeof part === 'function' ? part.prototype : { ...part }
    const { constructor: _, ...operations } = Object.getOwnPropertyDescriptors(source)
    Object.defineProperties(Whole.prototype, operations)
  }
  return Whole
}

type Extended<Given, Made, Needs> =
  Exclude<keyof Given & keyof Made, keyof Needs> extends never
    ? Given & Made
    : Refusal<Exclude<keyof Given & keyof Made, keyof Needs>>

/**
 * A function that extends any class which has what `write` needs of its base; whatever else that class has stays known.
 * Without a constructor of its own the new class is made like the given one: `write` then takes a base with `never[]`.
 */
export function mixin<Needs, In extends unknown[], Made, Out extends unknown[], More extends unknown[]>(
  write: (Base: Class<Needs, In>, ...more: More) => Class<Made, Out>,
): <Given, Args extends unknown[]>(
  Base: Class<Given, Args> & Class<Needs, In>,
  ...more: More
) => Class<Extended<Given, Made, Needs>, Out extends never[] ? Args : Out>
export function mixin(write: unknown): unknown {
  return write
}
