import { isRecord, listOf, textOf } from '#common/read'
import { Urls } from '../endpoints.ts'
import { core } from '../http/core.ts'
import type { ClassRecord } from '../store/index.ts'
import { type ParameterSet, type RoomRecord, readClass, readParameterSet, readRoom } from './records.ts'

type UserId = number | string

/** The student's classes, rooms and practice sets. */
export const Vorpex = {
  async getStudentClass(fields: { userId: UserId }): Promise<{ payload: ClassRecord[] }> {
    const reply = await core.post({
      URL: Urls.GET_STUDENT_CLASS(),
      data: fields,
      keyWord: '学生获取班级列表',
    })
    return { payload: listOf(reply.payload, readClass) }
  },

  async getStudentSimplePkRoomList(fields: { userId: UserId }): Promise<{ payload: RoomRecord[] }> {
    const URL = Urls.GET_STUDENT_SIMPLE_PK_ROOM_LIST()
    const reply = await core.get({ URL, data: fields, keyWord: '学生获取房间列表' })
    return { payload: listOf(reply.payload, readRoom) }
  },

  async listKtParam(fields: {
    pageSize: number
    pageNum: number
    vxSchoolId: number
  }): Promise<{ payload: { records: ParameterSet[] } }> {
    const reply = await core.get({
      URL: Urls.LIST_KT_PARAM(),
      data: fields,
      keyWord: '获取参数列表',
      withHeaderToken: true,
    })
    const records = isRecord(reply.payload) ? reply.payload.records : undefined
    return { payload: { records: listOf(records, readParameterSet) } }
  },
}

export const Match = {
  /** The configuration stored under a name: a JSON text, or nothing when there is none. */
  async getMatchInfo(fields: { name: string }): Promise<{ payload: { configValue: string } }> {
    const reply = await core.getV2({ URL: Urls.GET_MATCH_INFO(), data: fields, keyWord: '获取信息' })
    return { payload: { configValue: isRecord(reply.payload) ? textOf(reply.payload.configValue) : '' } }
  },
}
