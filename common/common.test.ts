/*
 * Holds the shared helpers to fixed results: tables pair numbers, versions and seconds with the
 * expected text or verdict, and whole records go through `masked`, whose copies are compared.
 */
import { describe, expect, test } from 'vitest'
import { masked } from './mask.ts'
import { thousandBitSeparator, versionLess } from './numbers.ts'
import { timeFormat } from './time.ts'
import { encoded, stringify } from './url.ts'

// In 1234.5678.9 both the 1 and the 5 have exactly three digits between them and a point, so each
// gets a comma; -123 has no digit before its three.
test.each<[value: number | string, text: string]>([
  [1234567, '1,234,567'],
  ['1234.5678', '1,234.5678'],
  ['-12345', '-12,345'],
  ['1234.5678.9', '1,234.5,678.9'],
  [-123, '-123'],
  [0, '0'],
  ['', ''],
])('%j in thousands is %s', (value, text) => expect(thousandBitSeparator(value)).toBe(text))

test.each([
  ['1.0.7', '1.0.10', true],
  ['1.0', '1.0.0', false],
  ['2', '10', true],
  ['1.a', '1.0', false],
  ['1.2', '1.1.9', false],
])('version %s is lower than %s: %s', (a, b, isLower) => expect(versionLess(a, b)).toBe(isLower))

test.each([
  [3725, '01时02分05秒'],
  [3605, '01时05秒'],
  [65.9, '01分05秒'],
  [0, '00秒'],
  [360000, '100时00秒'],
])('%s seconds are %s', (seconds, text) => expect(timeFormat(seconds)).toBe(text))

test('fields are form-encoded once or twice, without those that have no value', () => {
  const fields = { a: 'x y', b: '中', c: undefined }
  expect(encoded(fields)).toBe('a=x%20y&b=%E4%B8%AD')
  expect(encoded(fields, true)).toBe('a=x%2520y&b=%25E4%25B8%25AD')
  expect(stringify('path', {})).toBe('path?')
  expect(stringify('path')).toBe('path')
})

describe('a log line', () => {
  test('hides secrets wherever they stand, and keeps the rest', () => {
    // The JSON text in `regParams` is parsed, masked and written again; the address isn't JSON, so
    // only its query values are replaced. `location` is hidden whole because of its name.
    const seen = masked({
      name: 'demo',
      password: 'p"w,d',
      regParams: JSON.stringify({ realname: '小明', code: '012345', inner: { newPassword: 'x' } }),
      list: [{ token: 'abc', err: -1 }],
      address: 'http://host/login?name=demo&mobileCode=123456&from=app',
      location: { coords: { latitude: 31 } },
    })
    expect(seen).toEqual({
      name: 'demo',
      password: '***',
      regParams: JSON.stringify({ realname: '小明', code: '***', inner: { newPassword: '***' } }),
      list: [{ token: '***', err: -1 }],
      address: 'http://host/login?name=demo&mobileCode=***&from=app',
      location: '***',
    })
  })

  test('keeps what tells of an error, and survives a record that holds itself', () => {
    // A number under `code` stays, while a text such as '012345' is hidden. `self` is already
    // among the records being copied, which ends the recursion.
    const record: Record<string, unknown> = { code: -16, description: '正在等待安装', token: '' }
    record.self = record
    expect(masked(record)).toEqual({ code: -16, description: '正在等待安装', token: '', self: '(again)' })
  })
})
