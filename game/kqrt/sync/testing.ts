import { vi } from 'vitest'
import { type Button, type Sprite, timers } from '#stage'
import { tap } from '#stage/testing'
import { GApi } from '../GApi/GApi.ts'
import type { ContestReply } from '../model/records.ts'
import { type Block, type Contest, contestOf } from '../model/testing.ts'
import { SApi } from '../SApi/SApi.ts'

/** The page's timers and the stage's run only while the returned function lets time pass. */
export function holdAllTime(): (ms: number) => Promise<void> {
  const step = 50
  const tick = timers.tick.bind(timers)
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] })
  Object.defineProperty(timers, 'time', { get: () => Date.now() })
  vi.spyOn(timers, 'now').mockImplementation(() => Date.now())
  timers.tick = () => {}
  return async ms => {
    for (let left = ms; left > 0; left -= step) {
      vi.advanceTimersByTime(Math.min(step, left))
      tick(Date.now())
      // What waits for a promise goes on before the next step.
      for (let turn = 0; turn < 20; turn++) await null
    }
  }
}

/** Seconds after the service's start at which the windows open; each lasts six, and a rest of eight lies between the parts. */
export const starts = [6, 12, 26, 32]
export const windowTime = 6

/** Parts of two questions; the answer to each is its number plus ten. */
export function pacedContest(groupType: 2 | 3, init = {}, parts = 2): Contest {
  const part = (numbers: number[]): Block => ({
    questions: numbers.map(number => ({ q: `10,${number}`, a: String(10 + number) })),
    setting: {
      group: groupType === 2 ? 'watchPK' : 'syncWatch',
      speed: -1,
      timeLimit: windowTime,
      timeout: 5,
    },
  })
  return contestOf(
    Array.from({ length: parts }, (_, k) => part([2 * k + 1, 2 * k + 2])),
    {
      timeLimits: 1000 * windowTime,
      init: { groupType, userId: 7, partWaitTime: '30,30', ...init },
    },
  )
}

type Call = 'getPKQuestion' | 'saveResult' | 'saveRankLiveData' | 'getMatchRank' | 'submitErrLog'

/** A service behind a line that a test may spoil. Its clock is five minutes behind the device's. */
export class PacingService {
  /** Milliseconds that a request takes each way. */
  delay = 0
  fails: (call: Call) => boolean = () => false
  /** Over what the timetable says. */
  status: object = {}
  ranking: object[] = []
  /** Every request as it was sent, and every message to the host. */
  readonly sent: { call: string; at: number; fields: Record<string, unknown> }[] = []
  /** The answers that have arrived. */
  kept: ContestReply[] = []
  private readonly begin = Date.now()

  constructor() {
    const answers: Record<Call, (fields: Record<string, unknown>) => object> = {
      getPKQuestion: () => ({ payload: { ...this.timetable(), ...this.status } }),
      getMatchRank: () => ({ payload: { records: this.ranking } }),
      saveResult: ({ results }) => {
        this.kept = JSON.parse(String(results))
        return {}
      },
      saveRankLiveData: () => ({}),
      submitErrLog: () => ({}),
    }
    const way = () => this.delay && new Promise(arrived => setTimeout(arrived, this.delay))
    for (const call of Object.keys(answers) as Call[]) {
      vi.spyOn(SApi, call).mockImplementation(async (given: object, { timeout = 60_000 } = {}) => {
        const fields = { ...given }
        this.sent.push({ call, at: this.seconds, fields })
        if (timeout < 2 * this.delay) {
          await new Promise(over => setTimeout(over, timeout))
          throw 'timeout'
        }
        await way()
        if (this.fails(call)) throw 'refused'
        const reply = { err: 0, ...answers[call](fields) }
        await way()
        return reply
      })
    }
    vi.spyOn(GApi, 'post').mockImplementation(async (call, param) => {
      this.sent.push({ call, at: this.seconds, fields: { param } })
      return undefined
    })
  }

  get seconds(): number {
    return (Date.now() - this.begin) / 1000
  }

  calls(wanted: string) {
    return this.sent.filter(({ call }) => call === wanted)
  }

  /** Of each save: its question, its part, and the answers that it carried. */
  get saves(): string[] {
    return this.calls('saveResult').map(({ fields: { qid, qpart, results } }) => {
      const replies: ContestReply[] = JSON.parse(String(results))
      return `${qid} in ${qpart}: ${replies.map(({ u, r }) => u + r).join(' ')}`
    })
  }

  private timetable() {
    const clock = (seconds: number) => this.begin - 300_000 + Math.round(1000 * seconds)
    const index = starts.findIndex(start => this.seconds < start + windowTime)
    const start = starts.at(index) ?? 0
    return {
      qid: index < 0 ? -1 : index + 1,
      eindex: start > starts[1] ? 1 : 0,
      hasAnswer: this.kept.some(({ qindex }) => qindex === index),
      serverTime: clock(this.seconds),
      start: clock(start),
      end: clock(start + windowTime),
    }
  }
}

const keyNames: Readonly<Record<string, string>> = { '-': 'Minus', '.': 'Dot', '<': 'Del', '=': 'Ok' }

/** Taps a keypad's keys; "=" is its ok and "<" its delete. */
export function typeOn(keypad: Sprite, keys: string): void {
  for (const key of keys) {
    const button: Button = Reflect.get(keypad, `keyboardBtn${keyNames[key] ?? key}Node`)
    const { x, y } = button.toStage({ x: 80, y: 80 })
    tap(x, y)
  }
}
