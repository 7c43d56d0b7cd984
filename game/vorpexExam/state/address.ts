import { settings } from '#common/settings'

/** The keys of a page address, each with its text as it stands there. */
export function readAddress(search: string): Readonly<Record<string, string | undefined>> {
  const pairs = search.replace(/^\?/, '').split('&').filter(Boolean)
  return Object.fromEntries(pairs.map(pair => pair.split('=')).map(([key, value = '']) => [key, value]))
}

/** The page's own address; tests of rules have none. */
export const $_GET = readAddress(globalThis.location?.search ?? '')

const classroomHost = settings.service.second.replace(/\/$/, '')

export const $_configs = {
  /** What this client is to rooms that ask for a lowest version. */
  appVersion: '1.0.7',
  /** Test inputs and frame statistics: only a developer's build has them, whatever the address says. */
  isTestingInLocal: import.meta.env.DEV && $_GET.runEnv === 'dev',
  /** Colour theme: 0 dark, 1 light. */
  bgcolorType: 0,
  domain: { api: classroomHost, vorpex: `${classroomHost}/vorpex` },
  /** Login token from the address or the shell; the login cookie goes before it. */
  token: $_GET.token ?? '',
}

export const $_GAME = {
  mainColor: '#0a1f34',
  /** The shell draws scrolling questions over this page. */
  useHtml: $_GET.useHtml === 'T',
}
