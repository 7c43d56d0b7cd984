import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { vorpexBsInfo } from '../../core/catalogue.ts'
import { useUser } from '../../core/store/index.ts'
import { classroomAddress, readChoice, startRecord } from './classroomPage.ts'

const stored = new Map<string, string>()

beforeEach(() => {
  setActivePinia(createPinia())
  useUser().userId = 2001
  stored.clear()
  vi.stubGlobal('localStorage', { getItem: (key: string) => stored.get(key) ?? null })
})

test.each([
  ['a room', { roomId: '1001' }, 'roomId=1001&userId=2001&appfrom=norvel&useHtml=T'],
  [
    'a room of a contest',
    { roomId: '610', matchId: '297' },
    'roomId=610&userId=2001&appfrom=norvel&useHtml=T&matchId=297',
  ],
  [
    'a practice',
    { demokey: 'p-133-22-1' },
    'roomId=&userId=2001&appfrom=norvel&demokey=p-133-22-1&mode=test&useHtml=T',
  ],
  [
    'a value that would add a key of its own',
    { roomId: '1&role=teacher' },
    'roomId=1%26role%3Dteacher&userId=2001&appfrom=norvel&useHtml=T',
  ],
])('the address of the classroom page for %s', (_case, query, keys) => {
  const [address, random] = classroomAddress(readChoice(query)).split('&r=')
  expect(address).toBe(`./game/vorpexExam/index.html?platform=browser&role=student&${keys}`)
  expect(random).toMatch(/^\d{1,10}$/)
})

const own = '{"own":1}'
const ofContest = '{"contest":300}'
const builtIn = JSON.stringify(vorpexBsInfo.find(({ matchId }) => matchId === 300)?.speedConfig)

test.each([
  ['nothing chosen', null, {}, ''],
  ['own speeds', null, { speedConfig: own }, own],
  ['a contest without speeds of its own', '297', { speedConfig: own, 'speedConfig-297': ofContest }, own],
  ['a contest with them, changed', '300', { speedConfig: own, 'speedConfig-300': ofContest }, ofContest],
  ['a contest with them, as they are', '300', { speedConfig: own }, builtIn],
])('the speeds that the game starts with: %s', (_case, matchId, values, expected) => {
  for (const [key, value] of Object.entries(values)) stored.set(key, value)
  expect(startRecord(readChoice({ matchId })).speedConfig).toBe(expected)
})
