/*
 * Walks through the shell's own pages, home, preferences, speeds and feedback, while the service
 * is slow, fails or is down. Faults are set through `order` just before the step that should meet
 * them, and the checks ask that the page recovers and that no input is lost. The signed-in student
 * matters too: settings follow the student to another device but must not pass to the next one on
 * the same device.
 */
import type { Page } from '@playwright/test'
import { expect, expectToast, order, press, signedIn, test } from './fixture.ts'

const room = (page: Page, title: string) => page.getByRole('listitem').filter({ hasText: title })

// The site is shared by the worker's tests, so a fault left over from a failed test would spoil
// the next one.
test.afterEach(({ page, site }) => order(page, site, 'repair'))

test('home: who the student is, the rooms, and a service that goes and comes back', async ({
  page,
  site,
}) => {
  await signedIn(page, site)
  await page.goto('./')
  await expect(page.getByText('还差 100 积分到下一阶段')).toBeVisible()
  await room(page, '新版本体验').getByRole('button').tap()
  await expectToast(page, '当前版本较低')

  await order(page, site, 'host', { host: 'main', down: 'true' })
  // The list that was already loaded must stay on screen beside the message.
  await expect(page.getByRole('alert').filter({ hasText: '学生获取房间列表失败' })).toBeVisible()
  await expect(room(page, '三分钟挑战赛')).toBeVisible()
  // Even a page that opens meanwhile finds its way; another node would be offered.
  await order(page, site, 'host', { host: 'overseas', down: 'true' })
  await page.reload()
  await expect(page.getByRole('button', { name: '重新加载' })).toBeVisible()
  // Nobody taps the reload button here; the page has to notice by itself that the service is back.
  await order(page, site, 'repair')
  await expect(room(page, '三分钟挑战赛')).toBeVisible()
  await expect(page.getByRole('alert')).toHaveCount(0)

  await room(page, '三分钟挑战赛').getByRole('button').tap()
  await expect(page).toHaveURL(/#\/game\/exam\?roomId=1001$/)
})

test('preferences: two quick changes reach the service, and hold on the next device', async ({
  page,
  browser,
  site,
}) => {
  await signedIn(page, site, 'demo2')
  await page.goto('./#/set/')
  // Only one request is slow, so the second change is made while the first is still under way.
  // Neither may overwrite the other.
  await order(page, site, 'fault', {
    kind: 'slow',
    path: 'commons/set_shared_val',
    times: '1',
    delay: '1000',
  })
  await press(page, '读加号')
  await press(page, '读“十”')
  const chosen = (on: Page, name: string) =>
    expect(on.getByRole('button', { name, exact: true })).toHaveAttribute('aria-pressed', 'true')
  await chosen(page, '读加号')
  await chosen(page, '读“十”')

  // A new context starts with empty storage, so what is pressed there can only have come from the
  // service.
  const device = await browser.newContext({ baseURL: site.address, hasTouch: true })
  const other = await device.newPage()
  await signedIn(other, site, 'demo2')
  await other.goto('./#/set/')
  await chosen(other, '读加号')
  await chosen(other, '读“十”')
  await device.close()
})

test('courses that fail to load come by themselves', async ({ page, site }) => {
  await signedIn(page, site)
  await page.goto('./#/set/')
  const courses = page.getByLabel('课程标准').getByRole('option')
  await expect(courses).toHaveCount(3)
  // Two requests fail and the next gets through, so the page has to try again after its error
  // message.
  await order(page, site, 'fault', { kind: 'fail', path: 'brisol/abacus_versions', times: '2' })
  await page.reload()
  await expectToast(page, 'error: ')
  await expect(courses).toHaveCount(3)
})

test('speeds: a choice is kept whatever the other speeds are, a cancelled editing is not, and none is for the next student', async ({
  page,
  site,
}) => {
  await signedIn(page, site)
  await page.goto('./')
  const fastest = page.getByRole('radio', { name: '特快', exact: true })
  const stored = () => page.evaluate(() => localStorage.getItem('speedConfig'))
  await expect(page.getByText('积分到下一阶段')).toBeVisible()
  // The stored list has only the speeds 2 and 1, neither of them active. The choice made below,
  // 0.4, isn't among them and must be kept all the same.
  const older = { memorySpeedArr: [2, 1].map(value => ({ title: '中', active: false, value })) }
  const val = JSON.stringify(older)
  await page.evaluate(`Api.Common.setData(${JSON.stringify({ key: 'user-speed-config', val })})`)
  await press(page, '题目速度')
  await press(page, '编辑')
  // Changes a speed in five steps, so that the cancelling has something to undo.
  for (let i = 0; i < 5; i++) await page.getByRole('button', { name: '+', exact: true }).first().tap()
  await press(page, '取消')
  await expect(page.getByText('0.9秒')).toHaveCount(0)
  await fastest.check()
  await expect.poll(stored).toContain('"active":true,"value":0.4')
  await page.reload()
  await press(page, '题目速度')
  await expect(fastest).toBeChecked()

  await signedIn(page, site, 'demo2')
  // The reload starts the page as the second student, and the first one's speeds must then be gone
  // from storage.
  await page.reload()
  await expect.poll(stored).toBeNull()
})

test('feedback stays until the service has taken it', async ({ page, site }) => {
  await signedIn(page, site)
  await page.goto('./#/set/')
  await press(page, '投诉与建议')
  // Each field gets its own label as text, so a value shows which field it belongs to.
  for (const label of ['标题：', '内容：', '联系人：', '联系电话：']) await page.getByLabel(label).fill(label)
  await order(page, site, 'fault', { kind: 'fail', path: 'mini/common' })
  await press(page, '提交')
  await expectToast(page, 'error: ')
  // After the failed attempt the form is still filled, and the same tap can simply be repeated.
  await expect(page.getByLabel('内容：')).toHaveValue('内容：')
  await press(page, '提交')
  await expectToast(page, '提交成功')
  await expect(page.getByRole('dialog')).toBeHidden()
})
