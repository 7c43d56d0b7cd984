import { tokenCookie } from '#common/cookie'
import { settings } from '#common/settings'
import { environmentOf, RunEnv } from './environment.ts'

/** The keys of a page address, each with its text as it stands there. */
export function readAddress(search: string): Readonly<Record<string, string | undefined>> {
  const pairs = search.replace(/^\?/, '').split('&').filter(Boolean)
  return Object.fromEntries(pairs.map(pair => pair.split('=')).map(([key, value = '']) => [key, value]))
}

/** The page's own address; tests of rules have none. */
export const $_GET = readAddress(globalThis.location?.search ?? '')

const environment = environmentOf(
  {
    address: new URL(globalThis.location?.href ?? 'about:blank'),
    isFramed: globalThis.window?.parent !== globalThis.window,
    isDevelopersBuild: import.meta.env.DEV,
  },
  settings,
)

export const { runEnv } = environment
export const isDebug = runEnv === RunEnv.Dev

/** Signs in the page that a developer opens by itself. */
export const debugData = { cookie: `${tokenCookie}=${isDebug ? settings.development.token : ''}` }

const service = (environment.env === 'dev' && settings.development.service) || settings.service.second
const api = service.replace(/\/$/, '')

export const $_configs = {
  /** Which service the page talks to. */
  env: environment.env,
  /** Frame statistics and a coarser picture, on a developer's machine. */
  isTestingInLocal: environment.isTestingInLocal,
  /** Test inputs: there too, and with the developers' service. */
  isTestingInLocal2: environment.isTestingInLocal2,
  /** What this client is to rooms that ask for a lowest version. */
  appVersion: '1.0.7',
  /** Colour theme: 0 dark, 1 light. */
  bgcolorType: 0,
  domain: { api, vorpex: `${api}/vorpex` },
  /** Login token from the address or the shell; the login cookie goes before it. */
  token: $_GET.token ?? '',
}

const resolutionScale = Number($_GET.resolutionScale)

export const $_GAME = {
  mainColor: '#0a1f34',
  /** The shell draws scrolling questions over this page. */
  useHtml: $_GET.useHtml === 'T',
  renderQuality: { resolutionScale: resolutionScale > 0 && resolutionScale <= 1 ? resolutionScale : 1 },
}
