/*
 * Checks the words that numbers are turned into, as plain text and without making any sound. Each
 * row of the table changes only the settings it names on top of the usual ones, and the rest pins
 * down zeros, signs, fractions and melted Japanese forms.
 */
import { describe, expect, it } from 'vitest'
import { type Reading, spoken } from './numbers.ts'

const usual: Reading = { language: 'cmn', places: true, plus: false, shortTen: false }
const single = { places: false }

describe('numbers in words', () => {
  it.each<[item: string, reading: Partial<Reading>, words: string]>([
    ['0', {}, '零'],
    ['10', {}, '一十'],
    ['10', { shortTen: true }, '十'],
    ['15.05', { shortTen: true }, '十五点零五'],
    ['110', { shortTen: true }, '一百一十'],
    ['123', {}, '一百二十三'],
    ['123', single, '一二三'],
    ['1001', {}, '一千零一'],
    ['1010', {}, '一千零一十'],
    ['200300', {}, '二十万零三百'],
    ['12000340', {}, '一千二百万零三百四十'],
    ['100030000', {}, '一亿零三万'],
    ['1234500000000', {}, '一万二千三百四十五亿'],
    ['007', {}, '零零七'],
    ['-5', {}, '减五'],
    ['-0.5', single, '减零点五'],
    ['*34', {}, '乘三十四'],
    ['/12', { shortTen: true }, '除以十二'],
    ['5', { plus: true }, '加五'],
    ['-5', { language: 'en' }, 'minus 5'],
    ['305', { language: 'en', ...single }, '3 0 5'],
    ['3.05', { language: 'ru' }, '3 целых 0 5'],
    ['18600', { language: 'ja' }, 'いちまんはっせんろっぴゃく'],
    ['110', { language: 'ja' }, 'ひゃくじゅう'],
    ['10000000', { language: 'ja' }, 'いっせんまん'],
    ['1999', { language: 'en' }, '1,999'],
    ['看心算', { plus: true }, '看心算'],
  ])('%s with %o is %s', (item, reading, words) => {
    // Spoken as a later item, since a first one would keep its plus silent and the row with 加五
    // could not pass.
    expect(spoken(item, false, { ...usual, ...reading })).toBe(words)
  })

  // The same item and settings give 加五 in the table; only the place in the list differs.
  it('never says plus before the first number', () => {
    expect(spoken('5', true, { ...usual, plus: true })).toBe('五')
  })
})
