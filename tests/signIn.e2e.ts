/*
 * Walks through the ways to sign in and the forms that can stand between an account and the home
 * screen: agreement, text message code, new or joined student, profile, phone and course.
 * openLogin presets the consents for the tests that aren't about them and names where to go
 * afterwards; signIn and enterCaptcha fill in the forms. Arriving at the expected address is the
 * usual proof of success.
 */
import type { Page } from '@playwright/test'
import { expect, expectToast, press, type Site, test } from './fixture.ts'

const heading = (page: Page, name: string) => page.getByRole('heading', { name })

/** As on a device whose user has agreed to everything before. */
async function openLogin(page: Page, redirect = '/'): Promise<void> {
  await page.addInitScript(() => {
    localStorage.setItem('reminderAccess', 'false')
    localStorage.setItem('termsAgreed', 'true')
  })
  await page.goto(`./#/login/?redirect=${redirect}`)
}

/**
 * These labels contain a space, unlike those of the form that joins an existing account, which the
 * tests fill in directly.
 */
async function signIn(page: Page, account: string, { demoPassword }: Site): Promise<void> {
  await page.getByLabel('帐 号').fill(account)
  await page.getByLabel('密 码').fill(demoPassword)
  await press(page, '登录')
}

/** Asks for a text message and types the code that it brings. */
async function enterCaptcha(page: Page, phone: string, site: Site, typed = phone): Promise<void> {
  await page.getByLabel('手机号').fill(typed)
  await press(page, '获取验证码')
  await expectToast(page, '验证码短信已发送')
  await expect(page.getByText(/重新获取\(\d+\)/)).toBeVisible()
  const { codes } = await (await page.request.get(`${site.service}demo/state`)).json()
  // Codes are looked up by the plain number even when it was typed differently, so the service
  // must have received it without prefix and hyphens.
  const sent = codes.filter(({ mobile }: { mobile: string }) => mobile === phone)
  await page.getByLabel('验证码').fill(sent[0].code)
}

test('sign-in: the reminder once, then the agreement, then the account', async ({ page, site }) => {
  const asked: string[] = []
  // Listens before the first load, so that the check on device ids covers everything asked for
  // since then.
  page.on('request', request => void asked.push(request.url()))
  await page.goto('./#/login/?redirect=/set/')
  // Refusing must not get past the reminder: it is still there afterwards.
  await press(page, '不同意')
  await expect(heading(page, '温馨提示')).toBeVisible()
  await press(page, '《个人信息保护指引》')
  await press(page, '《隐私政策》')
  await expect(page.frameLocator('iframe').getByRole('heading', { name: '隐私政策' })).toBeVisible()
  // One document is closed by the phone's back key, the next by the browser's history; both must
  // return to the reminder.
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')))
  await press(page, '《用户服务协议》')
  await expect(page.frameLocator('iframe').getByRole('heading', { name: '用户服务协议' })).toBeVisible()
  await page.goBack()
  await expect(page.locator('iframe')).toHaveCount(0)
  await press(page, '同意')

  await signIn(page, 'demo', site)
  await expectToast(page, '选择同意后 注册/登录')
  // With the agreement still unticked, no request may have carried the device's id.
  expect(asked.filter(address => address.includes('deviceUuid'))).toEqual([])
  await page.getByLabel('我已阅读并同意').check()
  await page.getByLabel('密 码').fill('wrong')
  await page.getByLabel('密 码').press('Enter')
  await expectToast(page, '帐号或密码错误')
  await signIn(page, 'demo', site)
  await expect(page).toHaveURL(/#\/set\/$/)
  // The message of the failed attempt must not stay on the screen that follows.
  await expect(page.getByText('帐号或密码错误')).toBeHidden()

  // Still signed in, as far as the sign-in screen is concerned.
  await page.goto('./?again#/login/')
  // The sign-in screen passes a signed-in student on, here to the home screen since no redirect is
  // given.
  await expect(page).toHaveURL(/#\/$/)
})

test('a phone without an account: a new student', async ({ page, site }) => {
  await openLogin(page)
  await page.getByRole('tab', { name: '手机登录' }).tap()
  await enterCaptcha(page, '13800000001', site)
  await press(page, '登录')
  await expect(heading(page, '输入已有帐号')).toBeVisible()
  await press(page, '我没有帐号')
  await expect(heading(page, '完善信息')).toBeVisible()
  // The phone's back key and the browser's button lead one step back, not out of the app.
  await page.evaluate(() => document.dispatchEvent(new Event('backbutton')))
  await expect(heading(page, '输入已有帐号')).toBeVisible()
  await press(page, '我没有帐号')
  // Two steps back through the history: first to the account form, then to the sign-in screen.
  for (const title of ['输入已有帐号', 'Tavro学生']) {
    await page.goBack()
    await expect(heading(page, title)).toBeVisible()
  }
  // No new code is asked for, so going back must have kept what was entered and proved.
  await press(page, '登录')
  await press(page, '我没有帐号')
  await page.getByLabel('姓 名').fill('李小明')
  // Closes the keyboard: there is more to fill in.
  await page.getByLabel('姓 名').press('Enter')
  await page.getByLabel('女').check()
  await page.getByPlaceholder('选择日期').tap()
  await page.getByRole('gridcell', { name: '15' }).tap()
  // Only the day was picked, so this also fixes the month at which the calendar opens.
  await expect(page.getByPlaceholder('选择日期')).toHaveValue('2014-01-15')
  await press(page, '确定')
  await expect(page).toHaveURL(/#\/$/)
  // None of the steps, back and forth included, may have left an error message.
  expect(await page.locator('.el-message--error').count()).toBe(0)
})

test('a phone without an account: it joins that of the student', async ({ page, site }) => {
  await openLogin(page)
  await page.getByRole('tab', { name: '手机登录' }).tap()
  // The number is typed with country code and hyphens and must still count as the same phone.
  await enterCaptcha(page, '13800000002', site, '+86 138-0000-0002')
  await press(page, '登录')
  await page.getByLabel('帐号').fill('demo2')
  await page.getByLabel('密码').fill('wrong')
  await press(page, '确定')
  await expectToast(page, '帐号或密码错误')
  await page.getByLabel('密码').fill(site.demoPassword)
  await page.getByLabel('密码').press('Enter')
  await expect(page).toHaveURL(/#\/$/)
})

test('on a shared tablet the next student finds nothing of the last one', async ({ page, site }) => {
  await openLogin(page)
  await signIn(page, 'demo', site)
  await press(page, '赛事练功通道')
  await page.getByRole('button', { name: '进入' }).first().tap()
  await expect(page.getByText('练功通道', { exact: true })).toBeVisible()
  const token = await page.evaluate('Lib.cookie.get("_tv_token")')
  // Ends the session at the service alone; the page keeps its cookie and learns of it at the next
  // step.
  await page.request.get(`${site.service}exit?token=${token}`)
  await press(page, '设 置')
  await expect(page).toHaveURL(/#\/login\/\?redirect=/)
  await signIn(page, 'demo2', site)
  // The next student lands at home, not on the settings that the last one was heading for, and the
  // contest dialog opened before doesn't come back.
  await expect(page).toHaveURL(/#\/$/)
  await expect(page.getByText('周子航')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
})

test('an account without a name gets no game, and is asked before it is led away', async ({ page, site }) => {
  await openLogin(page, '/game/exam/')
  await signIn(page, 'newbie', site)
  // Leaving the notice leads to the profile form, where the lacking name can be given.
  await press(page, '退出')
  await expect(page.getByLabel('姓 名')).toBeVisible()
})

test('a profile without a name is completed once, though the calendar doesn’t come', async ({
  page,
  site,
}) => {
  // Without the calendar's code the birthday has to be accepted as typed text.
  await page.route('**/code/datePicker*', route => route.abort())
  await openLogin(page, '/perfect/')
  await signIn(page, 'newbie', site)
  await page.getByLabel('生日').fill('2015-03-04')
  await page.getByLabel('姓 名').focus()
  // As from a keyboard that still suggests other words.
  const keyboard = await page.context().newCDPSession(page)
  // The three characters are composed but not committed, with the cursor behind the last.
  // Confirming must still take them as the name.
  await keyboard.send('Input.imeSetComposition', { text: '新同学', selectionStart: 3, selectionEnd: 3 })
  await press(page, '确定')
  await expect(page).toHaveURL(/#\/$/)
  // A second visit to the form leads home, because the profile is now complete.
  await page.goto('./?again#/perfect/')
  await expect(page.getByText('积分到下一阶段')).toBeVisible()
})

test('a phone is bound once', async ({ page, site }) => {
  await openLogin(page, '/verify/')
  await signIn(page, 'phone2', site)
  await expect(heading(page, '绑定手机号')).toBeVisible()
  // Confirming without a code must ask for one and bind nothing yet.
  await press(page, '确定')
  await expectToast(page, '请输入验证码')
  await enterCaptcha(page, '13800000003', site)
  await press(page, '确定')
  await expectToast(page, '手机号码绑定成功！')
  await expect(page).toHaveURL(/#\/$/)
  // Once a phone is bound, the same address no longer shows the form.
  await page.goto('./?again#/verify/')
  await expect(page.getByText('积分到下一阶段')).toBeVisible()
})

test('a student without a course chooses one', async ({ page, site }) => {
  await openLogin(page, '/userstandard/')
  await signIn(page, 'empty', site)
  await page.getByLabel('校内课程标准').check()
  await press(page, '确定')
  await expect(page).toHaveURL(/#\/$/)
  await page.goto('./#/userstandard/')
  await expect(page.getByLabel('校内课程标准')).toBeChecked()
  // Only the course was chosen; this second option has to be set without the student's doing.
  await expect(page.getByLabel('先加后减，由易到难')).toBeChecked()
})
