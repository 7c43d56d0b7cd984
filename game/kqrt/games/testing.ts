import * as v from 'valibot'
import { vi } from 'vitest'
import { loader, type Sprite, stage, startStage, timers } from '#stage'
import { holdTime, tap } from '#stage/testing'
import type { AnsweredItem, ExamHost } from '../model/contract.ts'
import { type ContestTemplateSetting, contestTemplateSetting } from '../model/records.ts'
import { Resource } from '../Resource.ts'
import { ResumeStore } from '../state/ResumeStore.ts'

/** Starts the stage with the page's files. Gives the function that lets time pass, the calendar's too. */
export async function prepareGames(): Promise<(ms: number) => Promise<void>> {
  document.head.append(Object.assign(document.createElement('base'), { href: '/game/kqrt/' }))
  await startStage({ background: '#000000', renderScale: 0.2 })
  await loader.load([...Resource.fairyRes, ...Resource.all])
  const pass = holdTime()
  const offset = Date.now() - Math.round(timers.time)
  vi.spyOn(timers, 'now').mockImplementation(() => offset + Math.round(timers.time))
  return pass
}

/** An exam that only notes what a game tells it. Its storage is the real one. */
export function examOf(qs: readonly (string | number)[], isPractice = false) {
  const silent = { stop() {} }
  const exam = {
    questions: qs.map((q, id) => ({ id, t: '', q: String(q), qa: [], a: '' })),
    current: 0,
    quesStartTime: 0,
    modeIndex: 0,
    isPractice,
    writeAnswerAudio: silent,
    fairyHappy: silent,
    fairySad: silent,
    booked: [] as AnsweredItem[],
    useTime: 0,
    countPartUseTime(_: number, ms: number) {
      exam.useTime += ms
    },
    confirmResultOne: (_: number, item: AnsweredItem) => void exam.booked.push(item),
    confirmResultTwo: vi.fn<ExamHost['confirmResultTwo']>(),
    nextQuestion: vi.fn<ExamHost['nextQuestion']>(),
    setTemplateCacheData: (...cache: Parameters<ExamHost['setTemplateCacheData']>) =>
      new ResumeStore(isPractice).keepGameCache(...cache),
  }
  return exam as typeof exam & ExamHost
}

export const settingOf = (fields: Partial<ContestTemplateSetting>): ContestTemplateSetting =>
  v.parse(contestTemplateSetting, fields)

/** As a finger does, on the node's middle. */
export function tapOn(node: Sprite | undefined): void {
  if (!node) throw new Error('There is nothing to tap')
  const { x, y } = node.toStage({ x: node.width / 2, y: node.height / 2 })
  tap(x, y)
}

/** The nodes of a class that can be seen. */
export function seen<Node extends Sprite>(
  kind: abstract new (...args: never) => Node,
  from: Sprite = stage,
): Node[] {
  return from.children
    .filter(({ visible }) => visible)
    .flatMap(child => [...(child instanceof kind ? [child] : []), ...seen(kind, child)])
}
