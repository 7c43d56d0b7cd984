import { readFileSync } from 'node:fs'
import { runInNewContext } from 'node:vm'
import { expect, test } from 'vitest'
import { localSettings } from '../tools/localSettings.ts'
import { type PageSettings, settingsFault, unknownSettings } from './settings.ts'

const local = localSettings(8090)
/**
 * The merge is shallow: a case that changes one member of `service` must spread the others, or
 * they would count as missing.
 */
const faultWith = (changed: object, origin = 'https://pages.example') =>
  settingsFault({ ...local, ...changed }, origin)

test.each([
  ['https://api.example/', ''],
  ['https://api.example/v2/', ''],
  ['http://localhost:8090/', ''],
  ['', '缺少设置：service.main'],
  ['api.example/', '设置有误：service.main 不是以“https://”开头的完整网址'],
  ['https://', '设置有误：service.main 不是以“https://”开头的完整网址'],
  ['https://api.example', '设置有误：service.main 结尾缺少“/”'],
  ['https://pages.example/api/', '设置有误：service.main 不能与页面同源'],
  ['http://api.example/', '设置有误：service.main 必须使用“https://”'],
])('a service at "%s": %s', (main, fault) => {
  expect(faultWith({ service: { ...local.service, main } })).toBe(fault)
})

/**
 * Leaves out `contest`, which is needed once the group is given.
 */
const developers = {
  main: 'https://dev.example/',
  login: 'https://dev.example/',
  match: 'https://dev.example/',
}
const plain = '必须使用“https://”'

// An empty `wechatHost` counts as left out and isn't needed. `staticHost` and the terms, unlike
// `service.main`, may share the pages' origin.
test.each<[Partial<Record<keyof PageSettings, unknown>>, string]>([
  [{ development: { service: 'http://dev.example/' } }, `设置有误：development.service ${plain}`],
  [{ development: { places: ['dev'] } }, ''],
  [
    { contestDevelopment: { ...developers, contest: 'http://dev.example/' } },
    `设置有误：contestDevelopment.contest ${plain}`,
  ],
  [{ contestDevelopment: developers }, '缺少设置：contestDevelopment.contest'],
  [{ wechatHost: 'http://wechat.example/' }, `设置有误：wechatHost ${plain}`],
  [{ wechatHost: '' }, ''],
  [{ staticHost: 'http://files.example/' }, `设置有误：staticHost ${plain}`],
  [{ staticHost: 'https://pages.example/' }, ''],
  [{ legalTermsUrl: 'http://example.org/terms.html' }, `设置有误：legalTermsUrl ${plain}`],
  [{ legalTermsUrl: 'https://pages.example/terms.html' }, ''],
])('nothing that a student sends, accepts or installs goes over an open line: %o', (changed, fault) => {
  expect(faultWith(changed)).toBe(fault)
})

// Only undefined and "" count as left out, so null is a wrong value. Names with the same fault are
// joined by “、”, different faults by “；”.
test.each([
  [{ service: { ...local.service, main: null } }, 'service.main 不是以“https://”开头的完整网址'],
  [{ service: { ...local.service, main: 5 } }, 'service.main 不是以“https://”开头的完整网址'],
  [{ devHostnames: null }, 'devHostnames 必须是文字列表，例如 ["a", "b"]'],
  [{ privilegedUserIds: ['2003'] }, 'privilegedUserIds 必须是数字列表，例如 [1, 2]'],
  [{ wechatLogin: 'false' }, 'wechatLogin 必须是 true 或 false'],
  [{ avatarBaseUrl: 'https://files.example/' }, 'avatarBaseUrl 结尾不能有“/”'],
  [{ development: 'https://dev.example/' }, 'development 必须是花括号中的一组设置'],
  [
    { customerServicePhone: 10086, siteRegistrationNumber: 1, development: { userId: '1' } },
    'customerServicePhone、siteRegistrationNumber 必须是引号中的文字；development.userId 必须是数字',
  ],
])('a value of the wrong kind is named with what is expected: %o', (changed, fault) => {
  expect(faultWith(changed)).toBe(`设置有误：${fault}`)
})

test('portraits that are handed to others need an address that is not only on this device', () => {
  expect(faultWith({ avatarBaseUrl: '' }, 'http://localhost:8080')).toBe('缺少设置：avatarBaseUrl')
  expect(faultWith({ avatarBaseUrl: '' })).toBe('')
})

test('a name that nothing reads is told with the one that was meant, and stops no page', () => {
  const given = {
    ...local,
    avatarBaseURL: '',
    oldSetting: 1,
    service: { ...local.service, Main: '' },
    contestDevelopment: { ...developers, contest: 'https://dev.example/', places: [] },
  }
  // Unknown names of the top level come before those in groups, and `contestDevelopment` is read
  // last.
  expect(unknownSettings(given)).toEqual([
    'avatarBaseURL (avatarBaseUrl?)',
    'oldSetting',
    'service.Main (main?)',
    'contestDevelopment.places',
  ])
  expect(settingsFault(given, 'https://pages.example')).toBe('')
})

test('a copy of the example that nobody has filled in is told as such', () => {
  // The appended `;pageSettings` makes the settings the value of the whole script.
  const example = runInNewContext(`${readFileSync('docs/settings.example.js', 'utf8')};pageSettings`)
  expect(unknownSettings(example)).toEqual([])
  // `[^；]*` admits no second fault: all the names must share this one.
  expect(settingsFault(example, 'https://pages.example')).toMatch(
    /^设置有误：service\.main、[^；]*、legalChildrenPrivacyUrl 还是示例中的网址$/,
  )
})

test('a file that the browser can not read is told as such', () => {
  expect(settingsFault(undefined, 'https://pages.example')).toMatch(/^无法读取/)
})
