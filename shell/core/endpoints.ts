import { settings } from '#common/settings'

const { main, second, overseas, login, web } = settings.service

/** The services by key, each with its base address on the main node and on the one outside of China. */
const bases = {
  BRISOL_API: [`${main}brisol/`, `${overseas}brisol/`],
  COM: [`${main}commons/`, `${overseas}commons/`],
  API: [main, overseas],
  BASE: [`${main}base/`, `${overseas}base/`],
  UPLOAD: [`${main}upload/`, `${overseas}upload/`],
  VORPEX: [`${second}vorpex/`, `${overseas}vorpex/`],
  TEMP_MATCH: [main, main],
} satisfies Record<string, readonly [main: string, overseas: string]>

export type ServiceNode = 'default' | 'serverNode1'

/** Follows a switch of the node: the address is made at each call. */
const at = (key: keyof typeof bases, path: string) => (): string => Urls.switchServer(key, path)

/** The address of every endpoint; the login service and the data files stay on their hosts whatever the node. */
export const Urls = {
  /** Any name but "serverNode1" stands for the main node. */
  currentNode: 'default',

  switchServer(key: keyof typeof bases, path: string): string {
    return bases[key][Urls.currentNode === 'serverNode1' ? 1 : 0] + path
  },

  /** Answers as long as the node is up. */
  nodeProbe: (node: ServiceNode): string => `${bases.BRISOL_API[node === 'serverNode1' ? 1 : 0]}config/`,

  LOGIN: `${login}login`,
  USER_LOGOUT: `${login}exit`,
  USER_INFO: `${login}getauth`,
  USER_CHECK: `${login}check`,
  VERIFY_USER: `${login}verify`,
  VERIFY: `${web}data/verifyQuestions.json`,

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
  LIST_KT_PARAM: at('VORPEX', 'param/listParam'),
}
