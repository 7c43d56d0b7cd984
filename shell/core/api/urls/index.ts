import { shallowReactive } from 'vue'
import { log } from '#common/log'
import { app, isDevelopmentHost } from '../../app.ts'
import { debug, type NodeKey, production, serverNode1 } from './bases.ts'
import { type Declared, declared, isFixed, pathOf } from './declared.ts'

export type ServiceNode = 'default' | 'serverNode1'

const forceProduction = true
const forceDebug = isDeveloping()

function isDeveloping(): boolean {
  if (isDevelopmentHost())
    log.info('[Api.Urls] 检测到hostname是测试hostname，使用内网API接口 forceDebug = true')
  else if (app.runEnv === 'dev')
    log.info('[Api.Urls] 检测到本地运行环境参数，使用内网API接口 forceDebug = true, app.runEnv:', app.runEnv)
  else return false
  return true
}

/** Whether the published services are in use. */
const checkEnv = (): boolean => forceProduction || !forceDebug
const use = checkEnv() ? production : debug

function switchServer(key: NodeKey, path: string): string {
  return (checkEnv() && Urls.currentNode === 'serverNode1' ? serverNode1 : use)[key] + path
}

/** Follows a switch of the node: the address is made at each call. */
const at = (key: NodeKey, path: string) => (): string => switchServer(key, path)

const declaredAddresses = Object.fromEntries(
  declared.map(([name, key]) => [name, isFixed(name) ? use[key] + pathOf(name) : at(key, pathOf(name))]),
) as Declared

/** The address of every endpoint; those that are texts stay on their hosts whatever the node. */
export const Urls = shallowReactive({
  production,
  serverNode1,
  debug,
  use,
  forceProduction,
  forceDebug,
  checkEnv,
  switchServer,
  /** The node in force, which the settings follow. Any name but "serverNode1" stands for the main one. */
  currentNode: 'default',

  /** Answers as long as the node is up. */
  nodeProbe: (node: ServiceNode): string =>
    `${(node === 'serverNode1' ? serverNode1 : production).BRISOL_API}config/`,

  LOGIN: `${use.USER}login`,
  USER_LOGOUT: `${use.USER}exit`,
  USER_INFO: `${use.USER}getauth`,
  USER_CHECK: `${use.USER}check`,
  VERIFY_USER: `${use.USER}verify`,
  VERIFY: `${production.DATA}verifyQuestions.json`,
  WECHAT_ACCESS_TOKEN: `${use.WECHAT_SNS}oauth2/access_token`,
  WECHAT_USERINFO: `${use.WECHAT_SNS}userinfo`,
  /** Read by the phone's update plugin: what the published web content holds. */
  HOT_UPDATE_CONFIG: `${use.APP}hotUpdate.json`,

  GET_MATCH_INFO: at('TEMP_MATCH', 'kqrt/config/getByName'),
  USER_UPDATE_INFO: at('BASE', 'upd_user'),
  USER_UPDATE_PHONE: at('BASE', 'upd_mobile'),
  USER_UPDATE_PWD: at('BASE', 'reset_password'),
  USER_ACCOUNT_CANCELLATION: at('BASE', 'account_cancellation'),
  ADD_COMPLAINT: at('API', 'mini/common/add_complaint'),
  UPLOAD_AVATAR: at('UPLOAD', 'avatar'),
  GET_CAPTCHA: at('COM', 'send_mobile_code'),
  CHECK_CAPTCHA: at('COM', 'check_mobile_code'),
  SET_DATA: at('COM', 'set_shared_val'),
  GET_DATA: at('COM', 'get_shared_val'),
  SAVE_GEOLOCATION: at('COM', 'add_user_location'),
  STANDARDS: at('BRISOL_API', 'abacus_versions'),
  GET_STUDENT_CLASS: at('VORPEX', 'class/getStudentClass'),
  GET_STUDENT_SIMPLE_PK_ROOM_LIST: at('VORPEX', 'pkRoom/getStudentSimplePkRoomList'),
  GET_PK_ROOM_DETAIL: at('VORPEX', 'pkRoom/getPkRoomDetail'),
  LIST_KT_PARAM: at('VORPEX', 'param/listParam'),
  GET_SCHOOL_LOGO: at('APP_API', 'school/listAll'),
  MIND_ADD_CREDIT: at('MIND', 'commonCredit/addCredit'),
  CHECK_ANTI_ADDICTION: at('APP_API', 'check_anti_addiction'),
  GET_CREDIT_RANK: at('APP_API', 'userCredit/creditRank'),
  GET_MY_CREDIT_RANK: at('APP_API', 'userCredit/myCreditRank'),

  ...declaredAddresses,
})
