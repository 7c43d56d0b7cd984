/*
 * Checks the registration steps without a screen: which mistake is reported, which profile fields
 * are sent and how a submission is put together. Each case changes a few fields of `empty`.
 */
import { expect, test } from 'vitest'
import { mistakeIn, type ProfileInput, profileFields, type Step, submissionOf } from './steps.ts'

const unknown = { realname: false, sex: false, birthday: false, phone: false }
const empty: ProfileInput = {
  realname: '',
  sex: '',
  birthday: '',
  name: '',
  password: '',
  phone: '',
  captcha: '',
}

// Blanks don't count towards the two signs an account needs: ' a ' leaves one and is refused, 'a
// b' leaves two and passes.
test.each<[Step | undefined, Partial<ProfileInput>, string | undefined]>([
  ['phone-account', { name: ' a ', password: '1' }, '帐号错误，请更正'],
  ['wechat-account', { name: 'a b' }, '密码不能为空，请更正'],
  ['phone-account', { name: 'a b', password: '1' }, undefined],
  [undefined, {}, '请输入姓名'],
])('%s with %o: %s', (step, typed, mistake) => {
  expect(mistakeIn({ ...empty, ...typed }, unknown, step)).toBe(mistake)
})

test('a name on file is neither asked for nor sent, nor is what was not chosen', () => {
  const exist = { ...unknown, realname: true }
  expect(mistakeIn(empty, exist)).toBeUndefined()
  expect(profileFields({ ...empty, sex: 'F' }, exist)).toEqual({ sex: 'F' })
})

test('joining an account proves the phone with the service’s code, not the typed one', () => {
  const typed = { ...empty, name: 'de mo ', password: 'p', phone: '13900000000', captcha: '111111' }
  // The blank inside the account stays and the last one goes; the empty `realname` is sent because
  // none is on file.
  expect(submissionOf('phone-account', typed, unknown, 'once')).toEqual({
    name: '13900000000',
    mobileCode: 'once',
    regParams: { realname: '', name: 'de mo', password: 'p', code: 'once' },
  })
})
