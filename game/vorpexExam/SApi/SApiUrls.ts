import { settings } from '#common/settings'

const { service, development } = settings

/** Speech comes from the same host everywhere. */
const basesOn = (main: string, second: string, login: string) => ({
  APP: `${main}brisol/`,
  COM: `${main}commons/`,
  BASE: `${main}base/`,
  USER: login,
  CHUTI: `${main}tvabacus/`,
  KQRT: second,
  TTS: `${service.main}tvabacus/`,
  VORPEX: `${main}vorpex/`,
})

const production = basesOn(service.main, service.second, service.login)
const debug = development.service
  ? basesOn(development.service, development.service, development.service)
  : production

/** A developer's switches; the page's environment has no say here. */
const forceDebug: boolean = false
const forceProduction: boolean = false
const use = forceDebug && !forceProduction ? debug : production

/** The calls of a teacher's console, below the room service's address. */
export const teacherPaths = {
  LIST_ROOM: 'pkRoom/listRoom',
  ADD_TEACHER: 'teacher/addTeacher',
  ADD_CLASS: 'class/add',
  LIST_CLASS_STUDENT: 'class/listClassStudent',
  UPDATE_CLASS: 'class/update',
  // Spelt as the service has it.
  STUDENT_JOIN_CLASS: 'class/studnetJoinClass',
  CREATE_PK_ROOM: 'pkRoom/createPkRoom',
  UPDATE_PK_ROOM: 'pkRoom/update',
  GET_STUDENT_CLASS: 'class/getStudentClass',
}

const below = <Name extends string>(base: string, paths: Record<Name, string>) =>
  Object.fromEntries(Object.entries<string>(paths).map(([name, path]) => [name, base + path])) as Record<
    Name,
    string
  >

/** The service's base addresses, and its calls by name. */
export const SApiUrls = {
  production,
  debug,
  forceDebug,
  forceProduction,
  use,
  SUBMIT_ERROR_LOG: `${use.KQRT}kqrt/clientLog/add`,
  ONLINE_TTS: `${use.TTS}online_tts`,
  QUESTIONS: `${use.CHUTI}level_questions`,
  BRISOL_CATALOGS: `${use.APP}catalog`,
  BRISOL_RESULTS: `${use.APP}catalog_result`,
  BRISOL_SAVE_QUESTIONS: `${use.APP}submit_types_result`,
  STANDARDS: `${use.APP}abacus_versions`,
  USER_UPDATE_INFO: `${use.BASE}upd_user`,
  ...below(use.USER, { LOGIN: 'login', USER_LOGOUT: 'exit', USER_INFO: 'getauth', USER_CHECK: 'check' }),
  ...below(use.COM, {
    GET_CAPTCHA: 'send_mobile_code',
    SET_DATA: 'set_shared_val',
    GET_DATA: 'get_shared_val',
  }),
  ...below(use.VORPEX, { GET_PK_ROOM_DETAIL: 'pkRoom/getPkRoomDetail', ...teacherPaths }),
}
