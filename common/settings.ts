/** What a deployment decides: set by `settings.js`, which each page loads before its own code. */
export interface PageSettings {
  /** Base addresses of the service's hosts, each ending in "/". */
  service: {
    main: string
    /** Classroom and contest services. */
    second: string
    /** The node offered to students outside of China. */
    overseas: string
    third: string
    login: string
    /** Data files and the published web content. */
    web: string
  }
  /** The host that the speech service's clip addresses name, and two that have the same clips. */
  speechHosts: readonly [string, string, string]
  legalTermsUrl: string
  legalPrivacyUrl: string
  legalChildrenPrivacyUrl: string
  /** Base address of the ready-made avatars, without a "/" at its end. */
  avatarBaseUrl: string
  customerServicePhone: string
  siteRegistrationNumber: string
  siteRegistrationUrl: string
  /** Students who see every contest and every practice set. */
  privilegedUserIds: readonly number[]
  /** Pages on these hosts never look for updates of the app. */
  developmentHosts: readonly string[]
  /** For developers; a deployment leaves it out. */
  development: {
    /** Base address of their own service, ending in "/". */
    service: string
    /** A game page whose host or path holds one of these texts is on a developer's machine. */
    places: readonly string[]
    /** Who a game page is that was opened by itself. */
    token: string
    userId: number
    mobile: string
  }
  /** The servers that the contest page asks unless it is told to take the real ones; by default the same. */
  contestDevelopment?: { main: string; login: string; match: string; contest: string }
}

/** All hosts on one service, as in development: `port` is where it listens on this machine. */
export function localSettings(port: string | number): PageSettings {
  const main = `http://127.0.0.1:${port}/`
  return {
    service: {
      main,
      second: main,
      overseas: `http://localhost:${port}/`,
      third: `http://[::1]:${port}/`,
      login: main,
      web: main,
    },
    speechHosts: [`127.0.0.1:${port}`, `localhost:${port}`, `[::1]:${port}`],
    legalTermsUrl: `${main}legal/terms.html`,
    legalPrivacyUrl: `${main}legal/privacy.html`,
    legalChildrenPrivacyUrl: `${main}legal/childrenPrivacy.html`,
    avatarBaseUrl: main.slice(0, -1),
    customerServicePhone: '01012345678',
    siteRegistrationNumber: '演示备00000000号',
    siteRegistrationUrl: 'https://example.org/',
    privilegedUserIds: [2003],
    developmentHosts: ['localhost', '127.0.0.1', '[::1]'],
    development: { service: '', places: [], token: '', userId: 0, mobile: '' },
  }
}

declare global {
  var pageSettings: Partial<PageSettings> | undefined
}

export const settings: PageSettings = { ...localSettings(8090), ...globalThis.pageSettings }
