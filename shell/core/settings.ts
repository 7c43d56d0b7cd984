/** What a deployment decides: set by `settings.js`, which each page loads before its own code. */
export interface PageSettings {
  /** Base addresses of the service's hosts, each ending in "/". */
  service: { main: string; overseas: string; third: string }
}

const local: PageSettings = {
  service: {
    main: 'http://127.0.0.1:8090/',
    overseas: 'http://localhost:8090/',
    third: 'http://[::1]:8090/',
  },
}

declare global {
  var pageSettings: Partial<PageSettings> | undefined
}

export const settings: PageSettings = { ...local, ...globalThis.pageSettings }
