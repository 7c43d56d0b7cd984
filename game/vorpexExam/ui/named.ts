/** A node that is a member of its layout, and is found among its parent's children by the same name. */
export const named = <const Name extends string>(name: Name) => ({ var: name, name }) as const
