/*
 * Builds a fixed practice contest in memory. One list of sums yields both the questions and their
 * settings, so these two always agree in length and order. The start record and the plan are
 * literals, and the plan's counts have to be kept in step with the list by hand.
 */
import { settings } from '#common/settings'
import type { ContestQuestion, ContestTemplateSetting } from '../model/records.ts'

/**
 * A space parts the questions, a comma the two numbers; a minus belongs to the second number.
 */
const sums = '5,9 5,4 5,1 3,-1 6,-2 7,-4 7,-3 1,1 1,8 1,3 2,1 2,9 9,-7 2,3 2,-1'.split(' ')
const partWaitTime = '30,30,30'

const group = {
  name: '加减算-,1位数2笔',
  tag: 'addAndSub',
  qparam: {
    qcount: '5',
    noRepeat: 'F',
    type: 'plus,minus',
    from: 'custom',
    minBit: 0,
    maxBit: 0,
    ncount: 0,
    place1: '2',
    processNegative: 'F',
  },
  score: 10,
}

/** A contest of three short parts, with which the stage runs without a host or a service. */
export class TestParam {
  /**
   * Adds just the first two numbers, so a third would be shown but not counted: "3,-1" as the
   * fourth entry gives id "4", type "minus" and answer "2".
   */
  readonly questions: ContestQuestion[] = sums.map((q, k) => {
    const qa = q.split(',')
    const a = String(Number(qa[0]) + Number(qa[1]))
    return { id: String(k + 1), t: q.includes('-') ? 'minus' : 'plus', q, a, qa }
  })

  /**
   * `timeout` and `timeLimit` are in seconds here, unlike the plan's limits, which are in
   * milliseconds.
   */
  readonly templates: ContestTemplateSetting[] = sums.map(() => ({
    forceAnswer: 'N',
    group: 'syncWatch',
    id: 'syncWatch',
    timeoutRule: 'continue',
    isHorizontal: false,
    speed: -1,
    timeout: 30,
    timeLimit: 10,
    groupKey: 'syncWatch',
    score: 10,
  }))

  readonly param = {
    matchTitle: '个人竞技\n（数据仅用于实验）',
    bsType: 'formal',
    token: settings.development.token,
    bsId: 188,
    playerId: -1,
    groupId: 1757,
    partWaitTime,
    groupType: 3,
    round: 0,
    examTag: '',
    roomId: 351920,
    userId: 118763,
    groupName: '学生A组',
    lifes: '[0,0,0]',
  }

  /**
   * The counts must add up to the number of sums: 5 + 5 + 5 = 15. The comma lists and `qparams`
   * have one entry for each part.
   */
  readonly groupParamSet = {
    timeLimit: 30_000,
    timeLimits: '10000,10000,10000',
    mode: 'normal,normal,normal',
    qparams: [[group], [group], [group]],
    qcounts: '5,5,5',
    viewSet: JSON.stringify({ parts: '1,2,3', partAlias: ['看心算', '看心算', '看心算'], partWaitTime }),
  }
}
