import { settings } from '#common/settings'

export const RunEnv = { Dev: 0, Production: 1 } as const
export type RunEnv = (typeof RunEnv)[keyof typeof RunEnv]

/** A page in a frame has a host; one that a developer has opened by itself has none. */
export function runEnvOf(
  isFramed: boolean,
  { protocol, hostname }: Pick<Location, 'protocol' | 'hostname'>,
): RunEnv {
  const isLocal = protocol === 'file:' || settings.devHostnames.includes(hostname)
  return !isFramed && isLocal ? RunEnv.Dev : RunEnv.Production
}

/** Tests of rules have no window. */
export const runEnv = globalThis.window ? runEnvOf(window.parent !== window, location) : RunEnv.Production
export const isDebug = runEnv === RunEnv.Dev
