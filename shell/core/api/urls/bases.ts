import { settings } from '#common/settings'

const { main, second, overseas, login, web } = settings.service
const { staticHost, wechatHost, developmentServer } = settings

/** Each service by its key: its path, its host on the main node, and the one outside of China where that differs. */
const services = {
  APP: ['app/', web],
  APP_API: ['norvel/student/', main, overseas],
  BRISOL_API: ['brisol/', main, overseas],
  TEACHER_API: ['brisol/t/', main, overseas],
  HW_API: ['brisol/s/', main, overseas],
  PK_API: ['brisol/pk/', main, overseas],
  JD_API: ['brisol/jd/', main, overseas],
  CREDIT_API: ['brisol/credit/', main, overseas],
  COM: ['commons/', main, overseas],
  API: ['', main, overseas],
  BASE: ['base/', main, overseas],
  POINT: ['point/', main, overseas],
  UPLOAD: ['upload/', main, overseas],
  USER: ['', login],
  CHUTI: ['tvabacus/', main, overseas],
  LEVEL: ['level/', main, overseas],
  TTS: ['tvabacus/', main, overseas],
  PUBLIC: ['public/', staticHost || web],
  WECHAT_SNS: ['sns/', wechatHost],
  DATA: ['data/', web],
  SW: ['brisol/sw/', main, overseas],
  PK: ['pk/', main],
  MATCH: ['match/bs/', second, overseas],
  AUDIO: ['match/bs/', main],
  TEMP_MATCH: ['', main],
  MIND: ['mind/', main],
  NV_STUDENT: ['norvel/student/', main, overseas],
  VORPEX: ['vorpex/', second, overseas],
} satisfies Record<string, readonly [path: string, host: string, overseas?: string]>

export type BaseKey = keyof typeof services
/** The data files always come from the main node. */
export type NodeKey = Exclude<BaseKey, 'DATA'>
export type Bases = Readonly<Record<BaseKey, string>>

const keys = Object.keys(services) as BaseKey[]
const basesBy = (hostOf: (key: BaseKey, index: number) => string): Bases =>
  Object.fromEntries(keys.map((key, index) => [key, hostOf(key, index) + services[key][0]])) as Bases

/** No development server has these. */
const onlyPublished: readonly BaseKey[] = ['TTS', 'WECHAT_SNS', 'AUDIO']

export const production = basesBy(key => services[key][1])
export const serverNode1 = basesBy(key => services[key][2] ?? services[key][1])
/** One port a service, in the order of the table. */
const { DATA: _, ...debug } = basesBy((key, index) =>
  onlyPublished.includes(key) ? services[key][1] : `${developmentServer}:${8000 + index}/`,
)

export { debug }
