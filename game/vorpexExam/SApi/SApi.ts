import { isRecord, listOf, textOf } from '#common/read'
import { settings } from '#common/settings'
import { type ExamQuestion, readQuestions } from '#common/wire/questions'
import { type RoomDetail, readRoomDetail } from '#common/wire/room'
import { FONT_TYPE, getLang } from '../lang.ts'
import { $_configs } from '../state/address.ts'
import { SApiCore } from './core.ts'

type Fields = Readonly<Record<string, unknown>>

/** A group of formulas, for the placement test. */
export interface FormulaCatalog {
  id: string
  name: string
  types: { type: string; name: string }[]
}

const { api, vorpex } = $_configs.domain
const ONLINE_TTS = `${settings.service.main}tvabacus/online_tts`
const SUBMIT_ERROR_LOG = `${settings.service.second}kqrt/clientLog/add`

const speechLanguages: Readonly<Record<string, string>> = { EN: 'en', KOR: 'ko', RUS: 'ru', JA: 'ja' }

/** Everything that this page asks of the service over HTTP. */
export const SApi = {
  async getPkRoomDetail(room: { id: number }): Promise<{ payload: RoomDetail }> {
    const URL = `${vorpex}/pkRoom/getPkRoomDetail`
    const reply = await SApiCore.get({ URL, data: room, keyWord: '获取房间详细信息' })
    if (!isRecord(reply.payload)) throw getLang('网络出错了，请稍后重试或联系管理员')
    return { ...reply, payload: readRoomDetail(reply.payload) }
  },

  /** A setting that the user keeps in the cloud, as the text it was stored as. */
  async get_shared_val(setting: { key: string }): Promise<{ val?: string }> {
    const URL = `${api}/commons/get_shared_val`
    const { val } = await SApiCore.get({ URL, data: setting, keyWord: '读取云数据' })
    return typeof val === 'string' ? { val } : {}
  },

  async get_questions(qparams: Fields): Promise<{ questions: ExamQuestion[] }> {
    const URL = `${api}/tvabacus/level_questions`
    const { questions } = await SApiCore.post({ URL, data: qparams, keyWord: '获取题目' })
    return { questions: readQuestions(questions) }
  },

  async get_catalog(formula: { from: string }): Promise<{ catalogs: FormulaCatalog[] }> {
    const URL = `${api}/brisol/catalog`
    const { catalogs } = await SApiCore.get({ URL, data: formula, keyWord: '获取通用存储信息' })
    const readType = (type: Fields) => ({ type: textOf(type.type), name: textOf(type.name) })
    return {
      catalogs: listOf(catalogs, ({ id, name, types }) => ({
        id: textOf(id),
        name: textOf(name),
        types: listOf(types, readType),
      })),
    }
  },

  /** Addresses of the spoken text, joined by "|". */
  async onlineTts(speech: {
    text_put: string
    ver?: '2.0'
    /** Read without place units. */
    notUnit?: 'T' | 'F'
    spd?: number | string
  }): Promise<string> {
    const lang = FONT_TYPE === 'CN' ? undefined : (speechLanguages[FONT_TYPE] ?? FONT_TYPE.toLowerCase())
    const request = { URL: ONLINE_TTS, data: { ...speech, lang }, keyWord: '在线语音合成' }
    return textOf((await SApiCore.post(request)).data)
  },

  /** Nobody waits for the outcome. */
  submitErrLog(entry: { content: string }): void {
    SApiCore.post({ URL: SUBMIT_ERROR_LOG, data: entry, keyWord: '提交异常信息' }).catch(() => {})
  },
}
