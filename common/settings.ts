import { isRecord, recordOf } from './read.ts'
import { isExposed, isThisMachine, parsed } from './url.ts'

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

/** What is wrong with a value, in the words of the splash; `origin` is that of the pages. */
type FaultOf = (value: unknown, origin?: string) => string | undefined

interface Rule<Value> {
  /** Stands in for a value that is left out or wrong. */
  empty: Value
  faultOf: FaultOf
  isNeeded?: boolean
}

type Single = string | number | boolean | readonly unknown[]
type Rules<Group> = {
  [Name in keyof Group]: Group[Name] extends Single ? Rule<Group[Name]> : Rules<Group[Name]>
}

/** What is wrong with an address that others may not read along on the way to. */
const addressFault: FaultOf = value => {
  const address = String(value)
  const url = /^https?:/.test(address) && parsed(address)
  if (!url) return '不是以“https://”开头的完整网址'
  if (isExposed(url)) return '必须使用“https://”'
  return /(^|\.)example\.org$/.test(url.hostname) ? '还是示例中的网址' : undefined
}

/** What is wrong with the address of a host, to which paths are added. */
export const hostFault: FaultOf = (value, origin) => {
  const fault = addressFault(value)
  if (fault) return fault
  const address = String(value)
  if (!address.endsWith('/')) return '结尾缺少“/”'
  // The token goes to other origins only.
  return parsed(address)?.origin === origin ? '不能与页面同源' : undefined
}

const rule = <Value>(empty: Value, fault: string, fits: (value: unknown) => boolean): Rule<Value> => ({
  empty,
  faultOf: value => (fits(value) ? undefined : fault),
})
const listOf = (type: string) => (value: unknown) =>
  Array.isArray(value) && value.every(item => typeof item === type)

const text = rule('', '必须是引号中的文字', value => typeof value === 'string')
const texts = rule<readonly string[]>([], '必须是文字列表，例如 ["a", "b"]', listOf('string'))
const number = rule(0, '必须是数字', value => typeof value === 'number')
const numbers = rule<readonly number[]>([], '必须是数字列表，例如 [1, 2]', listOf('number'))
const flag = rule(false, '必须是 true 或 false', value => typeof value === 'boolean')
const host = { empty: '', faultOf: hostFault }
const neededHost = { ...host, isNeeded: true }
const agreement = { empty: '', faultOf: addressFault, isNeeded: true }

const rules: Rules<Omit<PageSettings, 'contestDevelopment'>> = {
  service: {
    main: neededHost,
    second: neededHost,
    overseas: neededHost,
    third: neededHost,
    login: neededHost,
    web: neededHost,
  },
  speechHosts: texts,
  legalTermsUrl: agreement,
  legalPrivacyUrl: agreement,
  legalChildrenPrivacyUrl: agreement,
  avatarBaseUrl: {
    empty: '',
    faultOf: value => addressFault(value) ?? (String(value).endsWith('/') ? '结尾不能有“/”' : undefined),
  },
  customerServicePhone: text,
  siteRegistrationNumber: text,
  siteRegistrationUrl: rule('', '不是完整网址', value => parsed(String(value)) !== undefined),
  privilegedUserIds: numbers,
  devHostnames: texts,
  // It gets no token, but says where the app's next version is installed from.
  staticHost: { empty: '', faultOf: value => hostFault(value) },
  wechatLogin: flag,
  wechatHost: host,
  wechatAppId: text,
  wechatAppSecret: text,
  developmentServer: rule('', '必须是不带端口的主机网址，例如 "http://192.168.1.2"', value =>
    /^https?:\/\/[^/:]+$/.test(String(value)),
  ),
  developerUserIds: numbers,
  development: { service: host, places: texts, token: text, userId: number, mobile: text },
}

const contestRules: Rules<NonNullable<PageSettings['contestDevelopment']>> = {
  main: neededHost,
  login: neededHost,
  match: neededHost,
  contest: neededHost,
}

const isRule = (value: object): value is Rule<unknown> => 'faultOf' in value

/** The settings that a `settings.js` gives, and the names of those that are missing, unknown or wrong, the last by their fault. */
function read(given: unknown, origin?: string) {
  const missing: string[] = []
  const unknown: string[] = []
  const wrong = new Map<string, string[]>()
  const blame = (name: string, fault: string) => wrong.set(fault, [...(wrong.get(fault) ?? []), name])

  function readOne(rule: Rule<unknown>, value: unknown, name: string): unknown {
    const isLeftOut = value === undefined || value === ''
    const fault = isLeftOut ? undefined : rule.faultOf(value, origin)
    if (isLeftOut && rule.isNeeded) missing.push(name)
    if (fault) blame(name, fault)
    return isLeftOut || fault ? rule.empty : value
  }

  function readGroup<Group extends object>(group: Rules<Group>, values: unknown, prefix = ''): Group {
    for (const key of Object.keys(recordOf(values))) {
      if (key in group) continue
      const meant = Object.keys(group).find(name => name.toLowerCase() === key.toLowerCase())
      unknown.push(prefix + key + (meant ? ` (${meant}?)` : ''))
    }
    const members = Object.entries<object>(group).map(([key, rule]) => {
      const [name, value] = [prefix + key, recordOf(values)[key]]
      if (isRule(rule)) return [key, readOne(rule, value, name)]
      if (value !== undefined && !isRecord(value)) blame(name, '必须是花括号中的一组设置')
      return [key, readGroup(rule, value, `${name}.`)]
    })
    return Object.fromEntries(members)
  }

  const { contestDevelopment, ...others } = recordOf(given)
  const settings: PageSettings = readGroup(rules, others)
  if (contestDevelopment)
    settings.contestDevelopment = readGroup(contestRules, contestDevelopment, 'contestDevelopment.')
  // The service hands a portrait's address to others, for whom this machine is their own.
  const pages = parsed(String(origin))
  if (pages && isThisMachine(pages) && !others.avatarBaseUrl) missing.push('avatarBaseUrl')
  return { settings, missing, unknown, wrong }
}

export const { settings } = read(globalThis.pageSettings)

/** Names that nothing reads. They keep no page from working: another release may know them. */
export const unknownSettings = (given: unknown): string[] => read(given).unknown

/** What keeps the pages from working with these settings, for whoever runs them; empty when all is well. */
export function settingsFault(given: unknown, origin: string): string {
  if (!isRecord(given)) return '无法读取：请检查网络后重试，或检查文件是否有语法错误（例如缺少逗号）'
  const { missing, wrong } = read(given, origin)
  const faults = [...wrong].map(([fault, names]) => `${names.join('、')} ${fault}`)
  return [
    ...(missing.length > 0 ? [`缺少设置：${missing.join('、')}`] : []),
    ...(faults.length > 0 ? [`设置有误：${faults.join('；')}`] : []),
  ].join('；')
}
