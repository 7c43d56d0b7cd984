/*
 * Turns one item of a question into the words to be spoken, in the chosen language. An item that
 * is a number is split into sign, whole part and fraction, and a table for each language supplies
 * the sign words and two ways to read digits: by value or one by one. Chinese and Japanese build
 * the value by recursion over their places; the other languages leave the digits to the
 * synthesiser.
 */
import type { Language } from './voice.ts'

export interface Reading {
  language: Language
  /** 一百二十三 instead of 一二三 */
  places: boolean
  /** Says the sign of a number that is added. */
  plus: boolean
  /** 十 instead of 一十 */
  shortTen: boolean
}

type Sign = '+' | '-' | '*' | '/'

interface Words {
  signs: Record<Sign, string>
  point: string
  whole(digits: string): string
  single(digits: string): string
}

const spaced = (digits: string) => [...digits].join(' ')
const asWritten = (digits: string) => digits
/** 1999 would be read as a year. */
const grouped = (digits: string) => digits.replace(/\B(?=(\d{3})+$)/g, ',')

const words: Record<Language, Words> = {
  cmn: {
    signs: { '+': '加', '-': '减', '*': '乘', '/': '除以' },
    point: '点',
    whole: chineseNumber,
    single: digits => [...digits].map(digit => chineseDigits[Number(digit)]).join(''),
  },
  en: {
    signs: { '+': 'plus ', '-': 'minus ', '*': 'times ', '/': 'divided by ' },
    point: ' point ',
    whole: grouped,
    single: spaced,
  },
  ko: {
    signs: { '+': '더하기 ', '-': '빼기 ', '*': '곱하기 ', '/': '나누기 ' },
    point: ' 점 ',
    whole: asWritten,
    single: spaced,
  },
  ru: {
    signs: { '+': 'плюс ', '-': 'минус ', '*': 'умножить на ', '/': 'разделить на ' },
    point: ' целых ',
    whole: asWritten,
    single: spaced,
  },
  ja: {
    signs: { '+': 'たす、', '-': 'ひく、', '*': 'かける、', '/': 'わる、' },
    point: 'てん',
    whole: japaneseNumber,
    single: digits => [...digits].map(digit => japaneseDigits[Number(digit)]).join('、'),
  },
}

/** One item of a listening question in words; any other text stays as it is. */
export function spoken(item: string, isFirst: boolean, reading: Reading): string {
  // Without a match whole is undefined, so words, an empty item or a sum such as "1+2" come back
  // unchanged.
  const [, sign, whole, fraction] = /^([-+*/]?)(\d+)(?:\.(\d+))?$/.exec(item) ?? []
  if (!whole) return item
  // The two readers stay together in read because whole already names the matched digits.
  const { signs, point, ...read } = words[reading.language]
  // A number without a sign counts as added.
  const operation = isSign(sign) ? sign : '+'
  const isSilent = operation === '+' && (isFirst || !reading.plus)

  // A number with a zero in front is a row of digits, such as those to learn by heart.
  const isRow = !reading.places || /^0\d/.test(whole)
  let number = isRow ? read.single(whole) : read.whole(whole)
  // Only at the very front: 10 becomes 十 and 100000 becomes 十万, but 110 keeps 一百一十.
  if (reading.language === 'cmn' && reading.shortTen) number = number.replace(/^一十/, '十')
  // Digits after the point are read singly even when places are on: 15.05 ends in 点零五.
  if (fraction) number += point + read.single(fraction)
  return (isSilent ? '' : signs[operation]) + number
}

const isSign = (text: string): text is Sign => /^[-+*/]$/.test(text)

const chineseDigits = '零一二三四五六七八九'
/**
 * Largest first, since the search takes the first place that the number is long enough for.
 */
const chinesePlaces: [string, number][] = [
  ['亿', 8],
  ['万', 4],
  ['千', 3],
  ['百', 2],
  ['十', 1],
]

/**
 * Splits at the largest place and reads both sides the same way: 200300 is 20 before 万 and 0300
 * after it, giving 二十万零三百. Expects no zero in front, because the length alone picks the place.
 */
function chineseNumber(digits: string): string {
  const place = chinesePlaces.find(([, zeros]) => digits.length > zeros)
  if (!place) return chineseDigits[Number(digits)]
  const [name, zeros] = place
  const rest = digits.slice(-zeros)
  const head = chineseNumber(digits.slice(0, -zeros)) + name
  if (Number(rest) === 0) return head
  // However many zeros stand in front of the rest, one 零 is said for them: 1001 leaves 001 and
  // becomes 一千零一.
  return head + (rest.startsWith('0') ? '零' : '') + chineseNumber(rest.replace(/^0+/, ''))
}

const japaneseDigits = ['ゼロ', 'いち', 'に', 'さん', 'よん', 'ご', 'ろく', 'なな', 'はち', 'きゅう']
const japanesePlaces: [string, number][] = [
  ['ちょう', 12],
  ['おく', 8],
  ['まん', 4],
  ['せん', 3],
  ['ひゃく', 2],
  ['じゅう', 1],
]
/** Where digit and place melt into one word. */
const melted: Record<string, string> = {
  いちじゅう: 'じゅう',
  いちひゃく: 'ひゃく',
  いちせん: 'せん',
  いちちょう: 'いっちょう',
  さんひゃく: 'さんびゃく',
  ろくひゃく: 'ろっぴゃく',
  はちひゃく: 'はっぴゃく',
  さんせん: 'さんぜん',
  はちせん: 'はっせん',
  はちちょう: 'はっちょう',
  せんまん: 'いっせんまん',
  せんおく: 'いっせんおく',
  せんちょう: 'いっせんちょう',
}

/**
 * 18600 splits into いち + まん and 8600, whose はちせん melts into はっせん. Skipped zeros are not said.
 */
function japaneseNumber(digits: string): string {
  const place = japanesePlaces.find(([, zeros]) => digits.length > zeros)
  if (!place) return japaneseDigits[Number(digits)]
  const [name, zeros] = place
  const head = japaneseNumber(digits.slice(0, -zeros)) + name
  const rest = digits.slice(-zeros).replace(/^0+/, '')
  // Looks up the head after its own digits have melted: 1000 before まん is already せん, so the key
  // is せんまん.
  return (melted[head] ?? head) + (rest && japaneseNumber(rest))
}
