/*
 * Drives the session through sign-in, check, reload and sign-out against a replaced service, and
 * looks at what is left in the user store, the cookie and the browser's storage. Each test starts
 * with a new store, no token cookie and an account that loads; tests that need a failure or
 * another student override single calls. The later ones check what a change of student clears and
 * how the class answer becomes credit and classes.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { cookie } from '#common/cookie'
import { getLang } from '#common/lang/index'
import { persistentData, sessionData } from '#common/storage'
import type { LoginFields } from '../api/account.ts'
import { Api } from '../api/index.ts'
import { type AccountRecord, type ClassRecord, useUser, useUserUses } from './index.ts'
import { session } from './session.ts'

const account: AccountRecord = {
  userId: 2001,
  name: 'demo',
  schoolId: 1,
  schoolName: '',
  mobile: '',
  realname: '小明',
  identity: 'S',
  sex: 'M',
  birthday: '',
  avatarUrl: '',
  verify: 0,
}
const fields: LoginFields = {
  name: 'demo',
  password: 'abacus',
  identity: 'S',
  version: '1.0.0',
  from: 'vxstudent-app',
  device: '',
  deviceUuid: '',
}
/**
 * Taken before the first replacement, so that each `vi.fn` wraps the real function and not an
 * earlier mock.
 */
const { login, userCheck, userInfo } = Api.User

beforeEach(() => {
  // New mocks for each test start with no recorded calls, which the `not.toHaveBeenCalled` check
  // relies on.
  Object.assign(Api.User, { login: vi.fn(login), userCheck: vi.fn(userCheck), userInfo: vi.fn(userInfo) })
  vi.mocked(Api.User.userInfo).mockResolvedValue({ ssoAuth: account })
  setActivePinia(createPinia())
  cookie.remove('_tv_token')
  localStorage.clear()
})

/**
 * Any `err` but 0 is a refusal, which `login` throws before it touches the token.
 */
const loginAnswers = (err: number, token = '') =>
  vi.mocked(Api.User.login).mockResolvedValue({ err, token, msg: '密码错误', code: '' })

test('a cookie confirms the session without another question', async () => {
  cookie.set('_tv_token', 'known')
  await session.check()
  expect(Api.User.userCheck).not.toHaveBeenCalled()
  expect(useUser()).toMatchObject({ token: 'known', userId: 2001, realname: '小明' })
})

test('the texts of the student’s own language are there when the student is known', async () => {
  // The language is stored under the student's id before the sign-in, so it can be looked up once
  // `enter` has loaded that account.
  useUserUses().setUserUse({ userId: account.userId, langType: 'RUS' })
  await session.enter({ token: 'new' })
  expect(getLang(useUserUses().getLangType, '设置')).toBe('Настройки')
})

test('without one the service says whose session it is; the device stays unnamed until the terms are agreed to', async () => {
  vi.mocked(Api.User.userCheck).mockResolvedValue({ token: 'fresh' })
  await session.check()
  // The exact match shows that an empty token and an empty device id are left out, not sent as
  // empty strings.
  expect(Api.User.userCheck).toHaveBeenCalledWith({ from: 'vxstudent-app' })
  expect(cookie.get('_tv_token')).toBe('fresh')
})

test('a refused sign-in leaves the earlier session alone', async () => {
  await session.enter({ token: 'earlier' })
  loginAnswers(2)
  await expect(session.login(fields)).rejects.toMatchObject({ msg: '密码错误' })
  expect(useUser()).toMatchObject({ token: 'earlier', userId: 2001 })
})

test('a sign-in whose account can not be loaded leaves no session behind', async () => {
  // With `err` 0 the token "half" is already in store and cookie when the account fails to load,
  // so both have to be cleared again.
  loginAnswers(0, 'half')
  vi.mocked(Api.User.userInfo).mockRejectedValue('网络错误')
  await expect(session.login(fields)).rejects.toBe('网络错误')
  expect(useUser().token).toBe('')
  expect(cookie.get('_tv_token')).toBeUndefined()
})

test('signing out of a session that has run out ends it too', async () => {
  await session.enter({ token: 'old' })
  // This `err` marks a session that has run out: `logout` takes it as the reply and still clears
  // the user. Other failures would be thrown.
  vi.spyOn(Api.User, 'logout').mockRejectedValue({ err: -1, msg: '请先登录' })
  await session.logout()
  expect([useUser().token, cookie.get('_tv_token')]).toEqual(['', undefined])
})

test('the classes, the result and the speeds of another student don’t stay', async () => {
  const result = () => sessionData.get('demonstrateSettlePayload')
  // The second key is built from a `matchId` in the catalogue; it is removed only because 300 is
  // one of them.
  const speeds = () => [persistentData.get('speedConfig'), persistentData.get('speedConfig-300')]
  // The second round must find nothing of what the first one, as student 7, has left.
  for (const userId of [7, 2001]) {
    vi.mocked(Api.User.userInfo).mockResolvedValue({ ssoAuth: { ...account, userId } })
    await session.enter({ token: String(userId) })
    expect([useUser().vxClass, result(), speeds()]).toEqual([[], null, [null, null]])
    useUser().set({ vxClass: [classOf()] })
    sessionData.set('demonstrateSettlePayload', '{}')
    persistentData.set('speedConfig', '{}')
    persistentData.set('speedConfig-300', '{}')
    // The same student loads again, so everything stays.
    await session.info()
    expect([useUser().vxClass.length, result(), speeds()]).toEqual([1, '{}', ['{}', '{}']])
    // The page is opened anew.
    sessionStorage.clear()
    // Neither the session's storage nor the store knows the student now; the speeds survive
    // because `speedsOf` still names the same one.
    setActivePinia(createPinia())
    await session.info()
    expect(speeds()).toEqual(['{}', '{}'])
    // Another one has been here in a second tab.
    persistentData.set('speedsOf', '9')
    await session.info()
    expect(speeds()).toEqual([null, null])
  }
})

/**
 * Each pair is one student's id and score; without pairs the class is empty.
 */
const classOf = (...students: [uuserId: number, score: number][]): ClassRecord => ({
  id: 1,
  className: '三年级一班',
  vxSchoolId: 1,
  vxStudents: students.map(([uuserId, score]) => ({
    id: 1,
    uuserId,
    score,
    name: '',
    avatarUrl: '',
    mobile: '',
  })),
})

test.each([
  ['with an entry', [classOf([7, 5], [2001, 1900]), classOf()], 1900, 2],
  ['whose entry is missing', [classOf([7, 5])], 0, 1],
  ['without a class, who keeps the classes known before', [], 0, 3],
])('a student %s', async (_case, payload, credit, classes) => {
  // 40 credits and three classes make the outcomes distinct: the entry of 2001 gives 1900, a
  // missing one 0, and an empty answer leaves the three classes.
  useUser().$patch({ ...account, vorpexCredit: 40, vxClass: [classOf(), classOf(), classOf()] })
  vi.spyOn(Api.Vorpex, 'getStudentClass').mockResolvedValue({ payload })
  const loaded = await session.getVorpexClassAndPersonalInfo()
  expect(loaded.allClasses).toEqual(payload)
  expect(useUser().vorpexCredit).toBe(credit)
  expect(useUser().vxClass).toHaveLength(classes)
})

test('an answer that comes after the next student leaves that one’s classes alone', async () => {
  useUser().$patch(account)
  vi.spyOn(Api.Vorpex, 'getStudentClass').mockResolvedValue({ payload: [classOf([2001, 1900])] })
  // Not awaited yet: the call has already noted student 2001 when the next line puts 7 in place,
  // so the late 1900 is not written.
  const loaded = session.getVorpexClassAndPersonalInfo()
  useUser().$patch({ userId: 7, vorpexCredit: 40, vxClass: [] })
  await loaded
  expect(useUser()).toMatchObject({ vorpexCredit: 40, vxClass: [] })
})
