/*
 * Turns codes for kinds of questions, modes, places and levels into names to show. The tables hold
 * the Chinese names; a code is looked up in one of them and the result mostly passes through
 * `getLang`. What an unknown code gives depends on the method: the code itself, an empty text, or
 * no entry in the list.
 */
import { screenLang } from '../../screenLang.ts'
import { useUserUses } from '../../store/index.ts'
import { own, templateName } from './templateNames.ts'

const getLang = screenLang(() => useUserUses().getLangType)

/** Questions that students often get wrong. */
const errorProne = {
  p_d2s2: '多2少2,46混易错题',
  p_d1s1b: '多1少1,本位档易错题',
  p_d1s1j: '多1少1,进位档易错题',
  p_d5s5: '多5少5,凑数补数混易错题',
  p_ts: '同数加减法',
  p_sz: '顺子加减法',
  p_tssz: '同+顺易错题',
  p_jj: '加减混易错题',
  p_d9s9: '多9少9,看反数易错题',
}

/**
 * A key with a comma is one code as a whole, and its order matters: "plus,minus" is found here,
 * "minus,plus" is not.
 */
const types: Readonly<Record<string, readonly [category: string, name: string]>> = {
  'plus,minus': ['加减算', '综合'],
  plus: ['加减算', '连加'],
  minus: ['加减算', '加减'],
  continue_minus: ['加减算', '连减'],
  multiply: ['乘算', '自助乘算'],
  a_clear_multiply: ['乘算', '一口清'],
  more_multiply: ['乘算', '多笔乘算'],
  'up,down': ['乘算', '四舍五入'],
  divide: ['除算', '自助除算1'],
  divide2: ['除算', '自助除算2'],
  a_clear_divide: ['除算', '一口清'],
  divide3: ['除算', '估首商'],
  pow2: ['平方立方', '平方'],
  pow3: ['平方立方', '立方'],
  sqrt2: ['平方立方', '开平方'],
  sqrt3: ['平方立方', '开立方'],
}

const functions = {
  level: '级别专项',
  level_rank: '段位专项',
  formula: '基础口诀',
  recommend: '推荐练习',
  remember: '数码秒记',
}

const levelTypes = {
  plus: '加法',
  minus: '加减',
  decimal_plus: '（有小数）加',
  decimal_minus: '（有小数）减',
  multiply: '乘法',
  divide: '除法',
  decimal_multiply: '（有小数）乘',
  decimal_divide: '（有小数）除',
}

/**
 * Index 0 holds the ones, so place 5 is read at index 4 and gives 万位.
 */
const places = '个 十 百 千 万 十万 百万 千万 亿 十亿 百亿 千亿'.split(' ').map(place => `${place}位`)

/** The category of questions that a student has put together. */
function customName(type: string): string | undefined {
  // The whole text is tried as a type first and only then split at its commas, where a single
  // error-prone code is enough. With "p_ts,p_sz" the first lookup finds nothing and the second
  // decides. If both fail, the caller falls back to its own code.
  if (type === 'table') return getLang('思维表格')
  const category = type === 'continue_minus' ? undefined : own(types, type)?.[0]
  if (category) return getLang(category)
  return type.split(',').some(code => own(errorProne, code)) ? '易错易混题' : undefined
}

/** The service's codes as names in the student's language. */
export const NvToCN = {
  toFunctionCN(fun: string, subFun = '', mode = ''): string {
    if (fun === 'custom') return customName(subFun) ?? fun
    if (['translate', 'single', 'memory'].includes(fun)) return mode === 'memory' ? '数码秒记' : '数珠互译'
    return getLang(own(functions, fun) ?? '') || fun
  },

  toModeCN(code = ''): string {
    // A single code is a mode and comes back unchanged when it has no name. A list is read from
    // the homework names instead, and parts with an empty name are left out.
    if (!code.includes(',')) return getLang(templateName('mode', code)) || code
    const names = code.split(',').map(part => getLang(templateName('homework', part)))
    return names.filter(Boolean).join(',')
  },

  getTemplates: (code: string): string => getLang(templateName('template', code)),

  /** 1 is the place of the ones. */
  toBitCN: (place: number | string): string => getLang(places)[Number(place) - 1] ?? '',

  // Spread into a new array, so a caller that changes its result leaves the shared table alone. An
  // unknown code falls back to a list with one empty text.
  toTypeCN: (code: string): string[] => [...getLang(own(types, code) ?? [''])],

  toLevelTypeCN: (codes: string): string[] =>
    codes
      .split(',')
      .map(code => getLang(own(levelTypes, code) ?? ''))
      .filter(Boolean),

  toDivisibleCN: (code: string): string =>
    getLang(own({ '-3': '整除', 0: '除尽', '-1': '除不尽' }, code) ?? '') || code,
}
