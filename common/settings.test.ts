import { expect, test } from 'vitest'
import { localSettings } from '../tools/localSettings.ts'
import { settings, settingsFault } from './settings.ts'

const local = { ...settings, ...localSettings(8090) }
const faultWith = (main: string) =>
  settingsFault({ ...local, service: { ...local.service, main } }, 'https://pages.example')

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
])('a service at "%s": %s', (address, fault) => {
  expect(faultWith(address)).toBe(fault)
})
