/*
 * Gives each service call a method that fixes its address, its keyword for the log and the shape
 * of its reply. The request goes through `SApiCore`, which merges the overrides, adds token and
 * timeout, and turns a failure into a thrown text for the user. Some methods then read the loose
 * reply into typed members and pass the remaining ones on, while the calls of the teacher's
 * console come from one factory and hand back the reply unread.
 */
import { isRecord, listOf, textOf } from '#common/read'
import { type ExamQuestion, readQuestions } from '#common/wire/questions'
import { type RoomDetail, readRoomDetail } from '#common/wire/room'
import { speechLanguages } from '#shared/serviceClient'
import { FONT_TYPE, getLang } from '../lang.ts'
import { $_configs } from '../state/address.ts'
import { type Overrides, SApiCore } from './core.ts'
import { SApiUrls, teacherPaths } from './SApiUrls.ts'

type Fields = Readonly<Record<string, unknown>>

/** A group of formulas, for the placement test. */
export interface FormulaCatalog {
  id: string
  name: string
  types: { type: string; name: string }[]
}

/**
 * Taken once when the module loads, so a later change of `$_configs.domain` does not reach these
 * calls.
 */
const { api, vorpex } = $_configs.domain

/** A call of a teacher's console; it gives the whole reply. */
const teacherCall =
  (method: 'get' | 'post', name: keyof typeof teacherPaths, keyWord: string) =>
  (data?: Fields, overrides?: Overrides) =>
    SApiCore[method]({ URL: `${vorpex}/${teacherPaths[name]}`, data, keyWord }, overrides)

/** Everything that this page asks of the service over HTTP. */
export const SApi = {
  async getPkRoomDetail(room: { id: number }, overrides?: Overrides): Promise<{ payload: RoomDetail }> {
    const URL = `${vorpex}/pkRoom/getPkRoomDetail`
    // Insistent, because a silent connection would otherwise hold up the room until the 20 second
    // timeout.
    const request = { URL, data: room, keyWord: '获取房间详细信息', isInsistent: true }
    const reply = await SApiCore.get(request, overrides)
    // A payload that is missing, null or an array fails like a dead line, so the caller never
    // mistakes it for an empty room. What is thrown is a plain text, not an Error.
    if (!isRecord(reply.payload)) throw getLang('网络出错了，请稍后重试或联系管理员')
    return { ...reply, payload: readRoomDetail(reply.payload) }
  },

  /** A setting that the user keeps in the cloud, as the text it was stored as. */
  async get_shared_val(setting: { key: string }, overrides?: Overrides): Promise<{ val?: string }> {
    const URL = `${api}/commons/get_shared_val`
    const { val, ...reply } = await SApiCore.get({ URL, data: setting, keyWord: '读取云数据' }, overrides)
    // Nothing is converted: a stored number or null comes out as undefined, as does a missing
    // value.
    return typeof val === 'string' ? { ...reply, val } : { ...reply, val: undefined }
  },

  async get_questions(qparams: Fields, overrides?: Overrides): Promise<{ questions: ExamQuestion[] }> {
    const URL = `${api}/tvabacus/level_questions`
    const reply = await SApiCore.post({ URL, data: qparams, keyWord: '获取题目' }, overrides)
    // The spread comes first, so that the list that was read replaces the raw one of the same
    // name.
    return { ...reply, questions: readQuestions(reply.questions) }
  },

  async get_catalog(
    formula: { from: string },
    overrides?: Overrides,
  ): Promise<{ catalogs: FormulaCatalog[] }> {
    const URL = `${api}/brisol/catalog`
    const reply = await SApiCore.get({ URL, data: formula, keyWord: '获取通用存储信息' }, overrides)
    const readType = (type: Fields) => ({ type: textOf(type.type), name: textOf(type.name) })
    return {
      ...reply,
      catalogs: listOf(reply.catalogs, ({ id, name, types }) => ({
        id: textOf(id),
        name: textOf(name),
        types: listOf(types, readType),
      })),
    }
  },

  /** Addresses of the spoken text, joined by "|". */
  async onlineTts(
    speech: {
      text_put: string
      ver?: '2.0'
      /** Read without place units. */
      notUnit?: 'T' | 'F'
      spd?: number | string
    },
    overrides?: Overrides,
  ): Promise<string> {
    // Chinese names no language. For others the table decides, and a FONT_TYPE that it lacks is
    // sent in lower case, as 'XY' would become 'xy'.
    const lang = FONT_TYPE === 'CN' ? undefined : (speechLanguages[FONT_TYPE] ?? FONT_TYPE.toLowerCase())
    const request = { URL: SApiUrls.ONLINE_TTS, data: { ...speech, lang }, keyWord: '在线语音合成' }
    // With `result` the core returns the member `data` alone; when that is missing or null the
    // text is '', not a failure.
    return textOf(await SApiCore.post({ ...request, result: { key: 'data', default: '' } }, overrides))
  },

  /** Nobody waits for the outcome. */
  submitErrLog(entry: { content: string }, overrides?: Overrides): void {
    const request = { URL: SApiUrls.SUBMIT_ERROR_LOG, data: entry, keyWord: '提交异常信息', isQuiet: true }
    // The method returns nothing that a caller could catch, so a rejection left alone here would
    // surface as an unhandled one.
    SApiCore.post(request, overrides).catch(() => {})
  },

  listRoom: teacherCall('get', 'LIST_ROOM', '获取房间列表'),
  addTeacher: teacherCall('post', 'ADD_TEACHER', '添加老师'),
  addClass: teacherCall('post', 'ADD_CLASS', '添加班级'),
  listClassStudent: teacherCall('get', 'LIST_CLASS_STUDENT', '获取班级学生'),
  updateClass: teacherCall('post', 'UPDATE_CLASS', '更新班级'),
  studentJoinClass: teacherCall('post', 'STUDENT_JOIN_CLASS', '学生加入班级'),
  createPkRoom: teacherCall('post', 'CREATE_PK_ROOM', '创建房间'),
  updatePkRoom: teacherCall('post', 'UPDATE_PK_ROOM', '更新房间'),
  getStudentClass: teacherCall('get', 'GET_STUDENT_CLASS', '获取学生班级'),
}
