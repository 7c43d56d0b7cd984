/** A class with these methods and static members added, so that each concern of it can have a module of its own. */
export function withOperations<
  Args extends unknown[],
  Instance extends object,
  Methods extends object,
  Statics extends object,
>(
  Base: new (...args: Args) => Instance,
  methods: Methods,
  statics?: Statics,
): (new (...args: Args) => Instance & Methods) & Statics
export function withOperations(Base: new () => object, methods: object, statics?: object): unknown {
  class Whole extends Base {}
  Object.assign(Whole.prototype, methods)
  return Object.assign(Whole, statics)
}
