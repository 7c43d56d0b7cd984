import { expect, test } from 'vitest'
import { vorpexBsInfo } from '../../core/catalogue.ts'
import { hasCard, readPracticeSets, roomName, trainTypesOf, visibleSets } from './practiceSets.ts'

const record = (id: number, title: string, parts = '[]') => ({ id, vxSchoolId: 133, title, parts })
const [pellak, drell] = vorpexBsInfo

test.each([
  ['低年级组 心算三项', '心算三项', '低年级组', '心算三项 低年级组'],
  ['甲 乙 丙', '乙', '甲', '乙 甲'],
  ['闪电算', '闪电算', undefined, '闪电算'],
  ['', '', undefined, ''],
])('the title "%s"', (title, title1, title2, pellakRoom) => {
  const [set] = readPracticeSets([record(22, title)])
  expect(set).toMatchObject({ key: 'p-133-22', title1, title2 })
  expect(roomName(set, pellak)).toBe(pellakRoom)
  expect(roomName(set, drell)).toBe(title1)
})

test.each([
  ['', []],
  ['{not json', []],
  ['{"a":1}', []],
  ['[{"templates":{"group":"light"}}]', [{ templateGroup: 'light', qcounts: 0, questions: [] }]],
  ['[{"templateGroup":"memory","qcounts":5}]', [{ templateGroup: 'memory', qcounts: 5, questions: [] }]],
  ['[{"qcounts":null}]', [{ templateGroup: 'watch', qcounts: 0, questions: [] }]],
])('the parts %s', (parts, expected) => {
  expect(readPracticeSets([record(22, '甲', parts)])[0].parts).toMatchObject(expected)
})

test('students see the sets of their contest, by title', () => {
  const sets = readPracticeSets([record(94, 'b'), record(22, 'a'), record(7, 'c'), record(80, 'hide')])
  const seen = (contest = pellak, isAdmin = false) =>
    visibleSets(sets, contest, isAdmin)
      .filter(hasCard)
      .map(({ id }) => id)
  expect(seen()).toEqual([22, 94])
  expect(seen(drell)).toEqual([22, 94, 7])
  expect(seen(pellak, true)).toEqual([22, 94, 7])
})

test('a set of several events can be practised whole or by event', () => {
  expect(trainTypesOf(146)[5]).toEqual({ id: 5, value: 5, label: '字母秒记' })
  expect(trainTypesOf(85)).toEqual([])
})
