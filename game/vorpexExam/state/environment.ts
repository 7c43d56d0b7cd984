import type { PageSettings } from '#common/settings'

/** `Dev`: a developer has opened the page by itself, without a shell around it. */
export const RunEnv = { Dev: 0, Production: 1 } as const
export type RunEnv = (typeof RunEnv)[keyof typeof RunEnv]

/** Where and how a page was opened. */
export interface Opening {
  address: URL
  isFramed: boolean
  /** Only a developer's build has the developers' ways, whatever the address says. */
  isDevelopersBuild: boolean
}

/** Which service the page talks to, and which of the developers' aids it has. */
export function environmentOf(
  { address, isFramed, isDevelopersBuild }: Opening,
  { development, devHostnames }: Pick<PageSettings, 'development' | 'devHostnames'>,
) {
  const asked = address.searchParams.get('runEnv')
  const serviceHost = development.service && new URL(development.service).host
  const isOnTestService = asked === 'dev' || (serviceHost !== '' && address.host.includes(serviceHost))
  const isAlone = !isFramed && (address.protocol === 'file:' || devHostnames.includes(address.hostname))
  const place = address.host + address.pathname
  const isOnOwnMachine = isAlone || development.places.some(mark => place.includes(mark))
  return {
    runEnv: isDevelopersBuild && isAlone ? RunEnv.Dev : RunEnv.Production,
    env: isOnTestService && asked !== 'prod' ? ('dev' as const) : ('prod' as const),
    isTestingInLocal: isDevelopersBuild && isOnOwnMachine && !isOnTestService,
    isTestingInLocal2: isDevelopersBuild && (isOnOwnMachine || isOnTestService),
  }
}
