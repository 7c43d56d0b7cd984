/*
 * Defines the calls for the student's classes, rooms, practice sets and contest configuration.
 * Each group first spreads its generated calls and then adds its own, so an entry written here
 * replaces a generated one of the same name. What a `read` function returns is laid over the raw
 * reply by `call`, so top-level members it does not mention stay as they were received.
 */
import { listOf, numberOf, recordOf, textOf } from '#common/read'
import { type RoomEntry, readRoomEntry } from '#common/wire/roomEntry'
import type { ClassRecord } from '../store/index.ts'
import { call } from './call.ts'
import { declaredCalls } from './declaredCalls.ts'
import { type ParameterSet, readClass, readParameterSet } from './records.ts'
import { Urls } from './urls/index.ts'

export type OfUser = { userId: number | string }
export type Page = { pageSize: number; pageNum: number }

/** The student's classes, rooms and practice sets. */
export const Vorpex = {
  ...declaredCalls('Vorpex'),

  getStudentClass: call<OfUser, { payload: ClassRecord[] }>(
    'post',
    Urls.GET_STUDENT_CLASS,
    '学生获取班级列表',
    {
      read: ({ payload }) => ({ payload: listOf(payload, readClass) }),
    },
  ),

  getStudentSimplePkRoomList: call<OfUser, { payload: RoomEntry[] }>(
    'get',
    Urls.GET_STUDENT_SIMPLE_PK_ROOM_LIST,
    '学生获取房间列表',
    { read: ({ payload }) => ({ payload: listOf(payload, readRoomEntry) }) },
  ),

  getPkRoomDetail: call<{ id: number }, { payload: { servertime: number } }>(
    'get',
    Urls.GET_PK_ROOM_DETAIL,
    '获取房间详细信息',
    {
      read: ({ payload }) => {
        const detail = recordOf(payload)
        // `servertime` comes last so that its read value wins over the raw one; the room's other
        // details pass through unchecked.
        return { payload: { ...detail, servertime: numberOf(detail.servertime) } }
      },
    },
  ),

  listKtParam: call<Page & { vxSchoolId: number }, { payload: { records: ParameterSet[] } }>(
    'get',
    Urls.LIST_KT_PARAM,
    '获取参数列表',
    {
      withHeaderToken: true,
      // This object replaces the whole payload, so members beside `records` do not reach the
      // caller.
      read: ({ payload }) => ({ payload: { records: listOf(recordOf(payload).records, readParameterSet) } }),
    },
  ),
}

export const Match = {
  ...declaredCalls('Match'),

  /** The configuration stored under a name: a JSON text, or nothing when there is none. */
  getMatchInfo: call<{ name: string }, { payload: { configValue: string } }>(
    'getV2',
    Urls.GET_MATCH_INFO,
    '获取信息',
    { read: ({ payload }) => ({ payload: { configValue: textOf(recordOf(payload).configValue) } }) },
  ),
}
