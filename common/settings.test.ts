import { expect, test } from 'vitest'
import { localSettings } from '../tools/localSettings.ts'
import { type PageSettings, settingsFault } from './settings.ts'

const local = localSettings(8090)
const faultWith = (changed: object) => settingsFault({ ...local, ...changed }, 'https://pages.example')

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

const developers = {
  main: 'https://dev.example/',
  login: 'https://dev.example/',
  match: 'https://dev.example/',
}
const plain = '必须使用“https://”'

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

test('a file that the browser can not read is told as such', () => {
  expect(settingsFault(undefined, 'https://pages.example')).toMatch(/^无法读取/)
})
