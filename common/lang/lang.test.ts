/*
 * Checks the dictionary against the program's own source code, and the lookup against fixed
 * results. The sources are loaded as plain text, regular expressions pick the Chinese literals out
 * of them, and what has no entry in variant 1 is collected in a list that must be empty, so a
 * failure names the texts concerned. The lookup tests then call `getLang` and `getLangArr` with
 * real entries, so changing one of those translations means changing its row here.
 */
import { describe, expect, test } from 'vitest'
import { questionKinds } from '../../game/vorpexExam/model/kinds.ts'
import { chinese } from './chinese.ts'
import { areas, dictionary } from './dictionary.ts'
import { getLang, getLangArr, type LangOptions, table } from './index.ts'

const sources = import.meta.glob<string>(['/{common,shell,game}/**/*.{ts,vue}', '!**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
})

/** Written over before anyone sees them, or the same in every language. */
const untranslated = [
  '这是一条提示这是一条提示这是一条提示',
  '这是一个提示',
  '看心算(1/20)',
  '距下一等级还差：1020',
  '小朋友，你为团队贡献了\t\t\t\t分哦，再接再厉！',
  ...['提 示', '取 消', '确 定', '检 查', '输入指令'],
]

/**
 * Sorted, because a language may reorder them: the Russian for 【-x1-】月【-x2-】日布置 puts the day
 * first. A placeholder that is dropped or doubled still shows.
 */
const placeholders = (text: string): string[] => (text.match(/【-.*?-】/g) ?? []).sort()

describe('the dictionary', () => {
  test('has a text in every language, with the placeholders of its source', () => {
    const faulty = Object.values(dictionary).flatMap(entries =>
      Object.entries(entries).filter(([source, texts]) =>
        texts.some(text => !text || String(placeholders(text)) !== String(placeholders(source))),
      ),
    )
    expect(faulty).toEqual([])
  })

  test('shows an entry with its variants', () => {
    expect(table().get('确定')).toEqual({
      TEP1: { CN: '确定', EN: 'Confirm', KOR: '확인', RUS: 'Подтвердить', JA: '確定' },
      TEP2: { CN: '确定', EN: 'Enter', KOR: '완료', RUS: 'ГОТОВО', JA: '決定' },
    })
  })

  test('keeps each text in one area', () => {
    // The areas are merged into one object, where a later area would silently replace an earlier
    // one's entry of the same text.
    const all = Object.values(areas).flatMap(Object.keys)
    expect(all.filter((source, index) => all.indexOf(source) !== index)).toEqual([])
  })

  test('knows every Chinese text that the pages have translated', () => {
    // Parentheses inside a call are followed one level deep, so getLang(a, f(b)) is taken as a
    // whole.
    const calls = Object.values(sources).flatMap(code =>
      [
        ...code.matchAll(/getLang\w*\((?:[^()]|\([^()]*\))*\)|<(?:LangText text|SettingRow label)="[^"]*"/g),
      ].map(([call]) => call),
    )
    const asked = calls.flatMap(call => [
      ...call.matchAll(/(['"`])((?:(?!\1).)*\p{Script=Han}(?:(?!\1).)*)\1/gu),
    ])
    // A template with `${` has no fixed text to look up. The second try, without spaces, serves
    // calls with `ignoreSpace`: '设 置' is found as 设置.
    const missing = asked
      .map(([, , text = '']) => text)
      .filter(
        text => !text.includes('${') && !dictionary[1]?.[text] && !dictionary[1]?.[text.replace(/\s/g, '')],
      )
    expect(missing).toEqual([])
  })

  test('knows every text of the classroom’s layouts, and the name of every kind of question', () => {
    // The sources are raw, so a line break in a literal is still a backslash and an n; it must
    // become the real character before it can match an entry.
    const layouts = Object.entries(sources).filter(([path]) => path.startsWith('/game/vorpexExam/ui/'))
    const drawn = layouts.flatMap(([, code]) =>
      [...code.matchAll(/'([^'\n]*\p{Script=Han}[^'\n]*)'/gu)].map(([, text]) =>
        text.replaceAll('\\n', '\n').replaceAll('\\t', '\t'),
      ),
    )
    // Without this, a moved folder or a changed quote style would leave nothing to check, and the
    // test would pass.
    expect(drawn.length).toBeGreaterThan(100)
    const names = Object.values(questionKinds).map(({ notice }) => notice.name)
    const missing = [...drawn, ...names].filter(
      text => !dictionary[1]?.[text.trim()] && !untranslated.includes(text),
    )
    expect(missing).toEqual([])
  })
})

describe('the lookup', () => {
  // In Chinese, `{}` differs from no options: it sends the text through the lookup, which trims it
  // and turns 直加 into 直接加法. A text without an entry keeps its outer spaces, and variant 2 falls
  // back to the source text, not to variant 1. A 0 fills its placeholder.
  test.each<[language: string, text: string, options: LangOptions | undefined, shown: string]>([
    ['EN', '', undefined, ''],
    ['EN', '开始', undefined, 'Start'],
    ['EN', ' 开始 ', undefined, 'Start'],
    ['FR', '开始', undefined, '开始'],
    ['EN', ' 没有这个词 ', undefined, ' 没有这个词 '],
    ['EN', ' 没有 这个词 ', { ignoreSpace: true }, '没有这个词'],
    ['EN', 'constructor', undefined, 'constructor'],
    ['CN', ' 开始 ', {}, '开始'],
    ['EN', '，', undefined, ','],
    ['CN', '直加', undefined, '直加'],
    ['CN', '直加', {}, '直接加法'],
    ['CN', '直加', { returnSelfIfCN: 'always' }, '直加'],
    ['CN', '设 置', { ignoreSpace: true, returnSelfIfCN: 'always' }, '设 置'],
    ['RUS', '设 置', { ignoreSpace: true, returnSelfIfCN: 'always' }, 'Настройки'],
    ['EN', '确定', undefined, 'Confirm'],
    ['KOR', '确定', { TEP: 2 }, '완료'],
    ['EN', '开始', { TEP: 2 }, '开始'],
    ['EN', '【-x1-】 分 【-x2-】 秒', { customize: [3, 0] }, '3 minutes 0 seconds'],
    ['EN', '【-x1-】 分 【-x2-】 秒', { customize: [3, ''] }, '3 minutes 【-x2-】 seconds'],
    ['RUS', '【-x1-】月【-x2-】日布置', { customize: [5, 20] }, 'Задано:20.5'],
    ['CN', '读题时间还剩【-x1-】秒', { customize: ['2.5'] }, '读题时间还剩2.5秒'],
    ['EN', '开始|没有这个词', { split: '|' }, 'Start|没有这个词'],
    ['JA', '商', undefined, '商 '],
  ])('%s %j %j', (language, text, options, shown) => {
    expect(getLang(language, text, options)).toBe(shown)
  })

  test('translates lists, in Chinese only when asked with options', () => {
    expect(getLangArr('EN', ['开始', '确定'])).toEqual(['Start', 'Confirm'])
    expect(getLangArr('CN', ['直加'])).toEqual(['直加'])
    expect(getLangArr('CN', ['直加'], {})).toEqual([chinese.直加])
  })
})
