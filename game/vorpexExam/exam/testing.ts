/** For the tests of the exam: a student and a classmate in a round without a room, and time that stands still. */
import { afterEach, beforeAll, beforeEach, vi } from 'vitest'
import { clock } from '#common/clock'
import { persistentData } from '#common/storage'
import type { RoundPlayer } from '#common/wire/room'
import { stage, startStage } from '#stage'
import { holdTime } from '#stage/testing'
import { GApi } from '../GApi/GApi.ts'
import type { TemplateSetting } from '../model/contract.ts'
import { $_GET } from '../state/address.ts'
import { $_RANK, $_USER, StudentList } from '../state/round.ts'
import { page } from '../Util/page.ts'
import { AnswerReports } from './answers/AnswerReports.ts'
import { Exam } from './Exam.ts'
import type { MaskTip } from './widgets/MaskTip.ts'

export const own = {
  uuserId: 7,
  online: 1,
  isReady: 1,
  score: 0,
  qright: 0,
  qwrong: 0,
  lastU: '',
  qtotal: 0,
  results: '[]',
}
export const param = { chapterName: '', html5Audio: 0, userId: 7 }
export const sum = (a: number) => ({ t: 'plus', q: `${a},0`, a: String(a) })

/** A part of a round whose answers are 0, 1, 2 … */
export const part = (group: string, count: number, setting: Partial<TemplateSetting> = {}) => ({
  questions: Array.from({ length: count }, (_, i) => sum(i)),
  templates: { group, id: group, ...setting },
})

/** Comes back into the running round, so that no notice delays the first question. */
export async function open(player: Partial<RoundPlayer> = {}): Promise<Exam> {
  const exam = stage.addChild(new Exam(param, { pkRoundPlayerVOList: [{ ...own, ...player }] }))
  await Promise.resolve()
  await new Promise(done => setTimeout(done))
  return exam
}

export const pass = holdTime()
const awake = clock.now
let slept = 0
clock.now = () => awake() + slept
/** The tablet sleeps: no frame runs until the time has passed. */
export function sleep(ms: number): void {
  slept += ms
}
export const tip = (exam: Exam) => exam.child<MaskTip>('maskTip')?.titleLabel.text
export const reported = vi.spyOn(AnswerReports.prototype, 'add').mockImplementation(() => {})
export const posted = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)

beforeAll(async () => {
  // Pictures and sounds lie beside the page.
  document.head.append(Object.assign(document.createElement('base'), { href: '/game/vorpexExam/' }))
  await startStage({ background: '#0a1f34', renderScale: 0.1 })
})
beforeEach(() => {
  reported.mockClear()
  posted.mockClear()
  Object.assign($_GET, { mode: undefined })
  persistentData.remove('roundListOrder')
  Object.assign($_RANK, {
    viewPoint: 'student',
    mode: 'pro',
    time: 0,
    heart: 0,
    starttime: 0,
    endtime: 0,
    gameSettings: {},
    questions: [],
  })
  Object.assign($_USER, { id: 7, score: 100 })
  const student = { mobile: '', robot: '', group: 1, groupName: '', avatar: '', score: 100 }
  StudentList.splice(0, 9, { id: 7, name: '小明', ...student }, { id: 8, name: '小红', ...student })
})
afterEach(() => {
  page.exam = undefined
  stage.destroyChildren()
})
