/** A table in which each name stands for itself. */
export function namesOf<const Name extends string>(names: readonly Name[]): { readonly [N in Name]: N } {
  return Object.fromEntries(names.map(name => [name, name])) as { [N in Name]: N }
}
