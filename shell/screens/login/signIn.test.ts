/*
 * Checks what the sign-in form rejects, what it sends, and where the student is led afterwards.
 * The form's tests are plain calls; the last group puts a router with a memory history in the
 * place of the app's own.
 */
import { describe, expect, test } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { goOn } from '../../core/goOn.ts'
import { router } from '../../core/router.ts'
import { phoneNumber } from '../../widgets/typed.ts'
import { credentials, mistakeIn, type SignInForm } from './signInForm.ts'

const nothing: Omit<SignInForm, 'way'> = { account: '', password: '', phone: '', captcha: '' }

// Hyphens and blanks don't count: '123-45 67' is as short as '1234567'. Eight letters pass, while
// the code must be exactly six digits.
test.each<[Partial<SignInForm>, string | undefined]>([
  [{ way: 'account', password: '1' }, '请输入帐号'],
  [{ way: 'account', account: 'demo' }, '请输入密码'],
  [{ way: 'account', account: 'demo', password: '1' }, undefined],
  [{ way: 'phone', phone: '1234567', captcha: '123456' }, '手机号输入错误，请更正'],
  [{ way: 'phone', phone: '123-45 67', captcha: '123456' }, '手机号输入错误，请更正'],
  [{ way: 'phone', phone: 'abcdefgh', captcha: '012345' }, undefined],
  [{ way: 'phone', phone: '12345678', captcha: '12345' }, '验证码输入错误，请更正'],
  [{ way: 'phone', phone: '12345678', captcha: '12345a' }, '验证码输入错误，请更正'],
  [{ way: 'phone', phone: '12345678', captcha: '1234567' }, '验证码输入错误，请更正'],
])('%o: %s', (typed, mistake) => {
  // `typed` comes last, so its fields win over the empty ones.
  expect(mistakeIn({ way: 'account', ...nothing, ...typed })).toBe(mistake)
})

// Prefix, blanks, hyphens, invisible direction marks and wide digits all fall away.
test.each([
  '13800000001',
  '138 0000-0001',
  '+86 138 0000 0001',
  '0086 138 0000 0001',
  '\u202d+86\u00a0138\u20110000\u20110001\u202c',
  '１３８００００　0001',
])('the phone %j is one person’s', phone => {
  const form: SignInForm = { way: 'phone', ...nothing, phone, captcha: '012345' }
  expect(credentials(form)).toEqual({ name: '13800000001', mobileCode: '012345' })
})

test('an account keeps its blank, and is found also when it was typed with the wide signs of another keyboard', () => {
  const form: SignInForm = { way: 'account', ...nothing, account: ' ｄｅｍｏ　２\u200b ', password: ' ｐ ' }
  // The account is trimmed and narrowed, but the password goes out exactly as typed.
  expect(credentials(form)).toEqual({ name: 'demo 2', password: ' ｐ ' })
  expect(mistakeIn({ ...form, account: '　' })).toBe('请输入帐号')
})

test.each([
  ['+82 10-1234-5678', '+821012345678'],
  ['+7 (916) 123-45-67', '+79161234567'],
])('a phone of another country keeps its prefix: %s', (typed, sent) => {
  expect(phoneNumber(typed)).toBe(sent)
})

describe('after signing in', () => {
  // A redirect back to the login page leads home instead. In the last row the second question mark
  // belongs to the redirect's value.
  test.each([
    ['/login/', '/'],
    ['/login/?redirect=/set/', '/set/'],
    ['/login/?redirect=/login/?redirect=/set/', '/'],
    ['/login/?redirect=/game/exam/?roomId=12', '/game/exam/?roomId=12'],
  ])('%s leads to %s', async (from, to) => {
    // One route matches every path, so that any target resolves.
    const routes = [{ path: '/:any(.*)', component: {} }]
    router.original = createRouter({ history: createMemoryHistory(), routes })
    await router.original.push(from)
    await goOn('/login/')
    expect(router.original.currentRoute.value.fullPath).toBe(to)
  })
})
