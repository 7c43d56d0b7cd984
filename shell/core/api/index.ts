import { log } from '#common/log'
import { randomInt } from '#common/numbers'
import { listOf, textOf } from '#common/read'
import { app } from '../app.ts'
import type { Fields } from '../http/options.ts'
import type { Standard } from '../store/index.ts'
import { fetchHotUpdate } from '../update/updateVersion.ts'
import { Common, User, Wechat } from './account.ts'
import { call, type Overrides } from './call.ts'
import { Match, Vorpex } from './classroom.ts'
import { declaredCalls } from './declaredCalls.ts'
import { readStandard } from './records.ts'
import { checkServiceNode, setServiceNode } from './serviceNode.ts'
import { Mind, studentCalls } from './student.ts'
import { Urls } from './urls/index.ts'

export type { CaptchaType, LoginFields, LoginReply, Visitor } from './account.ts'
export type { ParameterSet } from './records.ts'

/** What the app notes of its use; `gameParams` is the JSON text of the event. */
export interface AccessRecord {
  gameName: string
  gameVersion: string
  gameParams: string
  timestamp: number
  deviceUuid?: string
  deviceInfo?: string
}

type StandardsQuery = { from: 'level' | 'formula'; app: 'brisol'; appVer: string }

const standards = call<StandardsQuery>('get', Urls.STANDARDS, '获取题目标准列表')

/** The shell's one entry to the service. */
export const Api = {
  Common,
  User,
  Brisol: declaredCalls('Brisol'),
  Homework: declaredCalls('Homework'),
  JD: declaredCalls('JD'),
  PK: declaredCalls('PK'),
  ClassPK: declaredCalls('ClassPK'),
  Wechat,
  Match,
  // Only a development server has it.
  SW: {
    ...declaredCalls('SW'),
    sudoku: call<Fields | undefined>('get', `${Urls.debug.SW}sudoku`, '自定义请求'),
  },
  Balance: declaredCalls('Balance'),
  Urls,
  Mind,
  UserPractice: declaredCalls('UserPractice'),
  Room: declaredCalls('Room'),
  Vorpex,

  ...declaredCalls('Api'),
  ...studentCalls,
  setServiceNode,
  checkServiceNode,
  fetchHotUpdate,

  /** The level standards or the formula orders that a student can choose from. */
  async standards(fields: StandardsQuery, options?: Overrides): Promise<Standard[]> {
    const result = { key: 'abacusVersions', default: [] }
    return listOf(await standards(fields, { ...options, result: options?.result ?? result }), readStandard)
  },

  /** Questions that only a grown-up can answer, each a text "question||option,option||index of the right one". */
  verify: call<{ t: number }, { questions: string[] }>('getV2', Urls.VERIFY, '充值验证题目', {
    read: ({ questions }) => ({ questions: Array.isArray(questions) ? questions.map(textOf) : [] }),
  }),

  /** `location` is the JSON text of a position; without one the service notes the attempt. */
  saveGeolocation: call<{ location?: string } | undefined>('postV2', Urls.SAVE_GEOLOCATION, '保存位置信息'),

  /** The stamp of the web content as it lies beside the page now. */
  checkUpdate: (fields = { r: randomInt(9_999_999_999) }, options?: Overrides) =>
    call<Fields, { release: string }>('get', `${app.static}webVer.json`, '检测新版本', {
      read: ({ release }) => ({ release: textOf(release) }),
    })(fields, options),

  /** The service takes no such records yet: they stay in the log. */
  async recordAccess(record: AccessRecord, _options?: Overrides) {
    log.debug('[Api recordAccess]', record)
    return { err: 0, msg: '保留功能，但不进行实际发送' }
  },
}
