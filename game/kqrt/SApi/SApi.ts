/*
 * Turns each endpoint into a method that takes its data and, if need be, options. `call` and
 * `speech` set the defaults, `SApiCore.assign` lays the options over them and adds the time limit
 * and token, and `SApiCore` sends the request. Failures pass through to the caller as rejections.
 */
import { type ApiReply, isRecord, textOf } from '#common/read'
import { speechLanguages } from '#shared/serviceClient'
import { FONT_TYPE } from '../state/language.ts'
import { type ApiOptions, type RequestHook, SApiCore } from './SApiCore.ts'
import { SApiUrls } from './SApiUrls.ts'

type Fields = Readonly<Record<string, unknown>>

/** A call that gives the whole reply. */
const call =
  <Data extends object = Fields>(method: 'get' | 'post', URL: string, keyWord: string) =>
  async (data: Data, options?: ApiOptions): Promise<ApiReply> => {
    // The copy turns an object of any type into plain fields and leaves the caller's own
    // untouched.
    const reply = await SApiCore[method](
      SApiCore.assign({ URL, data: { ...data } as Fields, keyWord }, options),
    )
    // Callers can read members without a check: a reply that is no record becomes an empty one.
    return isRecord(reply) ? reply : {}
  }

/**
 * Picks `data` out of the reply, or '' when it is missing.
 */
const speech = (data: Fields, options?: ApiOptions) =>
  SApiCore.assign(
    { URL: SApiUrls.ONLINE_TTS, data, keyWord: '在线语音合成', result: { key: 'data', default: '' } },
    options,
  )

/** Everything that this page asks of the service. */
export const SApi = {
  /** Addresses of the spoken text, joined by "|". */
  onlineTtsV2: (data: Fields, hook: RequestHook, options?: ApiOptions): Promise<string> =>
    SApiCore.postV2(speech({ ...data, lang: speechLanguages[FONT_TYPE] }, options), hook).then(textOf),
  // Unlike `onlineTtsV2` it adds no `lang`; one has to be in the data.
  onlineTts: (data: Fields, options?: ApiOptions): Promise<string> =>
    SApiCore.post(speech(data, options)).then(textOf),

  saveRankLiveData: call<object>('post', SApiUrls.SET_VIEWS, '保存答题结果'),
  saveRoomReply: call<object>('post', SApiUrls.SAVE_ROOM_REPLY, '保存答题结果'),
  saveResult: call<object>('post', SApiUrls.PATCH_PLAYER_RESULT, '保存答题信息'),
  submitErrLog: call<{ key: string; content: string }>('post', SApiUrls.SUBMIT_ERROR_LOG, '提交异常信息'),
  getTeamDetail: call('post', SApiUrls.GET_TEAM_DETAIL, '获取团队信息'),
  getMatchRank: call<{ groupId: number }>('get', SApiUrls.GET_MATCH_RANK, '获取房间排行榜'),
  getRoomRank: call<{ groupId: number }>('get', SApiUrls.GET_ROOM_PLAYER_RANK, '获取房间排行榜'),
  getPKQuestion: call<{ groupId: number; playerId: number }>('get', SApiUrls.GET_PK_QUESTION, '获取PK题目'),
}
