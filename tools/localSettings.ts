/*
 * Builds page settings in which every service address leads to one port on this machine. The hosts
 * differ only in how they name the machine, which a browser still treats as separate origins.
 */
import type { PageSettings } from '../common/settings.ts'

/** All hosts on one service, as in development: `port` is where it listens on this machine. */
export function localSettings(port: string | number): Partial<PageSettings> {
  // Ends in a slash, so paths such as `legal/terms.html` are appended directly; `avatarBaseUrl`
  // cuts that last character off again.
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
    staticHost: main,
    wechatLogin: false,
    wechatHost: main,
    wechatAppId: '',
    wechatAppSecret: '',
    developmentServer: 'http://127.0.0.1',
    developerUserIds: [],
    devHostnames: ['localhost', '127.0.0.1', '[::1]'],
  }
}
