import { listOf } from '#common/read'
import { Urls } from '../endpoints.ts'
import { core } from '../http/core.ts'
import type { Standard } from '../store/index.ts'
import { Common, User } from './account.ts'
import { Match, Vorpex } from './classroom.ts'
import { readStandard } from './records.ts'
import { checkServiceNode, setServiceNode } from './serviceNode.ts'

export type { CaptchaType, LoginFields, LoginReply, Visitor } from './account.ts'
export type { ParameterSet, RoomRecord } from './records.ts'

/** The shell's one entry to the service. */
export const Api = {
  Common,
  User,
  Vorpex,
  Match,
  setServiceNode,
  checkServiceNode,

  /** The level standards or the formula orders that a student can choose from. */
  async standards(fields: { from: 'level' | 'formula'; app: 'brisol'; appVer: string }): Promise<Standard[]> {
    const reply = await core.get({ URL: Urls.STANDARDS(), data: fields, keyWord: '获取题目标准列表' })
    return listOf(reply.abacusVersions, readStandard)
  },

  /** Questions that only a grown-up can answer, each a text "question||option,option||index of the right one". */
  async verify(fields: { t: number }): Promise<{ questions: string[] }> {
    const { questions } = await core.getV2({ URL: Urls.VERIFY, data: fields, keyWord: '获取验证题目' })
    return { questions: Array.isArray(questions) ? questions.filter(text => typeof text === 'string') : [] }
  },

  /** `location` is the JSON text of a position; without one the service notes the attempt. */
  saveGeolocation: (fields: { location?: string } = {}) =>
    core.postV2({ URL: Urls.SAVE_GEOLOCATION(), data: fields, keyWord: '保存位置信息' }),
}
