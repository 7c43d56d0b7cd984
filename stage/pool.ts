const resting = new Map<string, Set<unknown>>()

/** Objects that are costly to make, kept for the next use as they were left. */
export const pool = {
  /** The sign stands for one class; `make` is called when none is left. */
  take<T extends object>(sign: string, make: () => T): T {
    const objects = resting.get(sign)
    for (const object of objects ?? []) {
      objects?.delete(object)
      return object as T
    }
    return make()
  },

  /** Whoever gives an object back has cleaned it and taken it off its parent. */
  give(sign: string, object: object): void {
    const objects = resting.get(sign)
    if (objects) objects.add(object)
    else resting.set(sign, new Set([object]))
  },
}
