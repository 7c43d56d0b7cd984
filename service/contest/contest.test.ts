/*
 * Tests the synchronised contest over HTTP against a service started once on a free port. All
 * tests share that service and its ManualClock, whose time runs on from one test to the next; a
 * renewed run before each test clears answers and timetable. The first poll of a run fixes its
 * beginning, so tests poll before they measure time.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { ManualClock } from '../clock.ts'
import { contestGroups } from '../data/contests.ts'
import { type Service, startService } from '../main.ts'

const { groupId } = contestGroups.stage
const clock = new ManualClock()
const tokens = { demo: '', demo2: '' }
let service: Service

async function call(method: 'GET' | 'POST', path: string, fields: Record<string, unknown> = {}) {
  // Later entries win, so a call can bring its own token in place of that of `demo`.
  const all = Object.entries({ groupId, token: tokens.demo, ...fields })
  const form = new URLSearchParams(all.map(([name, value]) => [name, String(value)]))
  const address = `http://127.0.0.1:${service.port}/${path}`
  return (
    await (method === 'GET' ? fetch(`${address}?${form}`) : fetch(address, { method, body: form }))
  ).json()
}

const poll = async (token = tokens.demo) =>
  (await call('GET', 'kqrt/room/getTeamQuestion', { token })).payload
const ranking = async (): Promise<Record<string, number>[]> =>
  (await call('GET', 'kqrt/rank/getRank')).payload.records
/**
 * An answer's place in the list is its question's index. `r` claims that each is right, but the
 * run marks by comparing `u` with the paper.
 */
const save = (...answers: string[]) =>
  call('POST', 'kqrt/reply/saveTeamReply', {
    results: JSON.stringify(answers.map((u, qindex) => ({ u, qindex, r: 'T', m: 1000 }))),
  })

beforeAll(async () => {
  service = await startService({ port: 0, pageOrigins: [], demoPassword: 'secret', clock })
  for (const name of ['demo', 'demo2'] as const)
    tokens[name] = (await call('GET', 'login', { name, password: 'secret' })).token
})
beforeEach(() => call('POST', 'demo/timetable', { action: 'renew' }))
afterAll(() => service.close())

test('the timetable runs from the first poll through a rest to its end', async () => {
  clock.advance(60_000)
  const begin = clock.now()
  for (const [second, qid, eindex, start] of [
    [0, 1, 0, 10],
    [24, 1, 0, 10],
    [25, 2, 0, 25],
    [85, 6, 1, 95],
    [169, 10, 1, 155],
    [170, -1, 1, 155],
  ]) {
    // The rows hold seconds since `begin`, so only the difference is advanced and they must stay
    // in ascending order. Question 6 starts at 10 + 5 × 15 + 10 = 95, after the lead, five windows
    // and the rest.
    clock.advance(begin + second * 1000 - clock.now())
    const window = { start: begin + start * 1000, end: begin + (start + 15) * 1000 }
    expect(await poll()).toEqual({
      first: 0,
      qid,
      eindex,
      hasAnswer: false,
      serverTime: clock.now(),
      ...window,
    })
  }
})

test('an answer is its own player’s and question’s, is marked here, and counts once', async () => {
  const { questions } = await call('GET', 'demo/contest')
  await poll()
  await save(questions[0].a)
  await save(questions[0].a)
  expect([(await poll()).hasAnswer, (await poll(tokens.demo2)).hasAnswer]).toEqual([true, false])
  clock.advance(25_000)
  expect(await poll()).toMatchObject({ qid: 2, hasAnswer: false })
  await save(questions[0].a, 'timeout')
  // Held up by the line.
  await save(questions[0].a)
  expect(await call('POST', 'kqrt/reply/saveTeamReply', { results: '{' })).toMatchObject({ err: 2 })
  // The late save lacked question 2, yet its wrong answer stays, because a save merges into the
  // sheet by index.
  expect(await ranking()).toContainEqual(
    expect.objectContaining({ userId: 2001, qright: 1, qwrong: 1, score: 10 }),
  )
})

test('all are ranked from the start, and the rivals answer inside each window', async () => {
  const answered = async () => (await ranking()).filter(({ qright, qwrong }) => qright + qwrong === 1).length
  expect(await ranking()).toHaveLength(12)
  await poll()
  // The first window opens at 10,000 ms and lasts 15,000. Rivals take 0.3 to 0.9 of it, so none
  // has answered before 14,500 and all ten have by 23,500, ahead of the second window at 25,000.
  clock.advance(10_000 + 4499)
  expect(await answered()).toBe(0)
  clock.advance(9001)
  expect(await answered()).toBe(10)
  const scores = (await ranking()).map(({ score }) => score)
  expect(scores).toEqual(scores.toSorted((a, b) => b - a))
})
