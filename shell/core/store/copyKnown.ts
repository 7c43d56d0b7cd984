/** Copies those members of `values` that the state has, or that are named; what is absent stays as it is. */
export function copyKnown<State extends object>(
  state: State,
  values: Partial<State>,
  names = Object.keys(state) as (keyof State)[],
): void {
  for (const name of names) if (name in values) Object.assign(state, { [name]: values[name] })
}
