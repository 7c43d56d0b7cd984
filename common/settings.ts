import { isExposed, parsed } from './url.ts'

/** What a deployment decides: set by `settings.js`, which each page has before its own code. */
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
  speechHosts: readonly string[]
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
  devHostnames: readonly string[]
  /** Where the app's installers lie, ending in "/"; by default with the web content. */
  staticHost: string
  /** Offers the sign-in with WeChat, on phones that have it. */
  wechatLogin: boolean
  /** Of WeChat's open platform, ending in "/". */
  wechatHost: string
  /** Every client can read these two: a secret that is set here is no secret any more. */
  wechatAppId: string
  wechatAppSecret: string
  /** Scheme and host, without a port, of the machine whose services and updates a developer's build of the shell may ask. */
  developmentServer: string
  /** Privileged too while those services are in use. */
  developerUserIds: readonly number[]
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

declare global {
  var pageSettings: Partial<PageSettings> | undefined
}

const empty: PageSettings = {
  service: { main: '', second: '', overseas: '', third: '', login: '', web: '' },
  speechHosts: [],
  legalTermsUrl: '',
  legalPrivacyUrl: '',
  legalChildrenPrivacyUrl: '',
  avatarBaseUrl: '',
  customerServicePhone: '',
  siteRegistrationNumber: '',
  siteRegistrationUrl: '',
  privilegedUserIds: [],
  devHostnames: [],
  staticHost: '',
  wechatLogin: false,
  wechatHost: '',
  wechatAppId: '',
  wechatAppSecret: '',
  developmentServer: '',
  developerUserIds: [],
  development: { service: '', places: [], token: '', userId: 0, mobile: '' },
}

const noServers = { main: '', login: '', match: '', contest: '' }

/** With what a `settings.js` leaves out. */
const completed = (given: Partial<PageSettings>): PageSettings => ({
  ...empty,
  ...given,
  service: { ...empty.service, ...given.service },
  development: { ...empty.development, ...given.development },
  contestDevelopment: given.contestDevelopment && { ...noServers, ...given.contestDevelopment },
})

export const settings = completed(globalThis.pageSettings ?? {})

/** What is wrong with an address that others may not read along on the way to. */
function addressFault(address: string): string | undefined {
  const url = /^https?:/.test(address) && parsed(address)
  if (!url) return '不是以“https://”开头的完整网址'
  return isExposed(url) ? '必须使用“https://”' : undefined
}

/** What is wrong with the address of a host, to which paths are added; `origin` is that of the pages. */
export function hostFault(address: string, origin?: string): string | undefined {
  const fault = addressFault(address)
  if (fault) return fault
  if (!address.endsWith('/')) return '结尾缺少“/”'
  // The token goes to other origins only.
  return parsed(address)?.origin === origin ? '不能与页面同源' : undefined
}

type Named = [name: string, address: string]

/** What keeps the pages from working with these settings, for whoever runs them; empty when all is well. */
export function settingsFault(given: Partial<PageSettings> | undefined, origin: string): string {
  if (!given) return '无法读取：请检查网络后重试，或检查文件是否有语法错误（例如缺少逗号）'
  const { service, contestDevelopment = {}, development, wechatHost, ...others } = completed(given)
  const group = (name: string, addresses: object): Named[] =>
    Object.entries(addresses).map(([host, address]) => [`${name}.${host}`, address])
  const hosts = [...group('service', service), ...group('contestDevelopment', contestDevelopment)]
  const otherHosts: Named[] = [
    ['development.service', development.service],
    ['wechatHost', wechatHost],
  ]
  const agreements = (['legalTermsUrl', 'legalPrivacyUrl', 'legalChildrenPrivacyUrl'] as const).map(
    (name): Named => [name, others[name]],
  )

  const faults = (list: Named[], faultOf: typeof addressFault): string[] =>
    list.flatMap(([name, address]) => {
      const fault = address && faultOf(address)
      return fault ? [`${name} ${fault}`] : []
    })
  const missing = [...hosts, ...agreements].filter(([, address]) => !address).map(([name]) => name)
  const wrong = [
    ...faults([...hosts, ...otherHosts], address => hostFault(address, origin)),
    // It gets no token, but says where the app's next version is installed from.
    ...faults([['staticHost', others.staticHost]], address => hostFault(address)),
    ...faults(agreements, addressFault),
  ]
  return [
    ...(missing.length > 0 ? [`缺少设置：${missing.join('、')}`] : []),
    ...(wrong.length > 0 ? [`设置有误：${wrong.join('、')}`] : []),
  ].join('；')
}
